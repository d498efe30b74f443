import { app, type BrowserWindow } from 'electron'
import { edition } from './buildSettings'
import { settingsStore } from './settings'

/** What closing the main window does, as the setting `closeToSkipTaskar` says. Anything else logs out and quits. */
const HIDE = 1
const QUIT = 2

/** How long the page may take to log out, in ms. */
const PATIENCE = 4000

const readChoice = () => settingsStore.get('closeToSkipTaskar')

const decided = new WeakSet<BrowserWindow>()
/** With the end of the patience for each. */
const loggingOut = new WeakMap<BrowserWindow, ReturnType<typeof setTimeout>>()
let isQuitting = false
app.on('before-quit', () => (isQuitting = true))

/** Holds for the button in the page, the system's own, and every key. */
export function closeByChoice(window: BrowserWindow) {
  window.on('close', (event) => {
    if (decided.has(window)) return
    const mayHide = readChoice() === HIDE && !isQuitting && !isHidden(window)
    if (mayHide) hide(window)
    if (mayHide || !isReadyToClose(window)) event.preventDefault()
  })
  window.on('closed', () => {
    if (isQuitting) app.quit() // the logout has held it up
  })
}

/** Closes a window whose user is logged out. */
export function closeLoggedOut(window: BrowserWindow) {
  decided.add(window)
  window.close()
}

/** The page first asks its user, who may want to stay. */
export function keepOpen(window: BrowserWindow) {
  clearTimeout(loggingOut.get(window))
  loggingOut.delete(window)
  isQuitting = false
  window.show()
}

/** Where the login is not to be kept, the window closes by itself once the user is logged out. */
export function isReadyToClose(window: BrowserWindow): boolean {
  const choice = readChoice()
  if (choice === HIDE || choice === QUIT) {
    // This edition asks for a login at every start.
    if (edition === 'norbe') settingsStore.remove('secret-auth')
    return true
  }
  if (!loggingOut.has(window)) logOut(window)
  return false
}

function logOut(window: BrowserWindow) {
  window.webContents.send('window-message', 'logOut', {})
  const patience = setTimeout(() => {
    // The page has crashed or hangs.
    for (const key of ['secret-auth', 'login']) settingsStore.remove(key)
    window.destroy()
  }, PATIENCE)
  loggingOut.set(window, patience)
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
