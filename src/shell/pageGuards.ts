import path from 'node:path'
import { shell, type WebContents } from 'electron'
import { readExternalAddress } from '../core/windows/openExternal'
import { writeBrokerPageArgument } from './brokerPageArgument'
import { brokerOrigins } from './brokerPages'
import { isEntryPage } from './pages'
import { shareObject } from './shareObject'

/** Keeps a window on the client's own page, and pages from outside away from all that is ours. */
export function guardPage(contents: WebContents) {
  contents.on('will-navigate', (event) => {
    if (!isEntryPage(event.url)) event.preventDefault()
  })
  openLinksOutside(contents)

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
  contents.on('did-attach-webview', (_event, page) => openLinksOutside(page))
}

/** What a page opens goes to the user's own browser, where an address tells whose it is. */
function openLinksOutside(contents: WebContents) {
  contents.setWindowOpenHandler(({ url }) => {
    const href = readExternalAddress(url)
    if (href) shell.openExternal(href).catch(console.error)
    return { action: 'deny' }
  })
}
