/*
 * Runs the login routes against a practice server over its own port, the way a device would: by
 * phone, by account and by code, with second factors, new devices, password changes and expiry.
 * One server serves all tests, so passwords, known devices and spent codes carry over from one to
 * the next. Tests that change a user therefore work mostly on phone numbers or accounts of their
 * own. The tests get a code from practice.lastCode(), which must be read before another code is
 * sent.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import { createDevice, encrypted, startPractice } from '../testClient'

const USER = '/lumo-desk/api/user'

let practice: Awaited<ReturnType<typeof startPractice>>
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())
// Restores the clock even if the test that fakes it fails halfway, so that later tests do not run
// in the future.
afterEach(() => void vi.useRealTimers())

/**
 * The fields by which the phone routes find a user. The same number can belong to a person, type
 * 0, and to an institution, type 1, so the type is part of the key.
 */
const phone = (phoneNumber: string, userType = 0) => ({
  areaCode: '852',
  phoneNumber: encrypted(phoneNumber),
  userType,
})
/**
 * Shared by the login and the account password of most practice users.
 */
const password = encrypted('practice1')

type Device = ReturnType<typeof createDevice>
/**
 * Tells who is logged in; the tests read null as nobody, or as a login that does not count yet.
 */
const whoIs = async (device: Device) => (await device.get(`${USER}/get-current-user/v1`)).data

/** Reads the picture, as a person would, and has a code sent. */
async function sendCode(device: Device, phoneNumber: string, type: number) {
  const captchaId = 'picture1'
  // The picture has to be fetched first, because drawing it is what sets the letters for this id.
  // It is SVG rather than JSON, hence the raw request.
  const picture: string = await device.raw(`${USER}/get-pic-captcha/v1?captchaId=${captchaId}`)
  // Each letter stands alone in its own text element, so single characters before a closing tag,
  // joined in order, give the answer. It is sent in lower case to show that case does not matter.
  const graphCaptcha = [...picture.matchAll(/>(.)<\/text>/g)].map(([, letter]) => letter).join('')
  const request = { ...phone(phoneNumber), type, captchaId, graphCaptcha: graphCaptcha.toLowerCase() }
  return device.post(`${USER}/send-phone-captcha/v2`, request)
}

it('logs in by phone and password', async () => {
  const device = createDevice(practice.port)
  const logIn = (word: string) =>
    device.post(`${USER}/login-phone-pwd/v1`, { ...phone('60000001'), password: encrypted(word) })

  expect(await logIn('practice2')).toMatchObject({ code: 300111, msg: 'Wrong account or password' })
  // 1025 is 1024 + 1. The lowest bit is the one that a later test finds unset for a user without a
  // login password.
  expect((await logIn('practice1')).data).toMatchObject({ clientId: '800001', extendStatusBit: 1025 })
  expect(await whoIs(device)).toMatchObject({ phoneNumber: '60000001', fundAccount: '80000101' })
})

it('logs in by securities account, with the number of the customer or of a fund account', async () => {
  const device = createDevice(practice.port)
  // Naming the second fund account opens the session on that account, not on the customer's first.
  await device.post(`${USER}/login-security-account/v1`, { account: '80000102', password })
  expect(await whoIs(device)).toMatchObject({ clientId: '800001', fundAccount: '80000102' })
})

it('logs in by SMS code, for which a picture has to be read', async () => {
  const device = createDevice(practice.port)
  // No picture was ever drawn for this id, so no answer to it can be right.
  const unread = { ...phone('60000001'), type: 106, captchaId: 'picture0', graphCaptcha: 'ABCD' }
  expect(await device.post(`${USER}/send-phone-captcha/v2`, unread)).toMatchObject({ code: 300116 })

  // In production, the code goes to the phone alone.
  expect((await sendCode(device, '60000001', 106)).data).toEqual({})
  const logIn = (captcha: string) =>
    device.post(`${USER}/captcha/login/v1`, { ...phone('60000001'), captcha, captchaType: 106 })
  const code = practice.lastCode()
  // Picks a code that surely differs from the real one, even if that happens to be 000000. The
  // failed attempt must leave the real code usable.
  expect(await logIn(code === '000000' ? '000001' : '000000')).toMatchObject({ code: 300117 })
  await logIn(code)
  expect(await whoIs(device)).toMatchObject({ phoneNumber: '60000001' })
  // The user has a login password, so the first login spent the code and a second use is refused
  // with a code of its own.
  expect(await logIn(code)).toMatchObject({ code: 300118 })
})

