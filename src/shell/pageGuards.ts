import path from 'node:path'
import type { WebContents } from 'electron'
import { writeBrokerPageArgument } from './brokerPageArgument'
import { brokerOrigins } from './brokerPages'
import { isEntryPage } from './pages'
import { shareObject } from './shareObject'

/** Keeps a window on the client's own page, and pages from outside away from all that is ours. */
export function guardPage(contents: WebContents) {
  contents.on('will-navigate', (event) => {
    if (!isEntryPage(event.url)) event.preventDefault()
  })
  contents.setWindowOpenHandler(() => ({ action: 'deny' }))

  // The shell alone decides how a page from outside runs, whatever the window asked for.
  contents.on('will-attach-webview', (_event, webPreferences) => {
    Object.assign(webPreferences, {
      preload: path.join(import.meta.dirname, 'brokerPagePreload.cjs'),
      additionalArguments: [
        writeBrokerPageArgument({ origins: brokerOrigins(), sysLangType: shareObject.sysLangType }),
      ],
      contextIsolation: true,
      nodeIntegration: false,
      nodeIntegrationInSubFrames: false,
      sandbox: true,
      webSecurity: true,
    })
  })
}
