import { expect, it, vi } from 'vitest'
import { $env } from '../../core/environment/env'
import { tradeApi } from '../../net/trade/tradeApi'
import { $confirm } from '../../ui/dialogs/messageBox'
import { lookupPhoneBroker } from './lookupPhoneBroker'

vi.mock('../../ui/dialogs/messageBox')
vi.mock('../rsaEncrypt', () => ({ rsaEncrypt: async (text: string) => `encrypted ${text}` }))

const ask = vi.spyOn(tradeApi, 'newCheckPhone')
const phone = { areaCode: '852', phoneNumber: '60000004' }
const person = { userType: 0, isNewDevice: false }
const institution = { userType: 1, isNewDevice: true }

it('learns from the broker of the build whose customer a number is', async () => {
  ask.mockResolvedValue({ brokerId: '68', list: [institution] })
  expect(await lookupPhoneBroker(phone)).toEqual({ ...institution, appType: 68 })

  const { appType } = $env
  ask.mockResolvedValue({ brokerId: 0, list: [] })
  expect(await lookupPhoneBroker(phone)).toEqual({ userType: 0, isNewDevice: false, appType })
  expect(await lookupPhoneBroker({ ...phone, unregisteredValue: -1 })).toMatchObject({ userType: -1 })
  expect(ask).toHaveBeenLastCalledWith(
    { areaCode: '852', phoneNumber: 'encrypted 60000004' },
    { headers: { 'X-Type': $env.appType } },
  )
})

it('lets the user say whether he comes as a person or for an institution', async () => {
  ask.mockResolvedValue({ brokerId: 0, list: [person, institution] })
  vi.mocked($confirm).mockResolvedValueOnce({} as never)
  expect(await lookupPhoneBroker(phone)).toMatchObject(person)
  vi.mocked($confirm).mockRejectedValueOnce('cancel')
  expect(await lookupPhoneBroker(phone)).toMatchObject(institution)
})
