/*
 * Follows the trade marks of one stock while the bars are replaced, extended and finally left for
 * another account. The order query is mocked, and its replies stay the same whatever the period.
 */
import { expect, it, vi } from 'vitest'
import { effectScope, nextTick, shallowRef, triggerRef } from 'vue'
import { $bus } from '../../core/session/bus'
import { BusinessKLineType, KLineType } from '../../net/records/klineTypes'
import { orderApi } from '../../net/trade/orderApi'
import { ChartBars } from '../model/chartBars'
import { useTradeMarks } from './useTradeMarks'

vi.mock('../../net/trade/orderApi', () => ({ orderApi: { queryOrderKline: vi.fn() } }))

it('shows the trades again when the chart returns from a period that has none, and asks for those of older bars', async () => {
  $bus.openedAccount = true
  const fill = { tradeTime: '2026-01-05 10:00:00', price: 100, volume: 100 }
  const trades = { type: 0, content: { bought: [fill], sold: [] } }
  const nothing = { type: 0, content: { bought: [], sold: [] } }
  vi.mocked(orderApi.queryOrderKline).mockResolvedValue({
    list: [
      { latestTime: '20260102000000000', list: [nothing] },
      { latestTime: '20260105000000000', list: [trades] },
    ],
  } as never)
  const barsOf = (type: KLineType) => {
    // A new object each time, because a shallowRef notices only a change of its value.
    const bars = new ChartBars(type)
    bars.take({ list: [{ latestTime: 20260105000000000, close: 100 }] })
    return bars
  }
  const bars = shallowRef(barsOf(KLineType.KT_DAY))
  const props = { stock: 'hk00001', businessKlines: [BusinessKLineType.BKLT_TRANSACTION_POINT] }
  // The scope gives the composable an owner for its effects outside a component.
  const marks = effectScope().run(() => useTradeMarks(props, bars))!

  // The mock would answer for weeks too, so the zero comes from the composable itself.
  for (const [type, count] of [
    [KLineType.KT_DAY, 1],
    [KLineType.KT_WEEK, 0],
    [KLineType.KT_DAY, 1],
  ]) {
    bars.value = barsOf(type!)
    await nextTick()
    await vi.waitFor(() => expect(marks.value).toHaveLength(count!))
  }

  bars.value.takeOlder({ list: [{ latestTime: 20240105000000000, close: 100 }] })
  // Older bars are added to the same object, so the ref has to be triggered by hand.
  triggerRef(bars)
  await nextTick()
  expect(marks.value).toHaveLength(1)
  expect(vi.mocked(orderApi.queryOrderKline)).toHaveBeenLastCalledWith(
    expect.objectContaining({ beginDate: '20240105', endDate: '20260105' }),
  )

  vi.mocked(orderApi.queryOrderKline)
    .mockReset()
    .mockReturnValue(new Promise(() => {}))
  $bus.fundAccount = 'another'
  expect(marks.value, 'of another account').toEqual([])
  expect(orderApi.queryOrderKline).toHaveBeenCalledOnce()
})
