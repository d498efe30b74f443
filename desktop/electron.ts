import { EventEmitter } from 'node:events'
import type Electron from 'electron'
import { app } from './app'
import { BrowserWindow } from './browserWindow'
import { dialog } from './dialog'
import { ipcMain } from './ipcMain'
import { shell } from './opener'
import { protocol } from './protocol'
import type { WebContents } from './webContents'

// What the shell uses of `electron`, over an installed Chromium, Chrome or Edge. The bundler puts this in its place.

export { app, BrowserWindow, dialog, ipcMain, protocol, shell }

export const screen = {
  getDisplayMatching({ x, y, width, height }: Electron.Rectangle) {
    const areas = BrowserWindow.getAllWindows().flatMap(({ workArea }) => workArea ?? []) // some still open
    const [middleX, middleY] = [x + width / 2, y + height / 2]
    const holding = areas.find(
      (area) =>
        middleX >= area.x &&
        middleX < area.x + area.width &&
        middleY >= area.y &&
        middleY < area.y + area.height,
    )
    return { bounds: holding ?? areas[0] }
  },
}

/** The browser is told at its start what the client's pages may do, and refuses the rest. */
export const session = {
  defaultSession: {
    setPermissionRequestHandler() {},
    setPermissionCheckHandler() {},
  },
}

/** A browser puts no icon in the tray. Hidden windows stay in the task bar instead, see `BrowserWindow`. */
export class Tray extends EventEmitter {
  setContextMenu() {}
  setToolTip() {}
  destroy() {}
}

/** The browser has its own menu on macOS, and none elsewhere. */
export const Menu = {
  buildFromTemplate: () => null,
  setApplicationMenu() {},
}

/** Electron's own declarations hold all this to the real thing; only events are typed there one by one. */
export type Offered = [
  Fits<typeof app, Electron.App>,
  Fits<BrowserWindow, Electron.BrowserWindow>,
  Fits<WebContents, Electron.WebContents>,
  Fits<typeof dialog, Electron.Dialog>,
  Fits<typeof protocol, Electron.Protocol>,
  Fits<typeof session.defaultSession, Electron.Session>,
  Fits<typeof shell, Electron.Shell>,
  Fits<Tray, Electron.Tray>,
]
type Fits<Ours extends Pick<Real, Common<Ours, Real>>, Real> = Ours
type Common<Ours, Real> = Exclude<keyof Ours & keyof Real, keyof EventEmitter | 'webContents'>
