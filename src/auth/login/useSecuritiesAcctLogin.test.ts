import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { $env } from '../../core/environment/env'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { changeAccountPassword } from './changeAccountPassword'
import { handleOtp } from './handleOtp'
import { getCachedAccounts, saveLoginAccount } from './savedAccounts'
import { useSecuritiesAcctLogin } from './useSecuritiesAcctLogin'

vi.mock('./usePostSubmit', () => ({ usePostSubmit: () => vi.fn() }))
vi.mock('../../ui/dialogs/toast')
vi.mock('../rsaEncrypt', () => ({ rsaEncrypt: async (text: string) => `encrypted ${text}` }))
vi.mock('./changeAccountPassword')
vi.mock('./handleOtp')

const ask = vi.spyOn(tradeApi, 'loginSecurityAccount')

function aForm() {
  const form = useSecuritiesAcctLogin(ref(false))
  Object.assign(form.formModel, { accountNumber: '800001', password: 'secret' })
  return form
}

it('authorises the second factor, at the broker of the build', async () => {
  ask.mockRejectedValueOnce({ code: 300125, data: { otpTypes: ['SMS'], token: 'half', userType: 0 } })
  vi.mocked(handleOtp).mockRejectedValueOnce('close')
  await aForm().handleSubmit()
  const [, run] = vi.mocked(handleOtp).mock.lastCall!
  expect(run.request.headers).toEqual({ 'X-Type': $env.appType, Authorization: 'half' })
  expect($message).not.toHaveBeenCalled()
})

it('has a password changed that the broker demands to be changed, also after a second factor', async () => {
  const demand = { code: 600040, msg: 'change it' }
  ask.mockRejectedValueOnce(demand)
  vi.mocked(changeAccountPassword).mockResolvedValueOnce(true)
  const form = aForm()
  await form.handleSubmit()
  expect(form.formModel).toEqual({ accountNumber: '800001', password: '' })
  ask.mockRejectedValueOnce({ code: 300125, data: { otpTypes: ['SMS'] } })
  vi.mocked(handleOtp).mockRejectedValueOnce(demand)
  await aForm().handleSubmit()
  expect(vi.mocked(changeAccountPassword).mock.calls).toEqual([
    ['800001', 'secret'],
    ['800001', 'secret'],
  ])
  expect($message).not.toHaveBeenCalled()
})

it('goes on after a key too many', async () => {
  ask.mockResolvedValueOnce({ token: 'token', nickname: 'Chan' } as never)
  const form = aForm()
  const login = form.handleSubmit()
  form.formModel.password += "'"
  await login
  expect(ask.mock.lastCall![1]!.signal!.aborted).toBe(false)
})

it('forgets the account of a user who no longer wants it remembered, and no other', async () => {
  for (const accountNumber of ['800001', '800002'])
    saveLoginAccount({ by: 'accountNumber', accountNumber, pwd: 'secret' })
  ask.mockResolvedValueOnce({ token: 'token', nickname: 'Chan' } as never)
  await aForm().handleSubmit()
  const others = getCachedAccounts(false)
  expect(others).toMatchObject([{ accountNumber: '800002' }])

  ask.mockResolvedValueOnce({ token: 'token', nickname: 'Lee' } as never)
  const form = aForm()
  form.handleSelectLocalAccount(others[0]!)
  await form.handleSubmit()
  expect(getCachedAccounts(false)).toMatchObject(others)
})
