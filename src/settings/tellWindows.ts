import { $env } from '../core/env'

/** What was set here and acts in other windows at once. Pages of the web build hear it under another name. */
const names = {
  stockColor: 'roseFallColor',
  registerKeyBord: 'registerKeyBord',
  tradePasswordSet: 'tradePasswordSet',
}

/** Tells the windows that show the client's screens; one that is not open hears nothing. */
export function tellWindows(
  message: keyof typeof names,
  { params, windows = ['mainWindow'] }: { params?: unknown; windows?: string[] } = {},
) {
  if ($env.isWeb) {
    const opener = window.opener as Window | null
    opener?.postMessage({ action: names[message], params }, location.origin)
    return
  }
  for (const windowName of windows)
    window.callShellBridge?.windowIpc(null, { windowName, ipcName: message, params })
}
