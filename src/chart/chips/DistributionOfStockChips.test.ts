/*
 * Mounts the chips panel once for each pairing of market and quote level. With enough rights it
 * must ask for the holders' costs once and show the share of winners; without them it must ask
 * nothing and show the upgrade hint.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { KLineType } from '../../net/records/klineTypes'
import { quoteApi } from '../../net/calls/quoteApi'
import DistributionOfStockChips from './DistributionOfStockChips.vue'

it.each([
  { market: 'hk', level: 0, isAllowed: false },
  { market: 'hk', level: 1, isAllowed: true },
  { market: 'us', level: 0, isAllowed: false },
  { market: 'us', level: 5, isAllowed: true },
  { market: 'sh', level: 2, isAllowed: true },
])('asks for $market at quote level $level: $isAllowed', async ({ market, level, isAllowed }) => {
  vi.useFakeTimers()
  // The rate counts hundredths of a percent: 652 must read 6.52%.
  const reply = { priceBase: 2, list: [{ tradeDay: 1, close: 100, winnerRate: 652 } as never] }
  const ask = vi.spyOn(quoteApi, 'positionCost').mockClear().mockResolvedValue(reply)
  const stockDetail = { market, level }
  const panel = mount(DistributionOfStockChips, {
    props: { value: true, stockId: `${market}A`, activeType: KLineType.KT_DAY, stockDetail },
  })
  // The load starts in a timer even without a pause; its reply then comes through promises.
  vi.runAllTimers()
  vi.useRealTimers()
  await flushPromises()
  expect(ask).toHaveBeenCalledTimes(isAllowed ? 1 : 0)
  expect(panel.find('.level-up-grade').exists()).toBe(!isAllowed)
  expect(panel.text().includes('6.52%')).toBe(isAllowed)
  panel.unmount()
})
