import { EventEmitter } from 'node:events'
import type { Protocol } from 'devtools-protocol'
import type { BrowserWindowConstructorOptions as Options, Rectangle, Size } from 'electron'
import { app } from './app'
import { browser, type Page } from './browser'
import type { Received } from './channel'
import { askBeforeClosing } from './closeQuestion'
import { ipcMain } from './ipcMain'
import { openWindows } from './openWindows'
import { isAllowed } from './preventable'
import { WebContents } from './webContents'

type State = Protocol.Browser.WindowState

/**
 * A window of the browser. It has a title bar of the system's and can be resized, whatever the options say, and it
 * shows itself before its page is ready. Bounds are those of the page, as if there were no frame around it.
 *
 * A browser cannot hide a window, and has no icon in the tray that would bring it back. So a hidden window is
 * minimised: the user finds it in the task bar.
 */
export class BrowserWindow extends EventEmitter {
  static getAllWindows = () => [...openWindows]
  static fromWebContents = (contents: WebContents) =>
    BrowserWindow.getAllWindows().find((window) => window.webContents === contents) ?? null

  readonly webContents: WebContents
  /** Work area of the screen that holds the window. */
  workArea?: Rectangle
  private readonly opened: Promise<Page>
  private windowId?: number
  private bounds: Rectangle = { x: 0, y: 0, width: 0, height: 0 }
  private state: State = 'normal'
  /** What the browser draws around the page. */
  private border = { side: 0, top: 0 }
  private title = ''
  private isGone = false
  private isPlaced = false

  constructor(private readonly options: Options = {}) {
    super()
    openWindows.add(this)
    this.webContents = new WebContents(options.webPreferences ?? {})
    this.webContents.once('did-finish-load', () => this.emit('ready-to-show'))
    this.opened = this.open()
    this.opened.catch((error) => {
      if (!this.isGone) console.error(error.message)
      this.end()
    })
  }

  isDestroyed = () => this.isGone
  isVisible = () => this.state !== 'minimized'
  isMinimized = () => this.state === 'minimized'
  isMaximized = () => this.state === 'maximized'
  getBounds = () => this.bounds
  getTitle = () => this.title

  async loadURL(url: string) {
    const page = await this.opened
    await this.webContents.loadURL(url)
    if (!this.isPlaced) await this.place(page)
  }

  reload = () => this.run(() => this.webContents.reload())

  show() {
    if (this.isMinimized()) this.setState('normal')
    this.focus()
  }
  hide = () => this.setState('minimized')
  minimize = () => this.setState('minimized')
  maximize = () => this.setState('maximized')
  unmaximize = () => this.setState('normal')
  focus = () => this.run(({ session }) => session.send('Page.bringToFront'))

  close() {
    this.run(async ({ session }) => {
      await browser.settled
      await session.send('Page.close')
    })
  }
  destroy = () => this.run(({ targetId }) => browser.session.send('Target.closeTarget', { targetId }))

  /** The task bar is the way back to a hidden window. */
  setSkipTaskbar(_skip: boolean) {}

  /** Asks where and how the window is; the user may have moved it. */
  async refresh() {
    const { windowId, border } = this
    if (!windowId) return
    const { bounds } = await browser.session.send('Browser.getWindowBounds', { windowId })
    const { left = 0, top = 0, width = 0, height = 0, windowState = 'normal' } = bounds
    this.state = windowState
    this.bounds = {
      x: left + border.side,
      y: top + border.top,
      width: width - 2 * border.side,
      height: height - border.top - border.side,
    }
  }

  private async open(): Promise<Page> {
    const { width = 800, height = 600, x, y, backgroundColor = '#fff', webPreferences } = this.options
    const zoomFactor = webPreferences?.zoomFactor ?? 1
    const page = await browser.open({ zoomFactor, width, height, x, y })
    const { session, targetId } = page
    session.on('gone', () => this.end())
    const [{ windowId }] = await Promise.all([
      browser.session.send('Browser.getWindowForTarget', { targetId }),
      this.webContents.attach(page, (message) => void this.receive(message)),
      session.send('Emulation.setDefaultBackgroundColorOverride', { color: parseColor(backgroundColor) }),
    ])
    this.windowId = windowId
    if (this.listenerCount('close')) askBeforeClosing(session, () => this.mayClose())
    return page
  }

  private async mayClose() {
    await this.refresh() // the user may have minimised it
    return isAllowed(this, 'close')
  }

  /** Only a page that has loaded knows its own size and screen. */
  private async place({ session }: Page) {
    this.isPlaced = true
    const { outer, inner, workArea } = await session.evaluate<Measures>(MEASURE)
    const side = Math.round((outer.width - inner.width * browser.zoomFactor) / 2)
    const top = Math.round(outer.height - inner.height * browser.zoomFactor) - side
    this.border = { side, top }
    this.workArea = workArea

    const { width = 800, height = 600, x, y, center } = this.options
    const isCentred = center || x === undefined || y === undefined
    const left = isCentred ? workArea.x + Math.round((workArea.width - width) / 2) : x
    const upper = isCentred ? workArea.y + Math.round((workArea.height - height) / 2) : y
    await this.setBounds({
      left: left - side,
      top: upper - top,
      width: width + 2 * side,
      height: height + top + side,
    })
  }

  private setBounds(bounds: Protocol.Browser.Bounds) {
    return browser.session.send('Browser.setWindowBounds', { windowId: this.windowId!, bounds })
  }

  /** Those who hear the message may ask every window at once where it is. */
  private async receive({ channel, args, workArea, title, frame, reply }: Received) {
    if (!frame.parent) Object.assign(this, { workArea, title })
    await Promise.all([...openWindows].map((window) => window.refresh().catch(() => {})))
    ipcMain.emit(channel, { sender: this.webContents, senderFrame: frame, reply }, ...args)
  }

  private setState(state: State) {
    const last = this.state
    this.state = state
    this.run(async () => {
      if (last !== 'normal' && state !== 'normal') await this.setBounds({ windowState: 'normal' })
      await this.setBounds({ windowState: state })
    })
  }

  /** Does something with the window once it is open; nothing when it is gone. */
  private run(work: (page: Page) => Promise<unknown>) {
    this.opened.then(work).catch((error) => {
      if (!this.isGone) console.error(error)
    })
  }

  private end() {
    if (this.isGone) return
    this.isGone = true
    openWindows.delete(this)
    this.emit('closed')
    if (openWindows.size === 0) app.lastWindowClosed()
  }
}

/** Evaluated in the page, which at first has no size. The size inside is in pixels of the page. */
const MEASURE = `new Promise((resolve) => {
  const measure = () => {
    if (!outerWidth || !innerWidth) return setTimeout(measure, 5)
    resolve({
      outer: { width: outerWidth, height: outerHeight },
      inner: { width: visualViewport.width, height: visualViewport.height },
      workArea: { x: screen.availLeft, y: screen.availTop, width: screen.availWidth, height: screen.availHeight },
    })
  }
  measure()
})`

interface Measures {
  outer: Size
  inner: Size
  workArea: Rectangle
}

/** Takes "#fff" and "#1a1a1a". */
function parseColor(color: string): Protocol.DOM.RGBA {
  const digits = color.length === 4 ? color.replace(/\w/g, '$&$&') : color
  const value = parseInt(digits.slice(1), 16) || 0
  return { r: value >> 16, g: (value >> 8) & 255, b: value & 255 }
}
