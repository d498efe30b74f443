import { mkdirSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { productName } from '../package.json'

const { APPDATA, XDG_CONFIG_HOME } = process.env

const APPLICATION_DATA: Partial<Record<NodeJS.Platform, string>> = {
  win32: APPDATA ?? path.join(os.homedir(), 'AppData/Roaming'),
  darwin: path.join(os.homedir(), 'Library/Application Support'),
}

/** The same folder as Electron's, so that the settings outlive a change from one to the other. */
export const dataFolder = path.join(
  APPLICATION_DATA[process.platform] ?? XDG_CONFIG_HOME ?? path.join(os.homedir(), '.config'),
  productName,
)
mkdirSync(dataFolder, { recursive: true })
