import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import buildSettings from '../../settings/practice.json'
import { makeFakeElectron, type FakeElectron, type FakeWindow } from './fakeElectron'

let electron: FakeElectron
let folder: string

beforeEach(() => {
  folder = mkdtempSync(path.join(os.tmpdir(), 'shell-'))
  vi.useFakeTimers()
  vi.stubEnv('CLIENT_SETTINGS', JSON.stringify(buildSettings))
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  rmSync(folder, { recursive: true })
})

/** A started shell, asked as its windows ask it. */
async function aShell({ settings = {} as Record<string, unknown>, platform = 'linux', isFirst = true } = {}) {
  const entries = Object.entries(settings).map(([key, value]) => [key, { value, time: null }])
  writeFileSync(path.join(folder, 'settings.json'), JSON.stringify(Object.fromEntries(entries)))
  electron = makeFakeElectron(folder)
  electron.app.requestSingleInstanceLock.mockReturnValue(isFirst)
  vi.stubGlobal('process', Object.create(process, { platform: { value: platform } }))
  vi.resetModules()
  vi.doMock('electron', () => electron)
  const { windows } = await import('./windowTable')
  await import('./main')
  await vi.advanceTimersByTimeAsync(0)

  const { entryPage } = await import('./pages')
  const page = { url: `${entryPage}#/quote`, origin: 'https://pages.client.invalid', parent: null }

  async function ask(eventName: string, fields: object = {}, frame: object = page, sender?: FakeWindow) {
    const reply = vi.fn()
    const contents = (sender ?? electron.BrowserWindow.all[0]!).webContents
    const event = { sender: contents, senderFrame: frame, reply }
    electron.ipcMain.emit('regist-event', event, { ...fields, eventName, stamp: '1' })
    await vi.advanceTimersByTimeAsync(0)
    return reply.mock.calls[0]?.[1]
  }
  const window = (name: string) => windows.get(name) as unknown as FakeWindow
  return { ask, window, names: () => [...windows.keys()], entryPage, page }
}

const aChild = (windowName: string, browserWindowOpt: object = {}, HashRoute = '#/settings') => ({
  windowName,
  browserWindowOpt,
  HashRoute,
})

it('opens one window of a name, scaled by the zoom factor, with nothing but the listed options', async () => {
  const { ask, window, entryPage } = await aShell({ settings: { zoomFactor: 1.5, skinType: 'black' } })
  expect(window('loginWindow').options).toMatchObject({
    width: 1050,
    height: 750,
    backgroundColor: '#1a1a1a',
  })
  await ask('login-window-close')
  expect(window('mainWindow').options).toMatchObject({ width: 1279, height: 760, minWidth: 1279 })

  const wanted = {
    x: 10,
    width: 800,
    height: 600,
    minWidth: 801,
    webPreferences: { nodeIntegration: true },
    kiosk: true,
  }
  await ask('create-new-window', aChild('settingsWindow', wanted))
  const settings = window('settingsWindow')
  expect(settings.address).toBe(`${entryPage}#/settings`)
  expect(settings.options).toMatchObject({ x: 10, width: 1200, height: 900, minWidth: 1201, show: false })
  expect(settings.options).toMatchObject({ webPreferences: { nodeIntegration: false, sandbox: true } })
  expect(settings.options).not.toHaveProperty('kiosk')

  settings.emit('ready-to-show')
  await ask('create-new-window', aChild('settingsWindow', {}, '#/other'))
  expect(window('settingsWindow')).toBe(settings)
  expect(settings.show).toHaveBeenCalledTimes(2)

  const refused = await ask('create-new-window', aChild('other', {}, 'https://elsewhere.example/'))
  expect(refused.err.message).toMatch('not a start route')
  expect(window('other')).toBeUndefined()
})

it('opens a small window anew after it has crashed', async () => {
  const { ask, window } = await aShell()
  await ask('create-new-window', aChild('settingsWindow'))
  const crashed = window('settingsWindow')
  crashed.webContents.emit('render-process-gone', {}, { reason: 'crashed' })
  await ask('create-new-window', aChild('settingsWindow'))
  expect(window('settingsWindow')).not.toBe(crashed)
  expect(crashed.isDestroyed()).toBe(true)
})

it('closes the child windows with the main window and goes on while the login window is open', async () => {
  const { ask, window, names } = await aShell()
  await ask('login-window-close')
  await vi.advanceTimersByTimeAsync(1)
  await ask('create-new-window', aChild('toolBoxWindow'))
  await ask('create-new-window', aChild('settingsWindow'))
  await ask('main-window-close')
  expect(names()).toContain('loginWindow')
  await vi.advanceTimersByTimeAsync(5)
  expect(names()).toEqual(['loginWindow'])
  expect(electron.app.quit).not.toHaveBeenCalled()

  window('loginWindow').close()
  await vi.advanceTimersByTimeAsync(1)
  expect(electron.app.quit).toHaveBeenCalled()
})

