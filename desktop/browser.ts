import { spawn, type ChildProcess } from 'node:child_process'
import path from 'node:path'
import type { Readable, Writable } from 'node:stream'
import { desktopOrigins } from '../src/core/platform/desktopOrigins'
import { dataFolder } from './dataFolder'
import { DevTools, type Session } from './devTools'
import { writePreferences } from './preferences'
import { takeRequests } from './protocol'

const FLAGS = [
  '--remote-debugging-pipe',
  '--app=data:text/html,',
  '--no-first-run',
  '--no-default-browser-check',
  '--hide-crash-restore-bubble',
  '--disable-features=Translate',
  '--disable-component-update',
  '--disable-background-networking',
  // Without these two, the first start may ask for the password of the system's key ring.
  '--password-store=basic',
  '--use-mock-keychain',
  '--deny-permission-prompts',
  // What servers say of the user stays out of the files of the profile. The client's pages need no cache.
  '--disk-cache-size=1',
  ...(process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : []),
]

/** What the client's own pages may do without asking. The services of a practice market are on this machine. */
const PERMISSIONS = ['notifications', 'loopback-network', 'local-network-access']

/** A page in a window of its own, without address bar. */
export interface Page {
  session: Session
  targetId: string
  isCrashed: boolean
  /** Whether the page may give way to another. */
  mayGoTo(url: string): boolean
}

/** What a window looks like from its first moment, as near as the browser allows. */
export interface Look {
  zoomFactor: number
  width: number
  height: number
  x?: number
  y?: number
}

interface Expected {
  /** The page that opens it; none opens the first. */
  opener?: Page
  resolve(page: Page): void
  reject(error: Error): void
}

/** The installed browser that draws the windows. It starts with the first. */
class Browser {
  /** That of all pages. */
  zoomFactor = 1
  private program?: ChildProcess
  private isEnding = false
  private devTools?: DevTools
  private readonly pages = new Set<Page>()
  private readonly expected: Expected[] = []
  private lastOpened: Promise<unknown> = Promise.resolve()

  get session(): Session {
    return this.devTools!.browser
  }

  sessionOf(id: string): Session {
    return this.devTools!.session(id)
  }

  /** Opens a blank page. The first sets the zoom factor. */
  open(look: Look): Promise<Page> {
    const opened = this.lastOpened.then(() => (this.program ? this.openPopup(look) : this.start(look)))
    this.lastOpened = opened.catch(() => {})
    return opened
  }

  /** When all pages that were asked for stand open. A new one needs an old one to open it. */
  get settled(): Promise<unknown> {
    return this.lastOpened
  }

  async end() {
    const { program } = this
    this.isEnding = true
    if (!program || program.exitCode !== null || program.signalCode !== null) return
    const ended = new Promise((resolve) => program.once('exit', resolve))
    this.session.send('Browser.close').catch(() => {})
    const patience = setTimeout(() => program.kill('SIGKILL'), 5000)
    await ended
    clearTimeout(patience)
  }

  private async start(look: Look): Promise<Page> {
    const profile = path.join(dataFolder, 'browser')
    this.zoomFactor = look.zoomFactor
    writePreferences(profile, look)
    this.program = spawn(process.env.CLIENT_BROWSER!, [...FLAGS, `--user-data-dir=${profile}`], {
      stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
      // Ctrl+C in a terminal is for the shell, which needs the pages for a logout.
      detached: process.platform !== 'win32',
    })
    const [, , errors, input, output] = this.program.stdio
    let lastErrors = ''
    errors!.on('data', (text) => (lastErrors = (lastErrors + text).slice(-2000)))
    this.program.on('error', (error) => (lastErrors = error.message))

    this.devTools = new DevTools(input as Writable, output as Readable)
    this.session.on('Target.attachedToTarget', ({ sessionId, targetInfo: { targetId, openerFrameId } }) =>
      this.receive(
        { session: this.sessionOf(sessionId), targetId, isCrashed: false, mayGoTo: () => true },
        openerFrameId,
      ),
    )
    this.session.on('gone', () => {
      if (this.isEnding) return
      for (const { reject } of this.expected) reject(new Error(`The browser has ended. ${lastErrors}`))
    })
    const first = this.next()
    for (const name of PERMISSIONS)
      this.session
        .send('Browser.setPermission', {
          origin: desktopOrigins.browser,
          permission: { name },
          setting: 'granted',
        })
        .catch(() => {}) // not every version knows all of them
    takeRequests(this.session, (frameId, url) => {
      const page = [...this.pages].find(({ targetId }) => targetId === frameId)
      return !page || page.mayGoTo(url)
    }).catch(() => {})
    this.session
      .send('Target.setAutoAttach', {
        autoAttach: true,
        flatten: true,
        waitForDebuggerOnStart: false,
        filter: [{ type: 'page' }],
      })
      .catch(() => {}) // `first` tells
    return first
  }

  private async openPopup({ width, height, x, y }: Look): Promise<Page> {
    const opener = [...this.pages].find((page) => !page.isCrashed) ?? (await this.revive())
    const next = this.next(opener)
    const place = x === undefined ? '' : `,left=${x},top=${y}`
    await opener.session.send('Runtime.evaluate', {
      expression: `open('about:blank', '', 'popup,noopener,width=${width},height=${height}${place}')`,
      userGesture: true,
    })
    return next
  }

  /** All pages have crashed: a blank one in place of the first can open others. */
  private async revive(): Promise<Page> {
    const [page] = this.pages
    if (!page) throw new Error('No window is left that could open another.')
    await page.session.send('Page.navigate', { url: 'about:blank' })
    return page
  }

  private next(opener?: Page): Promise<Page> {
    return new Promise((resolve, reject) => this.expected.push({ opener, resolve, reject }))
  }

  /** Keeps what the shell asked for. The browser opens more: for its own keys, dropped files, and pages that ask. */
  private receive(page: Page, openerFrameId?: string) {
    const [expected] = this.expected
    const isOfAnother = openerFrameId && openerFrameId !== expected?.opener?.targetId
    if (!expected || isOfAnother) {
      this.session.send('Target.closeTarget', { targetId: page.targetId }).catch(() => {})
      return
    }
    this.expected.shift()
    this.pages.add(page)
    page.session.on('gone', () => this.pages.delete(page))
    page.session.on('Inspector.targetCrashed', () => (page.isCrashed = true))
    page.session.on('Inspector.targetReloadedAfterCrash', () => (page.isCrashed = false))
    page.session.send('Inspector.enable').catch(() => {})
    expected.resolve(page)
  }
}

export const browser = new Browser()
