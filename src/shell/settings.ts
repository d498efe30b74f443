import path from 'node:path'
import { app, shell } from 'electron'
import type { SettingsEntry } from '../core/platform/settingsBackend'
import { createSettingsStore } from '../core/settings/settingsStore'
import { build } from './buildSettings'
import { openSettingsFile } from './settingsFile'
import { windows } from './windowTable'

export const settingsFile = openSettingsFile(path.join(app.getPath('userData'), 'settings.json'))

/** Every window follows the file; the one that wrote learns that its write has had its turn. */
export function writeSetting(key: string, entry: SettingsEntry | undefined, writer?: Electron.WebContents) {
  settingsFile.write(key, entry)
  for (const { webContents } of windows.values())
    webContents.send('setting', { key, entry, isOwn: webContents === writer })
}

/** The settings as the shell itself reads them. */
export const settingsStore = createSettingsStore(
  {
    path: settingsFile.path,
    read: settingsFile.read,
    write: writeSetting,
    clear: () => Object.keys(settingsFile.entries()).forEach((key) => writeSetting(key, undefined)),
    openInEditor: () => void shell.openPath(settingsFile.path),
  },
  build.settingsPassphrase,
)
