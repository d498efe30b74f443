import { spawn } from 'node:child_process'
import path from 'node:path'
import { buildAll } from './build.mjs'
import { findBrowser } from './findBrowser.mjs'
import { findElectron } from './findElectron.mjs'

const root = path.resolve(import.meta.dirname, '..')

/** Exit code with which the client asks to be started again, as after a change of its zoom factor. */
const AGAIN = 64

/**
 * Opens the client in windows of its own: with Electron, else with an installed browser.
 *
 * `settings` are the build settings, `web` is the address of the web build, for those who can have no windows.
 * Answers `ended`, which resolves when the user has closed the client, and `close()`, which ends it; or nothing
 * when it can't open, after it has said why.
 */
export async function openClient({ settings, web }) {
  const program = await findProgram()
  if (program.missing) {
    console.log(`${program.missing} The client runs in any browser, too: ${web}`)
    return undefined
  }
  await buildAll(['ui', program.bundle])

  let client
  const start = (again = []) => {
    client = spawn(program.command, [...program.args, ...again], {
      cwd: root,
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
    return { command: electron, args, bundle: 'shell' }
  }
  const browser = findBrowser()
  if (browser) {
    const args = [path.join(root, 'dist/desktop/main.js')]
    return { command: process.execPath, args, bundle: 'desktop', env: { CLIENT_BROWSER: browser } }
  }
  return { missing: 'Its windows need Electron, which could not be fetched, or Chromium, Chrome or Edge.' }
}
