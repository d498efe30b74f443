import { EventEmitter } from 'node:events'
import type { Rectangle } from 'electron'
import { BrowserWindow } from './browserWindow'

// What the shell uses of `electron`, over an installed Chromium, Chrome or Edge. The bundler puts this in its place.

export { app } from './app'
export { BrowserWindow }
export { dialog } from './dialog'
export { ipcMain } from './ipcMain'
export { shell } from './opener'

export const screen = {
  getDisplayMatching({ x, y, width, height }: Rectangle) {
    const areas = BrowserWindow.getAllWindows().map((window) => window.workArea!)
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
