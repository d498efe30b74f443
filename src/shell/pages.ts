import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { protocol } from 'electron'
import { contentSecurity } from '../core/platform/contentSecurity'
import { contentTypeOf } from '../core/platform/contentTypes'
import { desktopOrigins } from '../core/platform/desktopOrigins'

const folder = path.join(import.meta.dirname, '../ui')

/** Of the client's own pages, and of nothing else. */
export const pageOrigin = desktopOrigins['electron' in process.versions ? 'electron' : 'browser']

/** The one page of all windows; what follows in the address says which screen a window shows. */
export const entryPage = `${pageOrigin}/index.html`

export const isEntryPage = (address: string) => address.split(/[?#]/)[0] === entryPage

const scheme = new URL(pageOrigin).protocol.slice(0, -1)

/** Electron wants to know of a scheme before it is ready. */
export function registerPages() {
  const privileges = { standard: true, secure: true, supportFetchAPI: true, codeCache: true }
  protocol.registerSchemesAsPrivileged([{ scheme, privileges }])
}

/** The pages come from disk. No other file can be read from there, and no page of another origin can show them. */
export function servePages() {
  protocol.handle(scheme, async ({ url }) => {
    const file = path.join(folder, decodeURIComponent(new URL(url).pathname))
    try {
      if (!file.startsWith(folder + path.sep)) throw new Error(`not a page: ${url}`)
      const headers = {
        'content-type': contentTypeOf(file),
        'content-security-policy': contentSecurity(),
      }
      return new Response(await readFile(file), { headers })
    } catch {
      return new Response(null, { status: 404 })
    }
  })
}

const inIcons = (name: string) => path.join(folder, 'icon', name)

/** Only Windows reads .ico files. */
export const icon = inIcons(process.platform === 'win32' ? 'desktop-logo.ico' : 'desktop-logo.png')

/** The menu bar of macOS shows a picture as large as it is. */
export const trayIcon = process.platform === 'darwin' ? inIcons('menu-bar-logo.png') : icon
