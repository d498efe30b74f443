import path from 'node:path'
import { pathToFileURL } from 'node:url'

const folder = path.join(import.meta.dirname, '../ui')

/** The one page of all windows; what follows in the address says which screen a window shows. */
export const entryPage = pathToFileURL(path.join(folder, 'index.html')).href

export const isEntryPage = (address: string) => address.split(/[?#]/)[0] === entryPage

const inIcons = (name: string) => path.join(folder, 'icon', name)

/** Only Windows reads .ico files. */
export const icon = inIcons(process.platform === 'win32' ? 'desktop-logo.ico' : 'desktop-logo.png')

/** The menu bar of macOS shows a picture as large as it is. */
export const trayIcon = process.platform === 'darwin' ? inIcons('menu-bar-logo.png') : icon
