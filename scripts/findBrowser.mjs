import { existsSync } from 'node:fs'
import path from 'node:path'

const { env } = process

const NAMES = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'microsoft-edge',
  'microsoft-edge-stable',
]
const PLACES = {
  darwin: [
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    '/Applications/Chromium.app/Contents/MacOS/Chromium',
    '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  ],
  win32: [env.LOCALAPPDATA, env.PROGRAMFILES, env['PROGRAMFILES(X86)']]
    .filter(Boolean)
    .flatMap((folder) =>
      ['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].map((program) =>
        path.join(folder, program),
      ),
    ),
}

/** The program of an installed Chromium, Chrome or Edge, or nothing. */
export function findBrowser() {
  const onPath = NAMES.flatMap((name) =>
    env.PATH.split(path.delimiter).map((folder) => path.join(folder, name)),
  )
  return (PLACES[process.platform] ?? onPath).find((program) => existsSync(program))
}
