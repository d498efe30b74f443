/*
 * Tries the trade passwords and the switching of fund accounts through requests to a running
 * practice server. All tests share that server, so each logs in to an account of its own, lest a
 * lock or a new password spill over into the next. The refusal codes are written out as numbers
 * because clients depend on them.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { createDevice, encrypted, startPractice } from '../testClient'

const USER = '/lumo-desk/api/user'
const ACCOUNT = '/lumo-desk/api/account'

let practice: Awaited<ReturnType<typeof startPractice>>
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

/**
 * Logs a new device in and adds shortcuts to it. Each shortcut asks the server anew, so a test
 * sees the state after its last step.
 */
async function logIn(account: string) {
  const device = createDevice(practice.port)
  await device.post(`${USER}/login-security-account/v1`, { account, password: encrypted('practice1') })
  return {
    ...device,
    isUnlocked: async () => (await device.get(`${USER}/get-trade-status/v1`)).data.status === 1,
    enter: (tradePassword: string) =>
      device.post(`${ACCOUNT}/app-trade-login-2fa/v1`, { appTraderPwd: encrypted(tradePassword) }),
    user: async () => (await device.get(`${USER}/get-current-user/v1`)).data,
  }
}

it('unlocks trading for as long as the user has chosen', async () => {
  const device = await logIn('800001')
  expect(await device.isUnlocked()).toBe(false)
  expect(await device.enter('654321')).toMatchObject({ code: 301001 })
  expect(await device.isUnlocked()).toBe(false)

  await device.enter('123456')
  // The time is given in minutes and applies to the unlocking that was done just before.
  await device.post(`${USER}/modify-user-config/v1`, { tradeUnlockTime: 15 })
  expect(await device.isUnlocked()).toBe(true)
  // Sixteen minutes on is just past the chosen fifteen. Faking Date alone leaves real timers
  // running, on which the requests may depend.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 16 * 60_000 })
  expect(await device.isUnlocked()).toBe(false)
  // The real clock must return before the tests that follow.
  vi.useRealTimers()
  await device.get(`${USER}/trade-logout/v1`)
  expect(await device.isUnlocked()).toBe(false)
})

it('locks the trade password after five wrong ones, until it is reset', async () => {
  const device = await logIn('800002')
  const codes = []
  // The fifth wrong password already brings the code for a lock, and the right one after it is
  // refused in the same way.
  for (const guess of ['000000', '000001', '000002', '000003', '000004', '123456'])
    codes.push((await device.enter(guess)).code)
  expect(codes).toEqual([301001, 301001, 301001, 301001, 301002, 301002])

  await device.get(`${USER}/token-send-phone-captcha/v1`, { type: 201 })
  const phoneCaptcha = practice.lastCode()
  // Both calls send the same code from the phone. The first fails for want of an identity check,
  // which comes before the code is spent, so the code still works for the second.
  const reset = () =>
    device.post(`${ACCOUNT}/app-forget-trade-pwd-2fa/v1`, { newTraderPwd: encrypted('222222'), phoneCaptcha })
  expect(await reset()).toMatchObject({ code: 3010305 })
  await device.get(`${ACCOUNT}/verify-identify-id/v1`, { identifyId: 'A1234563' })
  await reset()
  // Setting the new password unlocks trading by itself, before it has been entered.
  expect(await device.isUnlocked()).toBe(true)
  // Also shows that the reset has lifted the lock.
  expect(await device.enter('222222')).toMatchObject({ code: 0 })
})

it('counts a wrong password once, though a browser sends it again after its answer was lost', async () => {
  const device = await logIn('800003')
  const address = `${ACCOUNT}/app-trade-login-2fa/v1`
  const enter = (id: string) =>
    device.post(address, { appTraderPwd: encrypted('000000') }, { 'X-Request-Id': id })
  // The fault hits one request: the server handles it, but its answer gets lost.
  await device.post('/practice/faults', { path: address, kind: 'lose', times: 1 })
  await expect(enter('first')).rejects.toThrow()
  // Repeats with the same request id get the first answer again and add nothing to the count.
  for (const code of [301001, 301001]) expect(await enter('first')).toMatchObject({ code })

  const codes = []
  for (const id of ['2', '3', '4', '5']) codes.push((await enter(id)).code)
  // The ids 2 to 5 are the second to fifth wrong passwords, so the lock comes with the last. Had
  // the two repeats counted, it would have come with id 3.
  expect(codes).toEqual([301001, 301001, 301001, 301002])
})

it('sets a first trade password for who names his identity document, and changes it', async () => {
  const device = await logIn('800009')
  expect(await device.user()).toMatchObject({ tradePassword: false })
  const set = () => device.post(`${ACCOUNT}/app-set-trade-pwd-2fa/v1`, { appTraderPwd: encrypted('111111') })
  // A first password needs the identity check beforehand, and an unfit document number does not
  // pass it.
  expect(await set()).toMatchObject({ code: 3010305 })
  expect(await device.get(`${ACCOUNT}/verify-identify-id/v1`, { identifyId: 'B' })).toMatchObject({
    code: 3010305,
  })
  await device.get(`${ACCOUNT}/verify-identify-id/v1`, { identifyId: 'A1234563' })
  await set()
  expect(await device.user()).toMatchObject({ tradePassword: true })

  // A change asks for the old password instead of the identity document.
  const change = { traderPwd: encrypted('111111'), newTraderPwd: encrypted('333333') }
  await device.post(`${ACCOUNT}/app-modify-trade-pwd-2fa/v1`, change)
  expect(await device.enter('333333')).toMatchObject({ code: 0 })
})

it('lets a user into a fund account by the account password, and from then on without', async () => {
  const device = await logIn('810003')
  expect(await device.user()).toMatchObject({ fundAccount: '81000301', authStatus: false })
  const switchTo = (fundAccount: string, password = '') =>
    device.post(`${ACCOUNT}/switch-fundAccount/v1`, { fundAccount, password })
  // The client owns this account, but it has not been opened by password yet, so an empty one is
  // refused.
  expect(await switchTo('81000302')).toMatchObject({ code: 301003 })
  await switchTo('81000302', encrypted('practice1'))
  expect(await device.user()).toMatchObject({ fundAccount: '81000302', authStatus: true })

  // Logging in had not confirmed the first account either, so the way back needs the password as
  // well. After that, the second opens without one.
  await switchTo('81000301', encrypted('practice1'))
  expect(await switchTo('81000302')).toMatchObject({ code: 0 })
  // An account that is not among the client's own is refused as unknown, with a different code.
  expect(await switchTo('80000101')).toMatchObject({ code: 300113 })
})
