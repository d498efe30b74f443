import { flushPromises } from '@vue/test-utils'
import { vi } from 'vitest'
import { scaled } from '../../core/price'
import { quoteApi } from '../../net/calls/quoteApi'

/** A request for a chain that waits for its answer. */
interface AskedChain {
  code: string
  day: number
  count: number
  callPutType: number
  /** Around which its strikes lie. */
  price: number
  answer(): Promise<unknown>
  fail(): Promise<unknown>
}

/** For tests: the stocks cost so many dollars, and options on them end on these days. */
export function fakeToday(price: number, days: number[]) {
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(async ({ ids }) => ({
    list: ids.map((stock) => ({
      ...stock,
      ...{ latestPrice: scaled(price * 100), priceBase: 2, latestTime: 20270100153000000 + days[0]! * 1e9 },
    })),
  }))
  vi.spyOn(quoteApi, 'optionDate').mockResolvedValue({
    list: days.map((maturityDate) => ({ maturityDate, maturityPeriodType: 1, remainingTime: 1 })),
  })
}

/** For tests: every stock has weekly options for three days, of one call each, which tells what was asked for. */
export function fakeChains(): AskedChain[] {
  const asked: AskedChain[] = []
  fakeToday(15, [1, 2, 3])
  vi.spyOn(quoteApi, 'optionChain').mockImplementation(
    ({ code, maturityDate: day, count, callPutType, nextPageBegin: price }) =>
      new Promise((resolve, reject) => {
        const callData = { code: `${code}-${day}-${count}`, priceBase: 2 }
        const rowList = [{ strikePrice: scaled(15), callData }]
        asked.push({
          code,
          day,
          count,
          callPutType,
          price,
          answer: () => (resolve({ priceBase: 0, rowList }), flushPromises()),
          fail: () => (reject({ msg: 'Not now' }), flushPromises()),
        })
      }),
  )
  return asked
}
