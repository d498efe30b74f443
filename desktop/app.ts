import { EventEmitter } from 'node:events'
import { browser } from './browser'
import { dataFolder } from './dataFolder'
import { hasLock } from './lock'
import { openWindows } from './openWindows'
import { isAllowed } from './preventable'

class App extends EventEmitter {
  private isQuitting = false

  requestSingleInstanceLock = () => hasLock
  whenReady = async () => {}
  getPath = (_name: 'userData') => dataFolder
  getLocale = () => Intl.DateTimeFormat().resolvedOptions().locale

  /** The browser's windows have an identity of their own in the task bar. */
  setAppUserModelId(_id: string) {}

  quit() {
    if (this.isQuitting) return
    if (!isAllowed(this, 'before-quit')) return
    if (![...openWindows].every((window) => isAllowed(window, 'close'))) return
    void this.leave(0, () => this.emit('will-quit', {}))
  }

  exit(code = 0) {
    void this.leave(code)
  }

  /** Without a window there is nothing left on the screen from which the user could open one: so it ends. */
  lastWindowClosed() {
    this.emit('window-all-closed')
    this.quit()
  }

  /** The browser must have ended before the client can start again on the same profile. */
  private async leave(code: number, last = () => {}) {
    if (this.isQuitting) return
    this.isQuitting = true
    await browser.end()
    last()
    process.exit(code)
  }
}

export const app = new App()

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => app.quit())
