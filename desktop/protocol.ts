import type Electron from 'electron'
import { desktopOrigins } from '../src/core/platform/desktopOrigins'
import type { Session } from './devTools'

type Handler = Parameters<Electron.Protocol['handle']>[1]

let answer: Handler

export const protocol = {
  /** A browser has no schemes but its own. */
  registerSchemesAsPrivileged(_schemes: object[]) {},
  /** What Electron asks for a scheme, a browser asks for the host in its place. */
  handle(_scheme: string, handler: Handler) {
    answer = handler
  },
}

const OWN = `${desktopOrigins.browser}/`

/**
 * Has the browser ask here for the client's own pages, which so need neither a server nor access to files. It also
 * asks whether a frame may go to another document.
 */
export async function takeRequests(browser: Session, mayGo: (frameId: string, url: string) => boolean) {
  browser.on('Fetch.requestPaused', ({ requestId, request, resourceType, frameId }) => {
    const { url, method } = request
    const respond = async () => {
      if (resourceType === 'Document' && !mayGo(frameId, url))
        return browser.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
      if (!url.startsWith(OWN)) return browser.send('Fetch.continueRequest', { requestId })
      const response = await answer(new Request(url, { method }))
      return browser.send('Fetch.fulfillRequest', {
        requestId,
        responseCode: response.status,
        responseHeaders: [...response.headers].map(([name, value]) => ({ name, value })),
        body: Buffer.from(await response.arrayBuffer()).toString('base64'),
      })
    }
    respond().catch(() => {}) // nobody waits for it any more
  })
  await browser.send('Fetch.enable', {
    patterns: [{ urlPattern: `${OWN}*` }, { urlPattern: '*', resourceType: 'Document' }],
  })
}