it('fills in codes in the test environments, which have a key of their own', async () => {
  // The host name puts this device into the test environment. A number encrypted with the
  // production key cannot be read there, as the last line expects.
  const device = createDevice(practice.port, { host: 'jy-valtish-uat.localhost' })
  const send = (environment: 'test' | 'production') =>
    device.post(`${USER}/send-phone-captcha/v1`, {
      ...phone('60000005'),
      phoneNumber: encrypted('60000005', environment),
      type: 108,
    })
  expect((await send('test')).data).toEqual({ captcha: practice.lastCode() })
  expect(await send('production')).toMatchObject({ code: 300110 })
})

it('lets a new device do nothing until it has given the login password', async () => {
  const device = createDevice(practice.port)
  // Whether the device is new is asked by phone number, without any login.
  const lookUp = async () =>
    (await device.get(`${USER}/new-check-phone/v1`, phone('60000002'))).data.list[0].isNewDevice
  expect(await lookUp()).toBe(true)

  await sendCode(device, '60000002', 106)
  await device.post(`${USER}/captcha/login/v1`, { ...phone('60000002'), captcha: practice.lastCode() })
  // The login by code succeeds and yields a token, but the device is still unknown, so the session
  // does not count until the password has been given.
  expect(await whoIs(device)).toBeNull()
  await device.post(`${USER}/verify-login-password/v1`, { password })
  expect(await whoIs(device)).toMatchObject({ phoneNumber: '60000002' })
  // The password has made the device known for good, not just for this session.
  expect(await lookUp()).toBe(false)
})

it('knows a phone number as person, as institution, or as customer of another site', async () => {
  const device = createDevice(practice.port)
  const lookUp = async (number: string) =>
    (await device.get(`${USER}/new-check-phone/v1`, phone(number))).data
  // One number with two users gives two entries, told apart by their type.
  expect((await lookUp('60000004')).list).toMatchObject([{ userType: 0 }, { userType: 1 }])
  // A user of another site is reported with that site's id, while a number that nobody has gives 0
  // and an empty list.
  expect(await lookUp('60000017')).toMatchObject({ brokerId: 68 })
  expect(await lookUp('69999999')).toEqual({ brokerId: 0, list: [] })
})

it('asks which of several clients logs in, and switches between them', async () => {
  const device = createDevice(practice.port)
  const logIn = (clientId?: string) =>
    device.post(`${USER}/login-phone-pwd/v1`, { ...phone('60000003'), password, clientId })

  // Without a client id, a user with several clients gets a refusal that lists them. The password
  // was right and no second factor is asked, hence needOtpAuth is false.
  const { code, data } = await logIn()
  expect([code, data.needOtpAuth]).toEqual([300125, false])
  expect(data.userClientInfolist).toHaveLength(2)
  // The token of an unfinished login opens nothing.
  expect(await whoIs(device)).toBeNull()

  await logIn('810003')
  expect(await whoIs(device)).toMatchObject({ clientId: '810003' })
  // An entry of the list from the refusal can be sent back as it is, since it carries the client
  // id. The session moves to that client's first fund account.
  await device.post(`${USER}/switchClientId/v1`, data.userClientInfolist[0])
  expect(await whoIs(device)).toMatchObject({ clientId: '800003', fundAccount: '80000301' })
})

// Each row gives the factor, the account, the route that sends a code and its request. The token
// device has no such route, because the first login attempt sends its code.
it.each([
  ['SMS', '800005', `${USER}/send-phone-captcha/v1`, { ...phone('60000005'), type: 108 }],
  [
    'EMAIL',
    '800005',
    `${USER}/send-selectEmail-captcha/v1`,
    { clientId: '800005', email: 'client800005@practice.example', type: 5 },
  ],
  ['TOKEN', '800006', undefined, {}],
])('takes a second factor by %s', async (otpType, account, sendPath, request) => {
  const device = createDevice(practice.port)
  const logIn = (factor = {}) =>
    device.post(`${USER}/login-security-account/v1`, { account, password, ...factor })

  // The first attempt goes without a factor. It has to be refused, and for the token device it
  // also creates the code that is used below.
  const challenge = await logIn()
  expect(challenge).toMatchObject({ code: 300125, data: { needOtpAuth: true } })
  expect(challenge.data.otpTypes).toContain(otpType)
  if (sendPath) expect(await device.post(sendPath, request)).toMatchObject({ code: 0 })
  // The latest code is the right one in all three cases: sent by the request just above, or by the
  // first attempt where there was none.
  await logIn({ otpType, otpCode: practice.lastCode() })
  expect(await whoIs(device)).toMatchObject({ clientId: account })
})

