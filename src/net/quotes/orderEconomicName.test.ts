import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useOptionalStore } from '../../core/session/optional'
import { queryBrokerReleaseList } from '../calls/brokerReleaseList'
import { useOrderEconomicName } from './orderEconomicName'

vi.mock('../calls/brokerReleaseList', () => ({ queryBrokerReleaseList: vi.fn() }))

it('loads the brokers once, soon after a failure, and finds each by all of its codes', async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  const store = useOptionalStore()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const harbour = { broker_code: '1234,1235', participant_id_settle: 'B1' }
  const [bank, trust] = [
    { broker_code: '', participant_id_settle: 'C1' },
    { broker_code: null, participant_id_settle: 'C2' },
  ]
  const ask = vi.mocked(queryBrokerReleaseList as (params: object) => Promise<unknown>)
  ask.mockRejectedValueOnce({ msg: 'busy' }).mockResolvedValueOnce(null)
  ask.mockResolvedValueOnce({ broker_list: [] })
  ask.mockResolvedValueOnce({ broker_list: [harbour, bank, trust] })

  const open = async () => {
    effectScope().run(useOrderEconomicName)
    await flushPromises()
  }
  await open()
  expect(ask).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(1000)
  expect(ask).toHaveBeenCalledTimes(2)
  for (const loaded of [undefined, { 1234: harbour, 1235: harbour }]) {
    await open()
    expect(store.orderEconomicName).toEqual(loaded)
  }
  expect(['B1', 'C1', 'C2'].map((code) => store.brokerByParticipant.get(code))).toEqual([
    harbour,
    bank,
    trust,
  ])
  await open()
  expect(ask).toHaveBeenCalledTimes(4)
})
