import { expect } from '@playwright/test'
import { LoginWindow } from '../loginWindow'
import { test } from '../program'

/** A few show the usual fault; ROUNDS=100 finds the rare one. */
const ROUNDS = Number(process.env.ROUNDS ?? 3)

test('hiding, logging out, closing and reopening leaves one window and one push connection', async ({
  program,
}) => {
  test.setTimeout(60_000 + ROUNDS * 20_000)
  const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
  const services = await createPractice({ port: 0, deliver: () => {} })
  const countConnections = async () => {
    const reply = await fetch(`http://127.0.0.1:${services.port}/practice/push`)
    return (await reply.json()).data.connections
  }
  async function expectOneMainWindow() {
    await expect.poll(() => program.addresses()).toEqual([expect.stringContaining('#/quote')])
    await expect.poll(countConnections).toBe(1)
    return program.window('#/quote')
  }
  const logIn = async () => new LoginWindow(await program.window('#/login')).logIn()

  await program.startClient(services.buildSettings)
  await logIn()
  for (let round = 0; round < ROUNDS; round++) {
    let main = await expectOneMainWindow()
    await main.evaluate(() => window.shellHost!.writeSetting('closeToSkipTaskar', { value: 1, time: null }))
    await main.locator('.window-control .icon-guanbi').click()
    // Shows it again, as the task bar does.
    await main.evaluate(() => window.callShellBridge!.createNewWindow(null, 'mainWindow', {}, '#/quote'))

    await main.evaluate(() => {
      window.shellHost!.writeSetting('secret-auth', undefined)
      window.callShellBridge!.mainWindowClose()
    })
    await logIn()
    main = await expectOneMainWindow()

    // Closes without a logout, so that the next start needs no login.
    await main.evaluate(() => window.shellHost!.writeSetting('closeToSkipTaskar', { value: 2, time: null }))
    await main.locator('.window-control .icon-guanbi').click()
    expect(await program.exitCode).toBe(0)
    await expect.poll(countConnections).toBe(0)
    await program.startClient(services.buildSettings)
  }
  const main = await expectOneMainWindow()
  await main.evaluate(() => window.shellHost!.writeSetting('closeToSkipTaskar', undefined))
  await main.evaluate(() => window.shellHost!.start()) // by then the shell knows
  await main.close({ runBeforeUnload: true }) // as the system's button does
  expect(await program.exitCode).toBe(0)
  await program.startClient(services.buildSettings)
  await expect.poll(() => program.addresses()).toEqual([expect.stringContaining('#/login')])
  expect(program.output).toBe('')
  await services.close()
})