it('lives on without windows on macOS, and opens the login window when it is called up', async () => {
  const { ask, names } = await aShell({ platform: 'darwin', isFirst: false })
  await ask('manual-close', { windowName: 'loginWindow' })
  await vi.advanceTimersByTimeAsync(1)
  expect(names()).toEqual([])
  expect(electron.app.quit).not.toHaveBeenCalled()
  electron.app.emit('activate')
  expect(names()).toEqual(['loginWindow'])
})

it('a second start leaves the first alone', async () => {
  const { names } = await aShell({ isFirst: false })
  expect(names()).toEqual([])
  expect(electron.app.quit).toHaveBeenCalled()
})

it('has a tray icon that shows and hides the main window and goes with it', async () => {
  const { ask, window } = await aShell({ settings: { langType: '3' } })
  await ask('login-window-close')
  const main = window('mainWindow')
  const icon = electron.Tray.all[0]!
  expect(icon.setContextMenu.mock.calls[0]![0]).toMatchObject([{ label: 'Show' }, { label: 'Exit' }])

  icon.emit('double-click')
  expect([main.visible, main.setSkipTaskbar.mock.lastCall]).toEqual([false, [true]])
  icon.emit('double-click')
  expect([main.visible, main.setSkipTaskbar.mock.lastCall]).toEqual([true, [false]])
  icon.emit('double-click')
  await ask('window-focus', { windowName: 'mainWindow' })
  expect([main.visible, main.setSkipTaskbar.mock.lastCall]).toEqual([true, [false]])

  main.destroy()
  expect(icon.destroy).toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2000)
  expect(icon.setToolTip).not.toHaveBeenCalled()
})

it.each([
  [undefined, '顯示'],
  ['3', 'Show'],
])('speaks as its windows do: chosen language %s', async (langType, show) => {
  const { ask } = await aShell({ settings: { langType } })
  await ask('login-window-close')
  expect(electron.Tray.all[0]!.setContextMenu.mock.calls[0]![0]).toMatchObject([{ label: show }, {}])
})

it.each([
  ['win32', 1, 'hide'],
  ['linux', '1', 'minimize'],
] as const)(
  'on %s, a closed main window that is to stay waits out of sight',
  async (platform, choice, way) => {
    const login = { 'secret-auth': 'token', closeToSkipTaskar: choice }
    const { ask, window, names, page } = await aShell({ platform, settings: login })
    await ask('login-window-close')
    const main = window('mainWindow')
    main.close()
    await vi.advanceTimersByTimeAsync(1)
    expect([names(), main[way].mock.calls.length]).toEqual([['mainWindow'], 1])

    const [, exit] = electron.Tray.all[0]!.setContextMenu.mock.calls[0]![0] as { click(): void }[]
    if (platform === 'win32') exit!.click()
    else main.close() // from the task bar: there is no tray
    expect(main.webContents.send).toHaveBeenLastCalledWith('window-message', 'leave', {})
    await ask('close-agreed', {}, page, main)
    await vi.advanceTimersByTimeAsync(1)
    expect(names()).toEqual([])
  },
)

it('logs out before the main window closes, whatever closes it, and without a page that answers too', async () => {
  const { ask, window, names } = await aShell({ settings: { 'secret-auth': 'token' } })
  await ask('login-window-close')
  await vi.advanceTimersByTimeAsync(1)
  await ask('create-new-window', aChild('fastTradeWindow'))
  const main = window('mainWindow')
  const quit = { preventDefault: vi.fn() }
  electron.app.emit('before-quit', quit)
  main.close()
  const asked = main.webContents.send.mock.calls.filter(([, name]) => name === 'logOut')
  expect([asked.length, names()]).toEqual([1, ['mainWindow', 'fastTradeWindow']])
  expect(quit.preventDefault).toHaveBeenCalled() // an order of the child window may be on its way

  await vi.advanceTimersByTimeAsync(5000)
  expect(names()).toEqual([])
  expect(electron.app.quit).toHaveBeenCalled()
  const { settingsStore } = await import('./settings')
  expect(settingsStore.get('secret-auth')).toBeUndefined()
})

it.each([
  { closeToSkipTaskar: undefined, token: undefined },
  { closeToSkipTaskar: 2, token: 'token' },
])(
  'ends the login with a crashed main window, unless it is to be kept: $token',
  async ({ token, ...choice }) => {
    const { ask, window } = await aShell({ settings: { 'secret-auth': 'token', ...choice } })
    await ask('login-window-close')
    electron.dialog.showMessageBox.mockResolvedValue({ response: 1 })
    window('mainWindow').webContents.emit('render-process-gone', {}, { reason: 'crashed' })
    await vi.advanceTimersByTimeAsync(0)
    expect(electron.app.quit).toHaveBeenCalled()
    const { settingsStore } = await import('./settings')
    expect(settingsStore.get('secret-auth')).toBe(token)
  },
)

it('leaves a window open whose user has a question to answer, and asks it again at the next attempt', async () => {
  const { ask, window, names, page } = await aShell()
  await ask('login-window-close')
  await vi.advanceTimersByTimeAsync(1)
  const main = window('mainWindow')
  for (const attempt of [1, 2]) {
    main.close()
    await ask('keep-open', {}, page, main)
    await vi.advanceTimersByTimeAsync(5000)
    const asked = main.webContents.send.mock.calls.filter(([, name]) => name === 'logOut')
    expect([asked.length, names()]).toEqual([attempt, ['mainWindow']])
  }
})

