import { EventEmitter } from 'node:events'
import { readFileSync } from 'node:fs'
import type { HandlerDetails, WebPreferences, WindowOpenHandlerResponse } from 'electron'
import { browser, type Page } from './browser'
import type { Session } from './devTools'
import { deliver, openChannel, type Received } from './channel'
import { isAllowed } from './preventable'

type OpenHandler = (details: HandlerDetails) => WindowOpenHandlerResponse

/** The page in a window, and the pages from outside that it shows in inner frames. */
export class WebContents extends EventEmitter {
  private page?: Page
  private address = ''
  /** Address of the present document, without its fragment. */
  private shown = ''
  private openHandler: OpenHandler = () => ({ action: 'deny' })
  private isGone = false

  constructor(private readonly preferences: WebPreferences) {
    super()
  }

  isDestroyed = () => this.isGone

  private get isShown() {
    return !!this.address && this.shown === this.address.split('#')[0]
  }

  /** Takes over a page that is still blank. What it receives is passed on. */
  async attach(page: Page, receive: (message: Received) => void) {
    const { session, targetId } = page
    this.page = page
    session.on('gone', () => (this.isGone = true))
    session.on('Inspector.targetCrashed', () => this.emit('render-process-gone', {}, { reason: 'crashed' }))
    session.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
      if (frameId === targetId) this.address = url
    })
    session.on('Page.frameNavigated', ({ frame }) => {
      if (frame.id === targetId) this.shown = frame.url
    })
    session.on('Page.loadEventFired', () => {
      if (this.isShown) this.emit('did-finish-load')
    })
    page.mayGoTo = (url) => url === this.address.split('#')[0] || isAllowed(this, 'will-navigate', { url })
    this.followWindows(session)
    // The mouse's back button would lead to the blank page with which a window begins.
    this.once('did-finish-load', () => session.send('Page.resetNavigationHistory').catch(() => {}))
    session.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
      if (targetInfo.type === 'iframe') void this.attachFrame(sessionId, receive)
      else
        browser
          .sessionOf(sessionId)
          .send('Runtime.runIfWaitingForDebugger')
          .catch(() => {}) // has ended
    })

    await Promise.all([
      openChannel(session, { script: readScript(this.preferences), isPage: true }, receive),
      session.send('Target.setAutoAttach', {
        autoAttach: true,
        flatten: true,
        waitForDebuggerOnStart: true,
        // Workers wait as well, and for ever if nobody is told of them.
        filter: [{ type: 'iframe' }, { type: 'worker' }],
      }),
    ])
  }

  /** A page from outside stands still until it has the script that the shell wants for it. */
  private async attachFrame(sessionId: string, receive: (message: Received) => void) {
    const session = browser.sessionOf(sessionId)
    this.followWindows(session)
    const preferences: WebPreferences = {}
    this.emit('will-attach-webview', {}, preferences, {})
    const script = readScript(preferences)
    await Promise.all([
      openChannel(session, { script, args: preferences.additionalArguments, isPage: false }, receive),
      session.send('Runtime.runIfWaitingForDebugger'),
    ]).catch(() => {}) // closed meanwhile
  }

  /** What a click in the page would open. The browser's own window for it closes at once, whatever the handler says. */
  private followWindows(session: Session) {
    session.on('Page.windowOpen', ({ url, userGesture }) => {
      if (userGesture) this.openHandler({ url } as HandlerDetails)
    })
  }

  async loadURL(url: string) {
    this.address = url
    const { errorText } = await this.page!.session.send('Page.navigate', { url })
    if (errorText)
      throw Object.assign(new Error(`${errorText}: ${url}`), { code: errorText.replace('net::', '') })
  }

  /** Waits for the page to have loaded. */
  executeJavaScript(code: string): Promise<unknown> {
    return this.page!.session.evaluate(`new Promise((resolve) => {
      if (document.readyState === 'complete') resolve()
      else addEventListener('load', resolve)
    }).then(() => ${code})`)
  }

  async reload() {
    if (this.isShown && !this.page!.isCrashed) await this.page!.session.send('Page.reload')
    else await this.loadURL(this.address)
  }

  send(channel: string, ...args: unknown[]) {
    if (this.page) deliver(this.page.session, channel, args)
  }

  setWindowOpenHandler(handler: OpenHandler) {
    this.openHandler = handler
  }

  /** The browser has had it since its start, and the client starts anew with another. */
  setZoomFactor(_factor: number) {}
}

const readScript = ({ preload }: WebPreferences) => (preload ? readFileSync(preload, 'utf8') : '')
