import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { cpSync, existsSync, mkdtempSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { setTimeout } from 'node:timers/promises'
import { chromium, expect, test as base, type Browser, type Page } from '@playwright/test'

/** A page that keeps the messages it gets. */
const PAGE = `<!doctype html>
<title>Client</title>
<script src="page.js"></script>`
const PAGE_SCRIPT = `
messages = []
shellHost.onMessage('greeting', (message) => messages.push(message))`

/** The client in real windows, and a second connection to their browser that lets a test see them. */
export class Program {
  readonly folder = mkdtempSync(path.join(os.tmpdir(), 'shell-'))
  readonly settingsFile = path.join(this.folder, 'config/Trading client/settings.json')
  output = ''
  private readonly openedFile = path.join(this.folder, 'opened')
  private process!: ChildProcess
  private browser!: Browser
  private port = ''

  constructor(
    private readonly display: string,
    program: string,
  ) {
    mkdirSync(path.join(this.folder, 'bin'))
    // The shell's own connection is for nobody else.
    this.writeCommand('chromium', `exec ${program} --remote-debugging-port=0 "$@"`)
    this.writeCommand('xdg-open', `echo "$1" >> '${this.openedFile}'`)
  }

  private writeCommand(name: string, script: string) {
    writeFileSync(path.join(this.folder, 'bin', name), `#!/bin/sh\n${script}\n`, { mode: 0o755 })
  }

  private get launcher() {
    return path.join(this.folder, 'bin/chromium')
  }

  /** The built shell, with a small page in place of the client's. */
  start(buildSettings: object) {
    cpSync('dist/desktop', path.join(this.folder, 'desktop'), { recursive: true })
    mkdirSync(path.join(this.folder, 'ui'), { recursive: true })
    writeFileSync(path.join(this.folder, 'ui/index.html'), PAGE)
    writeFileSync(path.join(this.folder, 'ui/page.js'), PAGE_SCRIPT)
    return this.run(path.join(this.folder, 'desktop/main.js'), {
      CLIENT_BROWSER: this.launcher,
      CLIENT_SETTINGS: JSON.stringify(buildSettings),
    })
  }

  /** The built client as it is. */
  startClient(buildSettings: object) {
    return this.run('dist/desktop/main.js', {
      CLIENT_BROWSER: this.launcher,
      CLIENT_SETTINGS: JSON.stringify(buildSettings),
    })
  }

  /** All that `npm start` does. */
  startAsUser() {
    return this.run('scripts/start.mjs', {
      PORT: '0',
    })
  }

  private async run(script: string, env: Record<string, string>) {
    const config = path.join(this.folder, 'config')
    const portFile = path.join(config, 'Trading client/browser/DevToolsActivePort')
    rmSync(portFile, { force: true })
    this.process = spawn(process.execPath, [script], {
      env: {
        ...process.env,
        PATH: path.dirname(this.launcher) + path.delimiter + process.env.PATH,
        DISPLAY: this.display,
        XDG_CONFIG_HOME: config,
        ...env,
      },
    })
    for (const stream of [this.process.stdout!, this.process.stderr!])
      stream.on('data', (text) => (this.output += text))

    // The file is there before its text.
    await expect(() => (this.port = readFileSync(portFile, 'utf8').match(/^(\d+)\n/)![1]!)).toPass()
    await this.connect()
  }

  private async connect() {
    this.browser = await chromium.connectOverCDP(`http://127.0.0.1:${this.port}`)
    this.browser.contexts()[0]!.on('dialog', () => {}) // else the test would answer in place of the shell
  }

  /** For a while nobody but the shell sees the windows, as with every user. */
  async leaveAlone(milliseconds: number) {
    await this.browser.close() // the connection only
    await setTimeout(milliseconds)
    await this.connect()
  }

  /** As Ctrl+C does. */
  interrupt() {
    this.process.kill('SIGINT')
  }

  /** As when the power goes. */
  async cutOff() {
    this.process.kill('SIGKILL')
    await once(this.process, 'exit')
  }

  /** The window whose address has this in it, such as a start route. */
  async window(address: string): Promise<Page> {
    const find = () => this.pages().find((page) => page.url().includes(address))
    await expect.poll(find, { message: `a window at ${address}` }).toBeTruthy()
    const page = find()!
    await page.waitForLoadState()
    return page
  }

  /** What went to the user's own browser. */
  opened = () => (existsSync(this.openedFile) ? readFileSync(this.openedFile, 'utf8').trim().split('\n') : [])

  pages = () => this.browser.contexts()[0]?.pages() ?? []

  async crash(page: Page) {
    const session = await page.context().newCDPSession(page)
    const crashed = page.waitForEvent('crash')
    session.send('Page.crash').catch(() => {}) // nobody is left to answer
    await crashed
  }

  /** What all windows show. It also knows of those that have crashed. */
  async addresses(): Promise<string[]> {
    const session = await this.browser.newBrowserCDPSession()
    const { targetInfos } = await session.send('Target.getTargets')
    return targetInfos.filter(({ type }) => type === 'page').map(({ url }) => url)
  }

  get exitCode(): Promise<number> {
    return this.process.exitCode === null
      ? once(this.process, 'exit').then(([code]) => code)
      : Promise.resolve(this.process.exitCode)
  }

  async end() {
    this.process.kill()
    await this.exitCode
    rmSync(this.folder, { recursive: true, force: true })
  }
}

interface Fixtures {
  program: Program
}

/** Windows open on a screen that nobody sees. */
export const test = base.extend<Fixtures, { display: string }>({
  display: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads the names of fixtures from here
    async ({}, use) => {
      const server = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '1600x1000x24'], {
        stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
      })
      const [number] = await once(server.stdio[3]!, 'data')
      await use(`:${String(number).trim()}`)
      server.kill()
    },
    { scope: 'worker' },
  ],
  program: async ({ display, launchOptions }, use) => {
    const program = new Program(display, launchOptions.executablePath ?? chromium.executablePath())
    await use(program)
    await program.end()
  },
})
