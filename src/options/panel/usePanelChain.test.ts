import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref, type EffectScope } from 'vue'
import { $bus } from '../../core/session/bus'
import { scaled } from '../../core/price'
import { quoteApi } from '../../net/calls/quoteApi'
import { ChainSide } from '../chain/chainRows'
import { fakeChains, fakeToday } from '../chain/fakeChains'
import { usePanelChain } from './usePanelChain'

vi.mock('../../net/push/windowPush', async () => ({
  windowPush: (await import('../../net/push/fakePush')).fakePush,
}))

let asked: ReturnType<typeof fakeChains>
let scope: EffectScope

beforeEach(() => {
  asked = fakeChains()
  scope = effectScope()
  $bus.usoQuoteLevel = 1
})
afterEach(() => {
  scope.stop()
  vi.restoreAllMocks()
})

async function open(id: string) {
  const stockId = ref(id)
  const panel = scope.run(() => usePanelChain(() => stockId.value))!
  await flushPromises()
  /** The contracts on screen, and those whose quotes are held. */
  const shown = () => [panel.rows.value.map(({ call }) => call), [...panel.quotes.keys()]]
  const show = (id: string) => ((stockId.value = id), flushPromises())
  return { ...panel, shown, show }
}
const NOTHING = [[], []]
const only = (code: string) => [[code], [code]]

it('never shows the strikes of another stock, expiry or side, whatever comes late or fails', async () => {
  const { shown, show, expiry, callPutType, failed } = await open('usA')
  await asked[0]!.answer()
  expect(shown()).toEqual(only('A-1-6'))

  expiry.value = '1_2'
  expect(shown()).toEqual(NOTHING)
  await flushPromises()
  expiry.value = '1_3'
  await flushPromises()
  await asked[2]!.answer()
  await asked[1]!.answer()
  expect(shown()).toEqual(only('A-3-6'))

  callPutType.value = ChainSide.put
  await flushPromises()
  await asked[3]!.fail()
  expect(shown()).toEqual(NOTHING)
  void failed.value!.reload()
  await flushPromises()

  // The expiry and the side stay the chosen ones.
  await show('usB')
  await asked[4]!.answer()
  expect(shown()).toEqual(NOTHING)
  expect(asked[5]).toMatchObject({ code: 'B', day: 3, callPutType: ChainSide.put })
  await asked[5]!.answer()
  expect(shown()).toEqual(only('B-3-6'))

  vi.mocked(quoteApi.optionDate).mockRejectedValueOnce({ msg: '' })
  await show('usC')
  expect(shown()).toEqual(NOTHING)
  expect(failed.value).toBeDefined()
})

it('keeps the chain while it loads anew for a contract that was chosen from it', async () => {
  const { shown, show } = await open('usA')
  await asked[0]!.answer()
  await show('usoptionA-1-6')
  expect(asked).toHaveLength(2)
  expect(shown()).toEqual(only('A-1-6'))
  await asked[1]!.fail()
  expect(shown()).toEqual(only('A-1-6'))
})

it('begins beside an option with its own expiry and strike, and goes on to where the user wants', async () => {
  fakeToday(15, [20270101, 20270115, 20270122])
  const { show, expiry, underlying } = await open('usA')
  expiry.value = '1_20270122'
  await asked.at(-1)!.answer()

  // The fake chain has a strike of 15 wherever it is asked for.
  await show('usoptionA270115C15000')
  expect([underlying.value?.symbol, expiry.value]).toEqual(['A', '1_20270115'])
  await asked.at(-1)!.answer()
  const count = asked.length
  await show('usoptionA270115P15000')
  expect(asked).toHaveLength(count)
  await show('usoptionA270115C90000')
  await asked.at(-1)!.answer()
  expect(asked.at(-1)).toMatchObject({ day: 20270115, price: 90 })

  expiry.value = '1_20270101'
  expect(expiry.value).toBe('1_20270101')
  await show('usA')
  expect(expiry.value).toBe('1_20270101')
})

it('finds the stock that an option is on, whose code may begin with other letters', async () => {
  const ask = vi.mocked(quoteApi.quoteDetail).mockResolvedValue({
    list: [
      {
        ...{ market: 'usoption', symbol: '', latestPrice: scaled(1500), priceBase: 2 },
        underlingSec: { market: 'us', symbol: '.SPX' },
      },
    ],
  })
  const { show, underlying } = await open('usoptionSPXW270115C5000000')
  expect(underlying.value).toEqual({ market: 'us', symbol: '.SPX' })
  await asked[0]!.answer()
  await show('usoptionSPXW270115P5000000')
  expect(ask.mock.calls.filter(([{ props }]) => props?.includes('underlingSec'))).toHaveLength(1)
})

it('asks nothing without the right to quotes, and all once it is there', async () => {
  $bus.usoQuoteLevel = 0
  await open('usoptionA270115C15000')
  expect(quoteApi.quoteDetail).not.toHaveBeenCalled()
  $bus.usoQuoteLevel = 1
  await flushPromises()
  expect(asked).toMatchObject([{ code: 'A' }])
})
