import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref, type EffectScope } from 'vue'
import { signalList, type SignalEntry } from '../../net/calls/signalList'
import { useSignals } from './useSignals'

vi.mock(import('../../net/calls/signalList'), async (original) => ({
  ...(await original()),
  signalList: vi.fn(),
}))

const aSignal = (number: number, describe = `{"price":${number}}`) =>
  ({ stockCode: 'hk00700', describe, strSeqNum: `${number}.`, unixTime: number }) as SignalEntry

let scope: EffectScope
/** The questions that went out, which the test answers. */
let asked: { after: string; answer(...numbers: number[]): Promise<unknown>; fail(): Promise<unknown> }[]

function open(question = ref(1)) {
  const signals = scope.run(() => useSignals(() => ({ scope: question.value, selfStock: [] }), vi.fn()))!
  return { ...signals, question, details: () => signals.list.value.map(({ detail }) => detail) }
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  scope = effectScope()
  asked = []
  vi.mocked(signalList).mockImplementation(
    ({ strSeqNum }) =>
      new Promise((resolve, reject) =>
        asked.push({
          after: strSeqNum,
          answer: (...numbers) => (
            resolve({ list: numbers.map((number) => aSignal(number)) }),
            flushPromises()
          ),
          fail: () => (reject({ msg: 'down' }), flushPromises()),
        }),
      ),
  )
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

it('shows each signal once, also when the first page has failed', async () => {
  const { details, hasFailed, loadMore } = open()
  await asked[0]!.fail()
  expect(hasFailed.value).toBe(true)

  await vi.advanceTimersByTimeAsync(1_000)
  await asked[1]!.answer(9, 8)
  expect([details(), hasFailed.value]).toEqual([['9', '8'], false])
  void loadMore()
  void loadMore()
  expect(asked.slice(2).map(({ after }) => after)).toEqual(['8.'])
  await vi.advanceTimersByTimeAsync(10_000)
  await asked[3]!.answer(10, 9, 8)
  await asked[2]!.answer(8, 7)
  expect(details()).toEqual(['10', '9', '8', '7'])
})

it('takes nothing that was asked for other stocks', async () => {
  const { details, question } = open()
  question.value = 2
  await flushPromises()
  await asked[1]!.answer(2)
  await asked[0]!.answer(1)
  expect(details()).toEqual(['2'])
  await vi.advanceTimersByTimeAsync(10_000)
  expect(asked).toHaveLength(3)
})

it('hides only the figures that it cannot read', async () => {
  vi.mocked(signalList).mockResolvedValue({ list: [aSignal(2, '{'), aSignal(1)] })
  const { details } = open()
  await flushPromises()
  expect(details()).toEqual(['', '1'])
})