it('has one window and one tray icon however often the user logs out and in again', async () => {
  const { ask, names } = await aShell()
  for (let round = 0; round < 100; round++) {
    await ask('login-window-close')
    await vi.advanceTimersByTimeAsync(1)
    for (const icon of electron.Tray.all) icon.emit('double-click')
    expect([names(), electron.Tray.all.length]).toEqual([['mainWindow'], 1])
    await ask('main-window-close')
    await vi.advanceTimersByTimeAsync(1)
    expect([names(), electron.Tray.all.length]).toEqual([['loginWindow'], 0])
  }
})

it('answers each request once, and only those who may ask', async () => {
  const { ask, page } = await aShell()
  expect(await ask('window-explode')).toEqual({ stamp: '1', err: { message: 'event not support' } })
  expect(await ask('toString')).toEqual({ stamp: '1', err: { message: 'event not support' } })
  expect(await ask('get-window-maximized', { windowName: 'nobody' })).toEqual({
    stamp: '1',
    payload: undefined,
  })

  const broker = {
    url: 'http://h5-brelvant.valtish.localhost:8400/a',
    origin: 'http://h5-brelvant.valtish.localhost:8400',
    parent: null,
  }
  expect(await ask('window-min', { windowName: 'nobody' }, broker)).toHaveProperty('payload')
  for (const event of ['window-focus', 'start-window', 'write-setting', 'relauch'])
    expect(await ask(event, { windowName: 'loginWindow' }, broker)).toMatchObject({
      err: { message: 'event not support' },
    })

  const elsewhere = {
    url: 'https://elsewhere.example/#/quote',
    origin: 'https://elsewhere.example',
    parent: null,
  }
  expect(await ask('window-min', { windowName: 'loginWindow' }, elsewhere)).toBeUndefined()
  expect(await ask('window-min', { windowName: 'loginWindow' }, { ...page, parent: {} })).toBeUndefined()
})

it.each([
  ['by `npm start`, which then starts it again', {}, [], [[64]]],
  ['by itself', { CLIENT_SETTINGS: undefined }, [[{ args: ['--a', '--relaunch'] }]], [[0]]],
])('starts anew %s', async (_case, env, relaunched, exits) => {
  const { ask } = await aShell()
  vi.stubEnv('CLIENT_SETTINGS', 'CLIENT_SETTINGS' in env ? undefined : 'given')
  process.argv = ['/client', '--a']
  await ask('relauch')
  expect(electron.app.relaunch.mock.calls).toEqual(relaunched)
  expect(electron.app.exit.mock.calls).toEqual(exits)
})

it('gives a new window the settings as they stand when it gets them', async () => {
  const { ask } = await aShell({ platform: 'freebsd' })
  const start = ask('start-window')
  const entry = { value: 'hk00700', time: null }
  await ask('write-setting', { key: 'fastTradeStock', entry })
  expect((await start).payload.settings).toMatchObject({ fastTradeStock: entry })
})

it.each([
  ['media', 'https://pages.client.invalid/', false],
  ['notifications', 'https://pages.client.invalid/', true],
  ['notifications', 'https://pages.client.invalid.example/', false],
  ['clipboard-sanitized-write', 'https://broker.example/', true],
])('lets pages use only what they need: %s for %s: %s', async (permission, requestingUrl, isGranted) => {
  await aShell()
  const answer = vi.fn()
  const [handler] = electron.session.defaultSession.setPermissionRequestHandler.mock.lastCall!
  handler(undefined, permission, answer, { requestingUrl })
  expect(answer).toHaveBeenCalledWith(isGranted)
})

it('passes a message on whole', async () => {
  const { ask, window } = await aShell()
  await ask('window-ipc', { windowName: 'loginWindow', ipcName: 'registerKeyBord', params: { a: 1 } })
  await ask('window-route-change', { windowName: 'loginWindow', path: '/optional/hk00700' })
  expect(window('loginWindow').webContents.send.mock.calls).toEqual([
    [
      'window-message',
      'registerKeyBord',
      {
        eventName: 'window-ipc',
        stamp: '1',
        windowName: 'loginWindow',
        ipcName: 'registerKeyBord',
        params: { a: 1 },
      },
    ],
    ['window-message', 'changeRoute', expect.objectContaining({ path: '/optional/hk00700' })],
  ])
})

it.each([
  ['https://broker.example/a?b=1', true],
  ['mailto:help@broker.example', true],
  ['file:///etc/passwd', false],
  ['javascript:alert(1)', false],
  ['smb://host/share', false],
  ['no address', false],
])('opens outside the client only web pages and mail: %s', async (address, isOpened) => {
  const { ask } = await aShell()
  await ask('open-external', { address })
  expect(electron.shell.openExternal).toHaveBeenCalledTimes(isOpened ? 1 : 0)
})
