import { app, BrowserWindow, dialog } from 'electron'
import { closeByChoice, logOutForPage } from './closing'
import { relaunch } from './relaunch'
import { shellTexts } from './texts'
import { addTrayIcon } from './trayIcon'
import { applyZoom, closeWindows, openWindow, quitWithoutWindows } from './windows'
import { windows } from './windowTable'

const WIDTH = 1279
const HEIGHT = 760

export function openMainWindow() {
  if (windows.has('mainWindow')) return
  if (process.platform === 'win32') app.setAppUserModelId('Corvane智投')
  const window = openWindow('mainWindow', '#/quote', {
    width: WIDTH,
    height: HEIGHT,
    minWidth: WIDTH,
    minHeight: HEIGHT,
    center: true,
    titleBarStyle: 'hiddenInset',
  })
  addTrayIcon(window)
  closeByChoice(window)

  const zoomAfterEvent = () => setImmediate(applyZoom, window)
  window.on('show', zoomAfterEvent)
  window.on('focus', zoomAfterEvent)
  window.on('resize', zoomAfterEvent)
  window.on('ready-to-show', zoomAfterEvent)

  window.on('closed', () => {
    closeWindows({ keep: ['loginWindow'] })
    quitWithoutWindows()
  })
  window.webContents.on('render-process-gone', (_event, { reason }) => {
    if (reason !== 'clean-exit') void askAfterCrash(window)
  })
}

async function askAfterCrash(window: BrowserWindow) {
  const texts = shellTexts()
  const { response } = await dialog.showMessageBox({
    type: 'error',
    message: texts.crashed,
    buttons: [texts.reload, texts.exit],
  })
  if (response === 1) {
    logOutForPage()
    return app.quit()
  }
  if (window.isDestroyed()) return relaunch()
  for (const other of windows.values()) if (other !== window) other.destroy()
  window.reload()
}
