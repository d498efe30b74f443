import path from 'node:path'
import { app, BrowserWindow, type BrowserWindowConstructorOptions } from 'electron'
import type { WindowName } from '../core/platform/shellApi'
import { guardPage } from './pageGuards'
import { entryPage, icon } from './pages'
import { settingsStore } from './settings'
import { windows } from './windowTable'

const backgroundColor = settingsStore.get('skinType') === 'black' ? '#1a1a1a' : '#fff'

export const zoomFactor = () => settingsStore.get('zoomFactor') || 1.2

export function openWindow(
  name: WindowName,
  startRoute: string,
  options: BrowserWindowConstructorOptions,
): BrowserWindow {
  const window = new BrowserWindow({
    frame: false,
    icon,
    backgroundColor,
    ...options,
    webPreferences: {
      preload: path.join(import.meta.dirname, 'preload.cjs'),
      contextIsolation: true,
      nodeIntegration: false,
      sandbox: true,
      webviewTag: name !== 'loginWindow',
      zoomFactor: zoomFactor(),
    },
  })
  windows.set(name, window)
  window.on('closed', () => {
    if (windows.get(name) === window) windows.delete(name)
  })
  guardPage(window.webContents)
  window.loadURL(entryPage + startRoute).catch((error) => {
    const isClosing = window.isDestroyed() || error.code === 'ERR_ABORTED'
    if (!isClosing) console.error(`${name}:`, error)
  })
  return window
}

export function applyZoom(window: BrowserWindow) {
  if (!window.isDestroyed()) window.webContents.setZoomFactor(zoomFactor())
}

export function closeWindows({ keep }: { keep: WindowName[] }) {
  for (const [name, window] of windows) if (!keep.includes(name)) window.close()
}

/** On macOS a program lives on without windows. */
export function quitWithoutWindows() {
  if (process.platform !== 'darwin' && windows.size === 0) app.quit()
}
