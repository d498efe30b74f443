import { $env } from '../core/environment/env'

const MESSAGE = 'tradePasswordSet'

/** What is stored reaches the other windows by itself; this stands in the session of each. */
export function tellTradePasswordSet() {
  const opener = window.opener as Window | null
  if ($env.isWeb) return opener?.postMessage({ action: MESSAGE }, location.origin)
  for (const windowName of ['mainWindow', 'fastTradeWindow'])
    window.callShellBridge?.windowIpc(null, { windowName, ipcName: MESSAGE })
}
