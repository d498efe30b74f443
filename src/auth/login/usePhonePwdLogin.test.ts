import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { $settingsStore } from '../../core/settings/settings'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { handleOtp } from './handleOtp'
import { getCachedAccounts } from './savedAccounts'
import { selectClient } from './selectClient'
import { usePhonePwdLogin } from './usePhonePwdLogin'

const handlePostSubmit = vi.hoisted(() => vi.fn())
vi.mock('./usePostSubmit', () => ({ usePostSubmit: () => handlePostSubmit }))
vi.mock('../../ui/dialogs/toast')
vi.mock('../rsaEncrypt', () => ({ rsaEncrypt: async (text: string) => `encrypted ${text}` }))
vi.mock('./handleOtp')
vi.mock('./lookupPhoneBroker', () => ({ lookupPhoneBroker: async () => ({ userType: 1, appType: 68 }) }))
vi.mock('./selectClient')

const ask = vi.spyOn(tradeApi, 'loginPhonePwd')
const result = { token: 'token', nickname: 'Chan' } as never
const client = { clientId: '2', clientName: 'Two' }
const refusal = (data: object) => ({ code: 300125, msg: 'more needed', data })

beforeEach(() => {
  vi.clearAllMocks()
  ask.mockReset()
})

function aForm({ remembers = true } = {}) {
  const form = usePhonePwdLogin({
    areaCode: ref('852'),
    phoneNumber: ref('60000001'),
    isSaveAccount: ref(remembers),
  })
  form.password.value = 'secret'
  return form
}

it('logs in once, with phone and password encrypted, and remembers the account until that is no longer wanted', async () => {
  ask.mockResolvedValue(result)
  const { handleSubmit, state, password } = aForm()
  const presses = [handleSubmit(), handleSubmit()]
  password.value += "'" // a key too many
  await Promise.all(presses)
  expect(ask).toHaveBeenCalledExactlyOnceWith(
    { areaCode: '852', phoneNumber: 'encrypted 60000001', password: 'encrypted secret', userType: 1 },
    expect.objectContaining({
      headers: { 'X-Type': 68 },
      signal: expect.objectContaining({ aborted: false }),
    }),
  )
  expect(handlePostSubmit).toHaveBeenCalledWith(result, expect.objectContaining({ appType: 68 }))
  expect(state.isPendingSubmit).toBe(false)
  expect($settingsStore.get('phoneNumber')).toBe('60000001')
  expect(getCachedAccounts()).toMatchObject([{ phone: '60000001', pwd: 'secret', nickname: 'Chan' }])
  expect(aForm().password.value).toBe('secret')

  const form = aForm({ remembers: false })
  form.handleSelectLocalAccount(getCachedAccounts()[0]!)
  await form.handleSubmit()
  expect(getCachedAccounts(), 'of whoever has chosen himself from the list').toHaveLength(1)
  await aForm({ remembers: false }).handleSubmit()
  expect(getCachedAccounts()).toEqual([])
})

it('answers a second factor for the phone that the server names', async () => {
  const challenge = {
    needOtpAuth: true,
    otpTypes: ['SMS'],
    areaCode: '86',
    phoneNumber: '13800000001',
    userType: 0,
  }
  ask.mockRejectedValueOnce(refusal(challenge)).mockResolvedValue(result)
  vi.mocked(handleOtp).mockImplementation(async (_, _run, logIn) => ({
    client,
    result: await logIn({ otpType: 'SMS', otpCode: '123456', clientId: '2' }),
  }))
  await aForm().handleSubmit()
  expect(ask.mock.calls[1]![0]).toMatchObject({
    areaCode: '86',
    phoneNumber: 'encrypted 13800000001',
    userType: 0,
    password: 'encrypted secret',
    otpCode: '123456',
    clientId: '2',
  })
  expect(handlePostSubmit).toHaveBeenCalledWith(result, expect.anything(), { client })
})

it('lets the user choose a client where that is all that is missing', async () => {
  ask
    .mockRejectedValueOnce(refusal({ needOtpAuth: false, userClientInfolist: [client] }))
    .mockResolvedValue(result)
  vi.mocked(selectClient).mockResolvedValue(client)
  await aForm().handleSubmit()
  expect(ask.mock.calls[1]![0]).toMatchObject({ clientId: '2' })
  expect(handlePostSubmit).toHaveBeenCalledWith(result, expect.anything(), { clientSelected: true })
})

it.each([
  {
    failure: refusal({ needOtpAuth: false, userClientInfolist: [] }),
    toast: 'more needed',
    line: 'more needed',
  },
  { failure: { code: 1, msg: 'wrong' }, toast: 'wrong', line: 'wrong' },
  { failure: { statusCode: 502, msg: '' }, toast: '連接失敗，請稍後重試', line: '' },
  { failure: { msg: '' }, toast: '網絡開小差了，請稍後重試', line: '' },
  { failure: 'close', line: '' },
])('tells of $failure: $toast', async ({ failure, toast, line }) => {
  ask.mockRejectedValue(failure)
  const { handleSubmit, state } = aForm()
  state.errorMsg = 'before'
  await handleSubmit()
  expect(vi.mocked($message).mock.calls).toEqual(toast ? [[toast]] : [])
  expect(state).toMatchObject({ errorMsg: line, isPendingSubmit: false })
})
