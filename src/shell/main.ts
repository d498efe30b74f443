import { app } from 'electron'
import { openLoginWindow } from './loginWindow'
import { registerPages, servePages } from './pages'
import { guardPermissions } from './permissions'
import { answerRequests } from './requests'
import { settingsFile } from './settings'
import { shareObject } from './shareObject'
import { systemLanguageType } from './systemLanguage'
import { quitWithoutWindows } from './windows'
import { windows } from './windowTable'

/** On macOS the system itself sees to it that a program runs once. */
const isFirst = process.platform === 'darwin' || app.requestSingleInstanceLock()

if (isFirst) {
  registerPages()
  answerRequests()
  app.on('window-all-closed', quitWithoutWindows)
  app.on('before-quit', () => {
    for (const window of windows.values()) window.webContents.send('window-message', 'pcEndEvent', {})
  })
  app.on('will-quit', () => settingsFile.flush())

  void app.whenReady().then(() => {
    servePages()
    guardPermissions()
    shareObject.sysLangType = systemLanguageType(app.getLocale())
    openLoginWindow()
    app.on('activate', () => {
      const main = windows.get('mainWindow')
      if (main) main.show()
      else openLoginWindow()
    })
  })
} else {
  console.log('The client is running already.')
  app.quit()
}
