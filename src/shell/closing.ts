import { app, type BrowserWindow } from 'electron'
import { edition } from './buildSettings'
import { settingsStore } from './settings'
import { windows } from './windowTable'

/** What closing the main window does, as the setting `closeToSkipTaskar` says. Anything else logs out and quits. */
const HIDE = 1
const QUIT = 2

/** How long the page may take to log out, in ms. */
const PATIENCE = 4000

/** This edition wants a login at every start. */
const asksAtEachStart = edition === 'norbe'

const readChoice = () => settingsStore.get('closeToSkipTaskar')
const keepsLogin = () => [HIDE, QUIT].includes(readChoice()!)

/** Ends the login, unless it is to be kept, in place of a page that has crashed or hangs. */
export function logOutForPage() {
  if (!keepsLogin() || asksAtEachStart) for (const key of ['secret-auth', 'login']) settingsStore.remove(key)
}

const decided = new WeakSet<BrowserWindow>()
/** With the end of the patience for each. */
const asked = new WeakMap<BrowserWindow, ReturnType<typeof setTimeout>>()
let isQuitting = false
app.on('before-quit', (event) => {
  isQuitting = true
  const window = windows.get('mainWindow')
  if (!window || decided.has(window)) return
  // It may have a question about what the windows beside it are doing: they close after it.
  event.preventDefault()
  window.close()
})

/** Holds for the button in the page, the system's own, and every key. */
export function closeByChoice(window: BrowserWindow) {
  window.on('close', (event) => {
    if (decided.has(window)) return
    event.preventDefault()
    const mayHide = readChoice() === HIDE && !isQuitting && !isHidden(window)
    if (mayHide) hide(window)
    else askToClose(window)
  })
  window.on('closed', () => {
    if (isQuitting) app.quit() // the question has held it up
  })
}

/** Closes a window whose page agrees to it. */
export function closeAgreed(window: BrowserWindow) {
  if (asksAtEachStart) settingsStore.remove('secret-auth')
  decided.add(window)
  window.close()
}

/** The page first asks its user, who may want to stay. */
export function keepOpen(window: BrowserWindow) {
  clearTimeout(asked.get(window))
  asked.delete(window)
  isQuitting = false
  window.show()
}

/** The page closes its window by itself, after logging out where the login is not to be kept. */
export function askToClose(window: BrowserWindow) {
  if (asked.has(window)) return
  window.webContents.send('window-message', keepsLogin() ? 'leave' : 'logOut', {})
  const patience = setTimeout(() => {
    logOutForPage()
    window.destroy()
  }, PATIENCE)
  asked.set(window, patience)
  window.on('closed', () => clearTimeout(patience))
}

/** Many Linux desktops have no tray from which a hidden window could come back: there it waits in the task bar. */
const hasTray = process.platform !== 'linux'

/** Closing a window that waits in the task bar is the way out where there is no tray. */
const isHidden = (window: BrowserWindow) => (hasTray ? !window.isVisible() : window.isMinimized())

function hide(window: BrowserWindow) {
  if (hasTray) window.hide()
  else window.minimize()
}
