import type { WindowMessage } from '../core/platform/shellApi'
import { openChildWindow } from './childWindow'
import { closeAgreed } from './closing'
import { openLoginWindow } from './loginWindow'
import { openMainWindow } from './mainWindow'
import { closeWindows, quitWithoutWindows } from './windows'
import { windows } from './windowTable'

type NamedWindow = Pick<WindowMessage, 'windowName'>

/** What a page may ask for by `callShellBridge`. A name without a window: nothing happens. */
export const windowOperations = {
  'manual-close'({ windowName }: NamedWindow) {
    windows.get(windowName)?.close()
    windows.delete(windowName)
    quitWithoutWindows()
  },
  /** Brings a window to the front, also a hidden one. */
  'window-focus': ({ windowName }: NamedWindow) => windows.get(windowName)?.show(),
  'window-close'({ windowName }: NamedWindow) {
    windows.get(windowName)?.close()
    quitWithoutWindows()
  },
  'window-max'({ windowName }: NamedWindow) {
    const window = windows.get(windowName)
    if (window?.isMaximized()) window.unmaximize()
    else window?.maximize()
  },
  'window-min': ({ windowName }: NamedWindow) => windows.get(windowName)?.minimize(),
  'get-window-maximized': ({ windowName }: NamedWindow) => windows.get(windowName)?.isMaximized(),

  'main-window-close'() {
    openLoginWindow()
    const main = windows.get('mainWindow')
    if (main) closeAgreed(main)
  },
  'login-window-close'() {
    windows.get('loginWindow')?.close()
    openMainWindow()
  },
  'create-new-window'(request: {
    windowName: string
    browserWindowOpt?: Record<string, unknown>
    HashRoute: string
  }) {
    openChildWindow(request.windowName, request.browserWindowOpt ?? {}, request.HashRoute)
  },
  'open-login-window': openLoginWindow,
  'close-all-child-window': () => closeWindows({ keep: ['mainWindow'] }),

  'window-route-change': (request: NamedWindow) => passOn(request, 'changeRoute'),
  'window-ipc': (request: WindowMessage) => passOn(request, request.ipcName),
}

/** The receiver gets the whole request. */
function passOn(request: NamedWindow, ipcName: string) {
  windows.get(request.windowName)?.webContents.send('window-message', ipcName, request)
}
