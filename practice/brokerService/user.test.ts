/*
 * Checks which device of a user gets real-time quotes when several are logged in. Devices differ
 * by name, and a test reads the product in force next to the best one that the user could have.
 * The first test follows the quotes from one device to another and back, the second shows a
 * product that is not moved at all.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { createDevice, encrypted, startPractice } from '../testClient'

const USER = '/lumo-desk/api/user'

let practice: Awaited<ReturnType<typeof startPractice>>
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

async function logIn(account: string, name = 'device-1') {
  const device = createDevice(practice.port, { name })
  await device.post(`${USER}/login-security-account/v1`, { account, password: encrypted('practice1') })
  return {
    ...device,
    // With activateToken the device claims the real-time quotes. Without it, the record is read
    // and the quotes stay where they are.
    user: async (activateToken = false) =>
      (await device.get(`${USER}/get-current-user/v1`, { activateToken })).data,
    /** Products of Hong Kong: in force here, and the best one. */
    async quotes() {
      const { data } = await device.post(`${USER}/get-user-quotation-info-new/v3`, { device: 1 })
      return [data.quotationInfos.hk.productCode, data.highestQuotationInfos.hk.productCode]
    },
  }
}

it('gives real-time quotes to one device of a user at a time', async () => {
  const notices: unknown[] = []
  // Notices are gathered from the start, as the one of interest is sent while the second device
  // claims the quotes.
  practice.broker.onNotice((notice) => notices.push(notice))
  const first = await logIn('800001', 'first')
  const second = await logIn('800001', 'second')
  await first.user(true)
  await second.user()
  // The second device has asked for its user but claimed nothing, so it gets product 2, although 4
  // remains the best for this user.
  expect([await first.quotes(), await second.quotes()]).toEqual([
    [4, 4],
    [2, 4],
  ])

  // A claim takes the quotes away from the device that had them.
  await second.user(true)
  expect([await first.quotes(), await second.quotes()]).toEqual([
    [2, 4],
    [4, 4],
  ])
  // The notice names the device that lost the quotes, not the one that took them.
  expect(notices.at(-1)).toMatchObject({ msgType: 15, content: '{"sessionId":"first"}' })

  await second.get(`${USER}/logout/v1`)
  // When the second device logs out, the first has its quotes back without claiming them again.
  expect(await first.quotes()).toEqual([4, 4])
})

it('leaves quotes that are not real-time on every device', async () => {
  const first = await logIn('800015', 'first')
  const second = await logIn('800015', 'second')
  await first.user(true)
  await second.user(true)
  // Both devices have claimed, yet both keep product 16, so the later claim took nothing from the
  // earlier device.
  expect([await first.quotes(), await second.quotes()]).toEqual([
    [16, 16],
    [16, 16],
  ])
})
