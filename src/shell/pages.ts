import path from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'

const folder = path.join(import.meta.dirname, '../ui')

const file = path.join(folder, 'index.html')

/** The one page of all windows; what follows in the address says which screen a window shows. */
export const entryPage = pathToFileURL(file).href

/** Compares files, not texts: an address can name one file in several ways. */
export function isEntryPage(address: string): boolean {
  try {
    return path.relative(file, fileURLToPath(address)) === ''
  } catch {
    return false // no file of this machine
  }
}

const inIcons = (name: string) => path.join(folder, 'icon', name)

/** Only Windows reads .ico files. */
export const icon = inIcons(process.platform === 'win32' ? 'desktop-logo.ico' : 'desktop-logo.png')

/** The menu bar of macOS shows a picture as large as it is. */
export const trayIcon = process.platform === 'darwin' ? inIcons('menu-bar-logo.png') : icon
