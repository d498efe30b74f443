import { once } from 'node:events'
import { readFileSync } from 'node:fs'
import http from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { pathToFileURL } from 'node:url'
import { expect, type Page } from '@playwright/test'
import buildSettings from '../../settings/practice.json' with { type: 'json' }
import { test } from '../program'

test('the login window gives way to the main window, which takes its child windows along', async ({
  program,
}) => {
  await program.start(buildSettings)
  const login = await program.window('#/login')
  await expect.poll(() => login.evaluate(() => [innerWidth, innerHeight])).toEqual([700, 500])

  await login.evaluate(() => window.callShellBridge!.loginWindowClose())
  const main = await program.window('#/quote')
  await expect.poll(() => login.isClosed()).toBe(true)

  const openSettings = () => {
    const size = { width: 800, height: 600, minWidth: 800, minHeight: 600 }
    window.callShellBridge!.createNewWindow(null, 'settingsWindow', { x: 40, y: 60, ...size }, '#/settings')
  }
  await main.evaluate(openSettings)
  const settings = await program.window('#/settings')
  await expect
    .poll(() => settings.evaluate(() => [screenX, screenY, innerWidth, innerHeight]))
    .toEqual([40, 60, 800, 600])
  await main.evaluate(openSettings)
  await expect
    .poll(() => main.evaluate(() => window.shellHost!.placement()))
    .toEqual({
      window: { x: 161, y: 120, width: 1279, height: 760 },
      display: { x: 0, y: 0, width: 1600, height: 1000 },
    })
  expect(program.pages()).toHaveLength(2)

  await main.evaluate(() => window.callShellBridge!.windowClose())
  expect(await program.exitCode).toBe(0)
  expect(program.output).toBe('')
})

test('a page has its worker at once, also when no test looks on', async ({ program }) => {
  await program.start(buildSettings)
  const login = await program.window('#/login')
  await login.evaluate(() => {
    const source = URL.createObjectURL(new Blob(['postMessage("")']))
    const start = () =>
      new Worker(source).addEventListener('message', () => Object.assign(window, { answeredAt: Date.now() }))
    setTimeout(start, 500)
  })
  await program.leaveAlone(3000)
  const seenAgainAt = Date.now()
  expect(await (await program.window('#/login')).evaluate('answeredAt')).toBeLessThan(seenAgainAt - 1000)
})

test('windows share messages and settings, which outlive the program', async ({ program }) => {
  await program.start(buildSettings)
  const login = await program.window('#/login')
  await login.evaluate(() => {
    localStorage.setItem('kept', 'yes')
    window.callShellBridge!.createNewWindow(null, 'toolBoxWindow', { width: 320, height: 261 }, '#/toolBox')
  })
  const toolBox = await program.window('#/toolBox')
  await toolBox.evaluate(() => {
    const heard: unknown[] = []
    window.shellHost!.onSetting((...change) => heard.push(change))
    Object.assign(window, { heard })
  })

  await login.evaluate(() => {
    window.shellHost!.writeSetting('zoomFactor', { value: 1, time: null })
    window.callShellBridge!.windowIpc(null, {
      windowName: 'toolBoxWindow',
      ipcName: 'greeting',
      params: { a: 1 },
    })
  })
  await expect
    .poll(() => toolBox.evaluate('messages'))
    .toMatchObject([{ ipcName: 'greeting', params: { a: 1 } }])
  expect(await toolBox.evaluate('heard')).toEqual([['zoomFactor', { value: 1, time: null }, false]])

  login.evaluate(() => window.shellHost!.relaunch()).catch(() => {}) // it goes before it can answer
  expect(await program.exitCode).toBe(64)
  expect(JSON.parse(readFileSync(program.settingsFile, 'utf8'))).toEqual({
    zoomFactor: { value: 1, time: null },
  })

  await program.start(buildSettings)
  const again = await program.window('#/login')
  const kept = () => [localStorage.getItem('kept'), innerWidth, innerHeight, outerWidth]
  await expect.poll(() => again.evaluate(kept)).toEqual(['yes', 700, 500, 700])
})

