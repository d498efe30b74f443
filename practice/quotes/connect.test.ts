/*
 * Holds the answers of the connect service against each other at one fixed moment, 14:00 in Hong
 * Kong. The flow of a link must match the sum over its stocks and the answer about quotas, and
 * southbound flows must match the change in holdings. The handlers are called directly, with a
 * desk that has nothing but the market.
 */
import { expect, it } from 'vitest'
import type { ConnectFlowRecord, ConnectTurnoverRecord, FlowSeries } from '../../src/net/calls/connectApi'
import { connectHolding } from '../market/custody'
import { createMarket } from '../market/market'
import { connect } from './connect'
import type { QuoteDesk } from './desk'

const market = createMarket(() => Date.parse('2026-06-03T06:00:00Z'))
const service = connect({ market } as QuoteDesk)
function ask<Answer>(call: keyof typeof service, params: object): Answer {
  return service[call]!({ params: { ...params }, headers: { 'x-lang': '3' }, host: '' }) as Answer
}
const sum = (values: number[]) => values.reduce((all, value) => all + value, 0)

it('tells the same of a day by link, by stock and against the quota', () => {
  const { codeKlineList } = ask<{ codeKlineList: FlowSeries[] }>('POST /quotes-scm/api/v1/capflow-kline', {
    codeList: ['HKSCSH', 'SHSCHK', 'SZSCHK', 'HSI'],
    count: 5,
  })
  const [shanghai, south, southToo, index] = codeKlineList.map(({ klineList }) => klineList)
  // Series run newest first and count trading days: four back from this Wednesday is the Thursday
  // before, as the weekend is skipped.
  expect([shanghai![0]!.time, index![4]!.time]).toEqual([20260603e9, 20260528e9])
  expect(index![0]!.price).toBeGreaterThan(0)

  const all = { offset: 0, count: 5000, day: 0 }
  const active = (query: object) =>
    ask<{ records: ConnectTurnoverRecord[] }>('POST /quotes-scm/api/v1/traded-active', { ...all, ...query })
  const flows = (query: object) =>
    ask<{ records: ConnectFlowRecord[] }>('POST /quotes-scm/api/v1/capflow-rank', { ...all, ...query })

  const today = active({ direction: 'north', market: 'sh' }).records
  // Both are in hundredths, but the rows are rounded one by one and the series once, so their
  // ratio is compared.
  expect(sum(today.map(({ netFlow }) => netFlow)) / shanghai![0]!.amount!).toBeCloseTo(1, 5)
  const { list } = ask<{ list: { netTurnover: number }[] }>('GET /quotes-dataservice-app/api/v2-2/scm', {
    type: '2',
  })
  expect(list[1]!.netTurnover).toBe(shanghai![0]!.amount)

  // Southbound flows by stock are those of the day before yesterday.
  const hk = { direction: 'south', market: 'hk' }
  const settled = flows(hk).records
  // Rows are in hundredths and southbound series in thousandths, hence the 10. Precision -5
  // accepts a difference below 50,000, which leaves room for rounding.
  expect(sum(settled.map(({ amount }) => amount)) * 10).toBeCloseTo(
    south![2]!.amount! + southToo![2]!.amount!,
    -5,
  )
  const { code, volume } = settled[0]!
  const stock = market.find('hk', code)!
  const day = stock.hours.dayAt(market.now()) - 2
  expect(volume / 100).toBeCloseTo(connectHolding(stock, day)! - connectHolding(stock, day - 1)!, -1)
  expect(flows({ ...hk, day: 20260601e9 }).records).toEqual(settled)
  expect(flows({ ...hk, day: 20260602e9 }).records).toEqual([])
  const least = flows({ ...hk, sortKey: 'volume', sortType: 'asc', count: 2, offset: 1 }).records
  expect(least[0]!.volume).toBeLessThanOrEqual(least[1]!.volume)
})
