import { flushPromises } from '@vue/test-utils'
import { vi } from 'vitest'
import { scaled } from '../../core/price'
import { quoteApi } from '../../net/quoteApi'

/** A request for a chain that waits for its answer. */
interface AskedChain {
  code: string
  day: number
  count: number
  callPutType: number
  answer(): Promise<unknown>
  fail(): Promise<unknown>
}

/** For tests: every stock has weekly options for three days, of one call each, which tells what was asked for. */
export function fakeChains(): AskedChain[] {
  const asked: AskedChain[] = []
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({
    list: [{ market: 'us', symbol: '', latestPrice: scaled(1500), priceBase: 2 }],
  })
  vi.spyOn(quoteApi, 'optionDate').mockResolvedValue({
    list: [1, 2, 3].map((maturityDate) => ({ maturityDate, maturityPeriodType: 1, remainingTime: 1 })),
  })
  vi.spyOn(quoteApi, 'optionChain').mockImplementation(
    ({ code, maturityDate: day, count, callPutType }) =>
      new Promise((resolve, reject) => {
        const callData = { code: `${code}-${day}-${count}`, priceBase: 2 }
        const rowList = [{ strikePrice: scaled(15), callData }]
        asked.push({
          code,
          day,
          count,
          callPutType,
          answer: () => (resolve({ priceBase: 0, rowList }), flushPromises()),
          fail: () => (reject({ msg: 'Not now' }), flushPromises()),
        })
      }),
  )
  return asked
}