it('demands a new account password where the broker wants one', async () => {
  const device = createDevice(practice.port)
  const logIn = (word: string) =>
    device.post(`${USER}/login-security-account/v1`, { account: '800007', password: encrypted(word) })
  // The old password is accepted, but instead of a session the customer gets the demand to change
  // it.
  expect(await logIn('practice1')).toMatchObject({ code: 600040 })

  const change = { account: '800007', oldPassword: password, password: encrypted('another2') }
  // The change works without a login, as none was possible; the old password in the request is the
  // proof.
  await device.put('/lumo-desk/api/account/update-trade-password-direct/v1', change)
  expect(await logIn('practice1')).toMatchObject({ code: 300111 })
  expect(await logIn('another2')).toMatchObject({ code: 0 })
})

it('sets a first login password, and a new one when it is forgotten', async () => {
  const device = createDevice(practice.port)
  const logIn = (word: string) =>
    device.post(`${USER}/login-phone-pwd/v1`, { ...phone('60000008'), password: encrypted(word) })

  await sendCode(device, '60000008', 106)
  // Kept in a variable, because this one code serves for the login and for setting the password
  // afterwards.
  const phoneCaptcha = practice.lastCode()
  const first = await device.post(`${USER}/captcha/login/v1`, { ...phone('60000008'), captcha: phoneCaptcha })
  // The lowest bit is 0 as long as the user has no login password.
  expect(first.data.extendStatusBit & 1).toBe(0)
  const set = (word: string) =>
    device.post(`${USER}/set-login-password/v1`, { password: encrypted(word), phoneCaptcha })
  // A password without digits is refused, and the refusal must not use up the code, since the next
  // line needs it again.
  expect(await set('onlyletters')).toMatchObject({ code: 300115 })
  await set('first111')
  expect(await logIn('first111')).toMatchObject({ code: 0 })

  await sendCode(device, '60000008', 102)
  const proof = { ...phone('60000008'), type: 102, captcha: practice.lastCode() }
  // Checking the code does not spend it, so the reset below can hand in the same one.
  expect(await device.get(`${USER}/check-captcha-with-phone/v1`, proof)).toMatchObject({ code: 0 })
  const reset = { ...phone('60000008'), phoneCaptcha: proof.captcha, password: encrypted('second22') }
  await device.post(`${USER}/reset-login-password/v1`, reset)
  expect(await logIn('second22')).toMatchObject({ code: 0 })
})

it('mails a new account password to who proves his phone', async () => {
  const device = createDevice(practice.port)
  const sent = await device.post(`${USER}/send-account-reset-phone-captcha/v1`, { account: '800014' })
  // Only the last four digits of the number are shown, as anybody may ask for an account.
  expect(sent.data).toEqual({ areaCode: '852', phoneNumber: '****0014' })

  const reset = { account: '800014', captcha: practice.lastCode(), captchaType: 1 }
  await device.post(`${USER}/account-password-reset/v1`, reset)
  // The new password is the last word of the last message delivered, so it must be read before
  // anything else is sent.
  const mailed = practice.delivered.at(-1)!.split(' ').at(-1)!
  const login = { account: '800014', password: encrypted(mailed) }
  expect(await device.post(`${USER}/login-security-account/v1`, login)).toMatchObject({ code: 0 })
})

it('ends a login by logging out and by age, and keeps it by a new token', async () => {
  const device = createDevice(practice.port)
  const refused = { code: 300101, msg: 'Please log in again' }
  const ask = () => device.get(`${USER}/get-current-user/v1`)

  await device.post(`${USER}/login-phone-pwd/v1`, { ...phone('60000001'), password })
  const { token } = device
  // One character too many is enough to make a token worthless.
  device.token = `${token}x`
  expect(await ask()).toMatchObject(refused)

  device.token = token
  // Only Date is faked, so the timers that network requests depend on keep running.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 6 * 86_400_000 })
  await device.post(`${USER}/refreshToken/v1`)
  // Now 8 days have passed since the login but 2 since the refresh. The new token still works and
  // the old one no longer does, so a token lives for more than 6 and less than 8 days.
  vi.setSystemTime(Date.now() + 2 * 86_400_000)
  expect(await ask()).toMatchObject({ code: 0 })
  const renewed = device.token
  device.token = token
  expect(await ask()).toMatchObject(refused)

  // The renewed token was still good a moment ago, so its refusal now is due to logging out and
  // not to age.
  device.token = renewed
  await device.get(`${USER}/logout/v1`)
  expect(await ask()).toMatchObject(refused)
})
