import { effectScope, nextTick } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { tradeApi } from '../../net/trade/tradeApi'
import * as toast from '../../ui/dialogs/toast'
import { $tradePassword } from './tradePassword'
import { useNewPassword } from './useNewPassword'

vi.mock(import('../../core/environment/env'), async (original) => {
  const module = await original()
  return { ...module, $env: { ...module.$env } }
})
vi.mock('../rsaEncrypt', () => ({ rsaEncrypt: async (text: string) => `secret ${text}` }))

const getTradeStatus = vi.spyOn(tradeApi, 'getTradeStatus')
const unlock = vi.spyOn(tradeApi, 'appTradeLogin2fa')
const hostSettings = vi.spyOn(tradeApi, 'zvNeedTradePwd')
const tradesFreely = (secreFree: boolean) =>
  hostSettings.mockResolvedValue({ secreFree, amendment: true, orders: true, costPrice: '0' })
const { isQuelvar, edition } = $env

beforeEach(() => {
  getTradeStatus.mockReset().mockResolvedValue({ status: 0 })
  unlock.mockReset().mockResolvedValue(null)
  $bus.fucCfgData.function = { setting_2FA: true, setting_password_id_verification: true }
  $bus.tradePassword = true
})
afterEach(async () => {
  if (dialog()) await close()
  document.body.innerHTML = ''
  Object.assign($env, { isQuelvar, edition })
})

/** The newest: one before may still be fading. */
const dialog = () => [...document.querySelectorAll('.trade-password')].at(-1)
const title = () => dialog()?.querySelector('h2')?.textContent
const cells = () => [...dialog()!.querySelectorAll<HTMLInputElement>('.cells input')]
const settle = () => new Promise((resolve) => setTimeout(resolve))

async function type(text: string) {
  for (const character of text) {
    const open = cells().find((cell) => !cell.readOnly)!
    open.value = character
    open.dispatchEvent(new Event('input'))
    await nextTick()
  }
  await settle()
}

async function press(text: string) {
  const button = [...dialog()!.querySelectorAll('button')].find((one) => one.textContent?.includes(text))!
  button.click()
  await settle()
}

async function close() {
  dialog()!.querySelector<HTMLElement>('.icon-guanbi')!.click()
  await settle()
}

async function ask(...args: Parameters<typeof $tradePassword>) {
  const outcome = vi.fn()
  $tradePassword(...args).then(() => outcome('done'), outcome)
  await settle()
  return outcome
}

