import { spawn } from 'node:child_process'
import { once } from 'node:events'

/** The command with which each system opens an address or a file in the program that the user has for it. */
const COMMANDS: Partial<Record<NodeJS.Platform, string[]>> = {
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
  darwin: ['open'],
}

async function open(target: string) {
  const [program = 'xdg-open', ...args] = COMMANDS[process.platform] ?? []
  const child = spawn(program, [...args, target], { stdio: 'ignore', detached: true })
  child.unref()
  await once(child, 'spawn')
}

export const shell = {
  openExternal: open,
  /** Answers the failure, or an empty text. */
  openPath: (path: string) =>
    open(path).then(
      () => '',
      (error: Error) => error.message,
    ),
}
