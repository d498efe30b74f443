import { ipcRenderer } from 'electron'
import type { ShellBridge, ShellCallback, ShellFailure } from '../core/platform/shellApi'

interface Reply {
  stamp: string
  payload?: unknown
  err?: ShellFailure
}

const waiting = new Map<string, ShellCallback>()
let lastStamp = 0

/** Asks the shell for something. Without a callback, the answer is dropped. */
export function request(eventName: string, fields: object = {}, callback?: ShellCallback | null) {
  lastStamp = Math.max(Date.now(), lastStamp + 1)
  const stamp = String(lastStamp)
  if (typeof callback === 'function') waiting.set(stamp, callback)
  ipcRenderer.send('regist-event', { ...fields, eventName, stamp })
}

export function ask<T>(eventName: string, fields?: object): Promise<T> {
  return new Promise((resolve, reject) =>
    request(eventName, fields, (err, payload) =>
      err ? reject(new Error(err.message)) : resolve(payload as T),
    ),
  )
}

ipcRenderer.on('fire-event', (_event, { stamp, payload, err }: Reply) => {
  const callback = waiting.get(stamp)
  waiting.delete(stamp)
  if (err) callback?.(err)
  else callback?.(false, payload)
})

/** Asks for work on a window: that of the given name, else the main window. */
const onWindow =
  (eventName: string) =>
  (callback?: ShellCallback | null, windowName = 'mainWindow') =>
    request(eventName, { windowName }, callback)

/** The same, where a name may stand in place of the callback. */
const onNamedWindow =
  (eventName: string) =>
  (callback?: ShellCallback<never> | string | null, windowName = 'mainWindow') =>
    typeof callback === 'string'
      ? request(eventName, { windowName: callback })
      : request(eventName, { windowName }, callback as ShellCallback)

export const callShellBridge: ShellBridge = {
  manualClose: onNamedWindow('manual-close'),
  windowFocus: onWindow('window-focus'),
  windowClose: onWindow('window-close'),
  windowMax: onWindow('window-max'),
  windowMin: onWindow('window-min'),
  getWindowMaximized: onNamedWindow('get-window-maximized'),
  mainWindowClose: (callback) => request('main-window-close', {}, callback),
  loginWindowClose: (callback) => request('login-window-close', {}, callback),
  createNewWindow: (callback, windowName, browserWindowOpt, HashRoute) =>
    request('create-new-window', { windowName, browserWindowOpt, HashRoute }, callback),
  windowRouteChange: (callback, message) => request('window-route-change', message, callback),
  windowIpc: (callback, message) => request('window-ipc', message, callback),
  openLoginWindow: () => request('open-login-window'),
  closeAllChildWindow: (callback) => request('close-all-child-window', {}, callback),
}
