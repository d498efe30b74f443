import { Menu } from 'electron'
import { applyZoom, openWindow, zoomFactor } from './windows'
import { windows } from './windowTable'

export function openLoginWindow() {
  if (windows.has('loginWindow')) return
  const zoom = zoomFactor()
  const window = openWindow('loginWindow', '#/login', {
    width: Math.floor(700 * zoom),
    height: Math.floor(500 * zoom),
    center: true,
    resizable: false,
    show: false,
  })
  window.once('ready-to-show', () => {
    applyZoom(window)
    window.show()
  })
  setApplicationMenu()
}

/** macOS takes the shortcuts of editing from the menu; elsewhere windows have none. */
function setApplicationMenu() {
  if (process.platform !== 'darwin') return Menu.setApplicationMenu(null)
  Menu.setApplicationMenu(
    Menu.buildFromTemplate([
      { label: 'Application', submenu: [{ label: 'Quit', accelerator: 'Command+Q', role: 'quit' }] },
      {
        label: 'Edit',
        submenu: [
          { label: 'Copy', accelerator: 'Command+C', role: 'copy' },
          { label: 'Paste', accelerator: 'Command+V', role: 'paste' },
          { label: 'Select All', accelerator: 'Command+A', role: 'selectAll' },
          { label: 'cut', accelerator: 'Command+X', role: 'cut' },
        ],
      },
    ]),
  )
}