test('only the pages of the broker get a bridge, and not all of it', async ({ program }) => {
  const server = http.createServer((_request, response) => response.end('<!doctype html>')).listen(0)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  await program.start(JSON.parse(JSON.stringify(buildSettings).replaceAll(':8400', `:${port}`)))
  const login = await program.window('#/login')

  const frame = async (host: string) => {
    const url = `http://${host}:${port}/`
    await login.evaluate(
      (src) => document.body.append(Object.assign(document.createElement('iframe'), { src })),
      url,
    )
    await expect.poll(() => login.frame({ url })).toBeTruthy()
    return login.frame({ url })!
  }
  await login.evaluate((url) => void window.open(url), `http://elsewhere.localhost:${port}/`)
  const outside = await frame('elsewhere.localhost')
  expect(await outside.evaluate('[typeof callShellBridge, typeof shellHost, typeof sendToShell]')).toEqual(
    Array(3).fill('undefined'),
  )

  const broker = await frame('h5-brelvant.valtish.localhost')
  expect(
    await broker.evaluate('[typeof shellHost, sysLangType, typeof callShellBridge.windowFocus]'),
  ).toEqual(['undefined', '3', 'undefined'])
  const isMaximized = () =>
    new Promise((resolve) =>
      window.callShellBridge!.getWindowMaximized((...answer) => resolve(answer), 'loginWindow'),
    )
  expect(await broker.evaluate(isMaximized)).toEqual([false, false])
  expect(program.pages()).toEqual([login])
  server.close()
})

test('a stranger gets neither the window nor one beside it', async ({ program }) => {
  const server = http
    .createServer((_request, response) => {
      response.setHeader('content-type', 'text/html')
      response.end('<a href="/top" target="_top">top</a> <a href="/popup" target="_blank">popup</a>')
    })
    .listen(0)
  await once(server, 'listening')
  const url = `http://localhost:${(server.address() as AddressInfo).port}/`
  await program.start(buildSettings)
  const login = await program.window('#/login')
  const address = login.url()

  await login.evaluate((src) => {
    document.body.append(Object.assign(document.createElement('iframe'), { src }))
  }, url)
  const frame = login.frameLocator('iframe')
  await frame.getByText('popup').click()
  await expect.poll(program.opened).toEqual([`${url}popup`])
  await frame.getByText('top').click({ noWaitAfter: true })

  // As a dropped file does, and Ctrl+T.
  const file = path.join(program.folder, 'ui/index.html')
  const session = await login.context().newCDPSession(login)
  for (const stranger of [pathToFileURL(file).href, 'about:blank'])
    await session.send('Target.createTarget', { url: stranger }).catch(() => {})
  await expect.poll(program.addresses.bind(program)).toEqual([address])

  await login.goBack()
  expect(await login.evaluate(() => [location.href, typeof window.shellHost])).toEqual([address, 'object'])
  server.close()
})

test('the setting decides what closing the main window does, also by its title bar', async ({ program }) => {
  const HIDE = 1
  const QUIT = 2
  const readSettings = () => JSON.parse(readFileSync(program.settingsFile, 'utf8'))
  const choose = async (main: Page, choice?: number) => {
    await main.evaluate((value) => {
      window.shellHost!.writeSetting('secret-auth', { value: 'token', time: null })
      window.shellHost!.writeSetting('closeToSkipTaskar', value ? { value, time: null } : undefined)
    }, choice)
    const readChoice = async () => (await window.shellHost!.start()).settings.closeToSkipTaskar?.value
    await expect.poll(() => main.evaluate(readChoice)).toBe(choice)
  }
  const openMain = async () => {
    await program.start(buildSettings)
    const login = await program.window('#/login')
    await login.evaluate(() => window.callShellBridge!.loginWindowClose())
    return program.window('#/quote')
  }
  /** As the system's button does. */
  const close = (main: Page) => main.close({ runBeforeUnload: true })

  let main = await openMain()
  await Promise.all([main.waitForEvent('load'), main.evaluate(() => location.reload())])
  await choose(main, HIDE)
  await Promise.all([main.waitForEvent('dialog'), close(main)])
  await choose(main, QUIT)
  await close(main)
  expect(await program.exitCode).toBe(0)
  expect(readSettings()).toHaveProperty('secret-auth')

  main = await openMain()
  await choose(main)
  await close(main)
  expect(await program.exitCode).toBe(0)
  expect(readSettings()).not.toHaveProperty('secret-auth')
})

test('after a crash the user can load the main window again', async ({ program }) => {
  await program.start(buildSettings)
  const login = await program.window('#/login')
  await login.evaluate(() => window.callShellBridge!.loginWindowClose())
  const main = await program.window('#/quote')
  await main.evaluate(() => {
    window.callShellBridge!.createNewWindow(null, 'toolBoxWindow', { width: 320, height: 261 }, '#/toolBox')
    location.hash = '#/optional'
  })
  const toolBox = await program.window('#/toolBox')

  await program.crash(main)
  const question = await program.window('data:')
  await question.getByText('The system crashed').waitFor()
  await question.getByText('Reload').click()
  await expect.poll(() => toolBox.isClosed()).toBe(true)
  await expect.poll(() => program.addresses()).toEqual([expect.stringMatching(/index.html#\/optional$/)])
})
