import { spawn } from 'node:child_process'
import path from 'node:path'
import { findBrowser } from './findBrowser.mjs'
import { findElectron } from './findElectron.mjs'

const root = path.resolve(import.meta.dirname, '..')

/** Exit code with which the client asks to be started again, as after a change of its zoom factor. */
const AGAIN = 64

/**
 * Opens the client in windows of its own, with Electron or else with an installed browser. It must have been built.
 *
 * Answers the `name` of that program, `ended`, which resolves when the user has closed the client, and `close()`,
 * which ends it. Answers nothing for the web build, and, after it has said why, where no window can open.
 */
export async function openClient({ settings, web = false }) {
  if (web) return undefined
  const program = await findProgram()
  if (program.missing) {
    console.log(program.missing)
    return undefined
  }

  let client
  const start = (again = []) => {
    client = spawn(program.command, [...program.args, ...again], {
      stdio: 'inherit',
      env: { ...process.env, ...program.env, CLIENT_SETTINGS: JSON.stringify(settings) },
    })
    return new Promise((resolve) => {
      client.on('error', (error) => resolve(console.error(error.message)))
      client.on('exit', (code) => resolve(code === AGAIN ? start(['--relaunch']) : undefined))
    })
  }
  const ended = start()
  return {
    name: program.name,
    ended,
    close() {
      client.kill()
      return ended
    },
  }
}

async function findProgram() {
  if (process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY)
    return { missing: 'There is no display to open windows on.' }

  const electron = await findElectron()
  if (electron) {
    const args = process.getuid?.() === 0 ? ['--no-sandbox', root] : [root]
    return { name: 'Electron', command: electron, args }
  }
  const browser = findBrowser()
  if (browser) {
    const args = [path.join(root, 'dist/desktop/main.js')]
    return {
      name: path.parse(browser).name,
      command: process.execPath,
      args,
      env: { CLIENT_BROWSER: browser },
    }
  }
  return { missing: 'Windows need Chromium, Chrome or Edge here: Electron could not be fetched.' }
}
