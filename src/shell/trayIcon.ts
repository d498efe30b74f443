import { Menu, Tray, type BrowserWindow } from 'electron'
import { askToClose } from './closing'
import { trayIcon } from './pages'
import { shellTexts } from './texts'

/** The icon stands beside the main window and goes with it. */
export function addTrayIcon(window: BrowserWindow) {
  const tray = new Tray(trayIcon)
  const texts = shellTexts()
  tray.setContextMenu(
    Menu.buildFromTemplate([
      { label: texts.show, click: () => window.show() },
      { label: texts.exit, click: () => askToClose(window) },
    ]),
  )
  tray.on('double-click', () => {
    if (!window.isVisible()) return window.show()
    window.hide()
    window.setSkipTaskbar(true)
  })
  // Whatever has brought it back.
  window.on('show', () => window.setSkipTaskbar(false))
  // By then the page has given the window its title.
  const titled = setTimeout(() => tray.setToolTip(window.getTitle()), 2000)
  window.on('closed', () => {
    clearTimeout(titled)
    tray.destroy()
  })
}