describe('trade password', () => {
  it.each([
    { who: 'an unlocked user', status: 1, asks: 1 },
    { who: 'a user who trades without', env: { isQuelvar: true }, free: true, args: [true, true] },
    { who: 'the edition that has none', env: { edition: { hasNoTradePassword: true } }, args: [false, true] },
  ])('is not asked of $who', async ({ status = 0, asks = 0, env, free, args = [] }) => {
    getTradeStatus.mockResolvedValue({ status })
    Object.assign($env, env)
    tradesFreely(!!free)
    await $tradePassword(...args)
    expect(getTradeStatus).toHaveBeenCalledTimes(asks)
    expect(dialog()).toBeUndefined()
  })

  it.each([
    { who: 'who wants to change it', args: [true] },
    { who: 'whose order was refused without', args: [false, true] },
    { who: 'in a hosted page', env: { isQuelvar: true }, args: [] },
    {
      who: 'who changes it in the edition that trades without',
      env: { edition: { hasNoTradePassword: true } },
      args: [true],
    },
  ])('is asked of a user $who, whatever the server says', async ({ env, args }) => {
    Object.assign($env, env)
    tradesFreely(false)
    await ask(...args)
    expect(dialog()).toBeDefined()
    expect(getTradeStatus).not.toHaveBeenCalled()
  })

  it('fails with the failure when the server cannot be asked, and leaves the screen free', async () => {
    getTradeStatus.mockRejectedValue({ msg: 'out of order' })
    await expect($tradePassword()).rejects.toEqual({ msg: 'out of order' })
    await vi.waitFor(() => expect(document.querySelector('.el-loading-mask')).toBeNull())
  })

  it('unlocks trading for all who wait for it', async () => {
    const first = await ask()
    const second = await ask()
    unlock.mockRejectedValueOnce({ code: 301001, msg: 'wrong' })
    await type('11x1111')
    expect(dialog()!.textContent).toContain('wrong')
    expect(
      cells()
        .map(({ value }) => value)
        .join(''),
    ).toBe('')
    expect(first).not.toHaveBeenCalled()

    await type('123456')
    expect(unlock).toHaveBeenLastCalledWith({ appTraderPwd: 'secret 123456' })
    expect([first, second].map((outcome) => outcome.mock.calls)).toEqual([[['done']], [['done']]])
  })

  it('shows no entry once it is locked', async () => {
    await ask()
    unlock.mockRejectedValue({ code: 301002, msg: 'locked' })
    await type('111111')
    expect(cells()).toEqual([])
    expect(dialog()!.textContent).toContain('locked')
  })

  it('is not unlocked by an answer to a question that was given up', async () => {
    const told = vi.spyOn(toast, '$message')
    const first = await ask()
    let answer = (_: unknown) => {}
    unlock.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
    await type('123456')
    await close()
    expect(first).toHaveBeenCalledExactlyOnceWith(undefined)

    const second = await ask()
    answer(null)
    await settle()
    expect(second).not.toHaveBeenCalled()
    expect(told).not.toHaveBeenCalled()
  })

  it('is changed by who knows the old one and types the new one twice', async () => {
    const update = vi.spyOn(tradeApi, 'appModifyTradePwd2fa').mockResolvedValue(null)
    const outcome = await ask(true)
    await type('123456')
    await type('222222')
    const secondEntry = title()
    await type('222223')
    expect(update).not.toHaveBeenCalled()
    expect(title()).toBe(secondEntry)

    await close() // back to the first entry
    expect(title()).not.toBe(secondEntry)
    await type('333333')
    await type('333333')
    expect(update).toHaveBeenCalledWith({ traderPwd: 'secret 123456', newTraderPwd: 'secret 333333' })
    expect(outcome).toHaveBeenCalledExactlyOnceWith('done')
  })

  it('has no blank at its ends: the login by account would cut it off', async () => {
    const entry = effectScope().run(() => useNewPassword('update', 'old', () => {}))!
    const enter = async (password: string) => {
      entry.password1.value = password
      await entry.onFinish()
      return [entry.isFirstEntry.value, entry.errorMsg.value]
    }
    expect(await enter('secret ')).toEqual([true, '密碼不能以空格開頭或結尾'])
    expect((await enter('se cret'))[0]).toBe(false)
  })

  it('is reset with the identity document and one code a minute', async () => {
    const identify = vi.spyOn(tradeApi, 'verifyIdentifyId').mockResolvedValue(null)
    const send = vi.spyOn(tradeApi, 'tokenSendPhoneCaptcha').mockResolvedValue(null)
    vi.spyOn(tradeApi, 'checkPhoneCaptcha').mockResolvedValue(null)
    const reset = vi.spyOn(tradeApi, 'appForgetTradePwd2fa').mockResolvedValue(null)

    for (const isGivenUp of [true, false]) {
      const outcome = await ask()
      await press('忘記密碼')
      const field = dialog()!.querySelector('input')!
      field.value = 'A1234563'
      field.dispatchEvent(new Event('input'))
      await settle()
      await press('下一步')
      expect(identify).toHaveBeenLastCalledWith({ identifyId: 'A1234563' })
      expect(send).toHaveBeenCalledOnce()
      if (isGivenUp) {
        await close()
        continue
      }
      const clipboardData = { getData: () => '424 242' }
      cells()[0]!.dispatchEvent(Object.assign(new Event('paste'), { clipboardData }))
      await settle()
      await type('333333')
      await type('333333')
      expect(reset).toHaveBeenCalledWith({ newTraderPwd: 'secret 333333', phoneCaptcha: '424242' })
      expect(outcome).toHaveBeenCalledExactlyOnceWith('done')
    }
  })

  it('is set by a user who has none, even if he came to change it', async () => {
    const set = vi.spyOn(tradeApi, 'appSetTradePwd2fa').mockResolvedValue(null)
    $bus.tradePassword = false
    $bus.fucCfgData.function.setting_password_id_verification = false
    const outcome = await ask(true)
    await press('確認')
    await type('333333')
    await type('333333')
    expect(set).toHaveBeenCalledWith({ appTraderPwd: 'secret 333333' })
    expect(outcome).toHaveBeenCalledExactlyOnceWith('done')
    expect($bus.tradePassword).toBe(true)
  })
})
