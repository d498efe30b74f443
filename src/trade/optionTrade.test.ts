import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { $bus } from '../core/bus'
import { useOptionalStore } from '../core/store/optional'
import { tradeApi } from '../net/tradeApi'
import { openOptionTrade, optionTradeChoice } from './optionTrade'

it('opens the ticket for the last wish alone, and for none after the user has gone to another option', async () => {
  setActivePinia(createPinia())
  const answers: (() => void)[] = []
  vi.spyOn(tradeApi, 'zvNeedTradePwd').mockImplementation(
    () => new Promise((resolve) => answers.push(() => resolve({} as never))),
  )
  const opened = vi.fn()
  $bus.$on('option-trade', opened)

  const sale = { stockId: 'usoptionA270101C1000', tradeSide: 'sell' } as const
  void openOptionTrade({ ...sale, tradeSide: 'buy' })
  void openOptionTrade(sale)
  expect(optionTradeChoice(sale.stockId)).toBe('searched')
  answers[1]!()
  answers[0]!()
  await flushPromises()
  expect(opened.mock.calls).toEqual([[sale]])
  expect(optionTradeChoice(sale.stockId)).toBeUndefined()

  void openOptionTrade(sale)
  useOptionalStore().UPDATE_OPTIONAL_STOCKID('usoptionA270101C2000')
  answers[2]!()
  await flushPromises()
  expect(opened).toHaveBeenCalledOnce()

  vi.mocked(tradeApi.zvNeedTradePwd).mockRejectedValue({ msg: '' })
  await openOptionTrade(sale)
  expect(optionTradeChoice(sale.stockId)).toBe('missing')
  expect(optionTradeChoice('usoptionA270101C2000')).toBeUndefined()
  useOptionalStore().UPDATE_OPTIONAL_STOCKID('usoptionA270101C2000')
  await flushPromises()
  useOptionalStore().UPDATE_OPTIONAL_STOCKID(sale.stockId)
  expect(optionTradeChoice(sale.stockId)).toBeUndefined()
})
