import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { tradeApi } from '../../net/trade/tradeApi'
import { promptPicCaptcha } from '../promptPicCaptcha'
import { lookupPhoneBroker, type PhoneUser } from './lookupPhoneBroker'
import { useLoginCaptcha } from './useLoginCaptcha'

vi.mock('../promptPicCaptcha')
vi.mock('../rsaEncrypt', () => ({ rsaEncrypt: async (text: string) => text }))
vi.mock('./lookupPhoneBroker')

const send = vi.spyOn(tradeApi, 'sendPhoneCaptchaV2')
let scope = effectScope()

beforeEach(() => {
  vi.useFakeTimers()
  scope = effectScope()
  send.mockReset().mockResolvedValue(null)
  vi.mocked(promptPicCaptcha).mockResolvedValue(['id', 'ABCD'])
  vi.mocked(lookupPhoneBroker).mockReset().mockResolvedValue({ userType: 1, isNewDevice: true, appType: 68 })
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

function aForm() {
  const phone = { areaCode: ref('852'), phoneNumber: ref('60000001') }
  return { ...phone, ...scope.run(() => useLoginCaptcha(phone))! }
}

it('sends a code to the phone of the type of user behind it, and the next one a minute later', async () => {
  const { sendCaptcha, captchaTiming } = aForm()
  await Promise.all([sendCaptcha(), sendCaptcha()])
  await sendCaptcha()
  expect(send).toHaveBeenCalledOnce()
  expect(send.mock.calls[0]![0]).toMatchObject({
    phoneNumber: '60000001',
    graphCaptcha: 'ABCD',
    type: 106,
    userType: 1,
  })
  expect(send.mock.calls[0]![1]).toEqual({ headers: { 'X-Type': 68 } })
  vi.advanceTimersByTime(59_000)
  expect(captchaTiming.value).toBe(1)
  vi.advanceTimersByTime(1000)
  await sendCaptcha()
  expect(send).toHaveBeenCalledTimes(2)
})

it('sends nothing for a picture that nobody read', async () => {
  vi.mocked(promptPicCaptcha).mockResolvedValue(['id', ''])
  const { sendCaptcha, captchaTiming } = aForm()
  await sendCaptcha()
  expect(send).not.toHaveBeenCalled()
  expect(captchaTiming.value).toBe(0)
})

it('forgets the code and its user with the number, but not for a corrected slip', async () => {
  const { phoneNumber, captcha, captchaTiming, sendCaptcha, findUser } = aForm()
  await sendCaptcha()
  captcha.value = '123456'
  await nextTick()
  const type = async (number: string) => {
    phoneNumber.value = number
    await nextTick()
  }

  await type('600000012')
  await type('60000001')
  vi.advanceTimersByTime(800)
  expect(captcha.value).toBe('123456')
  await findUser()
  expect(lookupPhoneBroker).toHaveBeenCalledOnce()

  await type('60000002')
  vi.advanceTimersByTime(800)
  expect(captcha.value).toBe('')
  expect(captchaTiming.value).toBe(0)
  await findUser()
  expect(vi.mocked(lookupPhoneBroker).mock.lastCall![0]).toEqual({
    areaCode: '852',
    phoneNumber: '60000002',
  })

  await type('60000003')
  captcha.value = '1'
  await nextTick()
  vi.advanceTimersByTime(800)
  expect(captcha.value).toBe('1')
})

it('locks nothing for a code that went to the number before', async () => {
  const { areaCode, captchaTiming, sendCaptcha } = aForm()
  send.mockImplementation(async () => {
    areaCode.value = '86'
    return null
  })
  await sendCaptcha()
  expect(captchaTiming.value).toBe(0)
})

it('asks for the corrected number alone when the look-up of the first was slow', async () => {
  let answer = (_: PhoneUser) => {}
  vi.mocked(lookupPhoneBroker).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  vi.mocked(promptPicCaptcha).mockClear()
  const { phoneNumber, sendCaptcha } = aForm()
  const first = sendCaptcha()
  phoneNumber.value = '60000002'
  await nextTick()
  vi.advanceTimersByTime(800)
  await sendCaptcha()
  answer({ userType: 0, appType: 68 })
  await first
  expect(promptPicCaptcha).toHaveBeenCalledOnce()
  expect(send).toHaveBeenCalledOnce()
  expect(send.mock.lastCall![0]).toMatchObject({ phoneNumber: '60000002' })
})
