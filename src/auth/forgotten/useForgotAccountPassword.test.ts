import { effectScope, nextTick, reactive, type EffectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { tradeApi } from '../../net/trade/tradeApi'
import { promptPicCaptcha } from '../promptPicCaptcha'
import { useForgotAccountPassword } from './useForgotAccountPassword'

vi.mock('../promptPicCaptcha', () => ({ promptPicCaptcha: vi.fn() }))

const send = vi.spyOn(tradeApi, 'sendAccountResetPhoneCaptchaV2')
const settle = () => vi.advanceTimersByTimeAsync(0)

let scope: EffectScope
function forgotten(accountNumber = '800001') {
  const user = reactive({
    ...{ loginMethod: 2, accountNumber },
    ...{ areaCode: '', phoneNumber: '', userType: 0 },
  })
  return { user, ...scope.run(() => useForgotAccountPassword(user))! }
}

beforeEach(() => {
  vi.useFakeTimers()
  scope = effectScope()
  vi.mocked(promptPicCaptcha).mockReset().mockResolvedValue(['id', 'ABCD'])
  send.mockReset().mockResolvedValue({ areaCode: '852', phoneNumber: '****0001' })
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

it('sends one code a minute to an account, however often its dialog is opened', async () => {
  const { user, check, info, open } = forgotten()
  void open()
  await settle()
  expect(send).toHaveBeenCalledWith({ account: '800001', captchaId: 'id', graphCaptcha: 'ABCD' })
  expect(info.value).toContain('+852 ****0001')

  const openAgain = async () => {
    check.captcha.value = '12'
    check.visible.value = false
    await nextTick()
    void open()
    expect(check.captcha.value).toBe('')
    await settle()
  }
  await check.sendCaptcha()
  await openAgain()
  expect(send).toHaveBeenCalledOnce()
  expect(info.value).toContain('+852 ****0001')

  await vi.advanceTimersByTimeAsync(60_000)
  await openAgain()
  expect(send).toHaveBeenCalledTimes(2)
  user.accountNumber = '800002'
  await openAgain()
  expect(send).toHaveBeenCalledTimes(3)
  user.accountNumber = '800001'
  await openAgain()
  expect(send).toHaveBeenCalledTimes(3)
})

it('sends nothing to who does not read the picture', async () => {
  const { check, open } = forgotten()
  vi.mocked(promptPicCaptcha).mockResolvedValueOnce(['id', '']).mockRejectedValueOnce('cancel')
  for (const _ of ['empty', 'declined']) {
    void open()
    await settle()
  }
  expect(send).not.toHaveBeenCalled()
  expect(check.captchaTiming.value).toBe(0)
  expect(document.querySelector('.el-message')).toBeNull()
})

it('sends no second code while the first is on its way, and says nothing of a failure to who has closed the dialog', async () => {
  const { check, info, open } = forgotten()
  const close = async () => {
    check.visible.value = false
    await nextTick()
  }
  let answer = (_: { areaCode: string; phoneNumber: string }) => {}
  send.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  for (const _ of ['first', 'second']) {
    void open()
    await settle()
    await close()
  }
  answer({ areaCode: '852', phoneNumber: '****0001' })
  await settle()
  void open()
  await settle()
  expect(send).toHaveBeenCalledOnce()
  expect([check.captchaTiming.value, info.value]).toEqual([60, expect.stringContaining('+852 ****0001')])

  await vi.advanceTimersByTimeAsync(60_000)
  let fail = (_: object) => {}
  send.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  void check.sendCaptcha()
  await settle()
  await close()
  fail({ msg: 'Out of order' })
  await settle()
  expect(document.querySelector('.el-message')).toBeNull()
  expect(check.isSendingCaptcha.value).toBe(false)
})

it('submits a code once, however often Enter is pressed, and begins anew beside one that hangs', async () => {
  const reset = vi.spyOn(tradeApi, 'accountPasswordReset').mockReturnValue(new Promise(() => {}))
  const { check, open } = forgotten()
  check.captcha.value = '123456'
  void check.submitCaptcha()
  void check.submitCaptcha()
  expect(reset).toHaveBeenCalledExactlyOnceWith({ account: '800001', captcha: '123456' })

  void open()
  await settle()
  expect(check.isSubmitting.value).toBe(false)
  expect(send).toHaveBeenCalledOnce()
})
