/*
 * Checks the statistics on warrants and on bull and bear contracts against the lists and quotes
 * that the same service gives. The tests share one market and one clock; the last test moves that
 * clock, so the tests before it count on running first.
 */
import { expect, it } from 'vitest'
import { createBroker } from '../broker/broker'
import { createMarket } from '../market/market'
import { quoteService } from '.'

/**
 * The market reads this at each call, so a new value moves the whole practice market to another
 * moment.
 */
let now = Date.parse('2026-06-03T06:00:00Z')
const market = createMarket(() => now)
const service = quoteService(market, createBroker({ deliver() {}, market }))

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any
const ask = (call: string, params: object): Reply =>
  service[call as 'GET /']!({ params: params as never, headers: {}, host: '' })

const statistics = '/quotes-derivative-app/api/v1/warrantcbbc'
const listOf = (type: number) =>
  ask('POST /quotes-dataservice-app/api/v2/warrants', {
    ...{ market: 'hk', security_code: 'HSI', filter: { type }, count: 500 },
    sort_type: 4, // turnover
  }).warrants

it('tells of the contracts on the index what their list says', () => {
  const { bull, rise, fall } = ask(`GET ${statistics}/top`, { market: 'hk', symbol: 'HSI' })
  expect(bull.symbol).toBe(listOf(3)[0].code)
  // Types 1 and 3 are calls and bulls, the two kinds that gain when the index rises.
  const sum = [1, 3].flatMap(listOf).reduce((all, { turnover }) => all + turnover, 0)
  expect(rise.amount / sum).toBeCloseTo(1, 6)
  expect(rise.ratio + fall.ratio).toBe(10_000)

  const ranking = ask(`GET ${statistics}/netinflowrank`, { sortRule: 8, from: 0, count: 5 }).data
  const index = ranking.find(({ asset }: Reply) => asset.secuCode === 'HSI').asset
  const cbbcs = [3, 4].flatMap(listOf).reduce((all, { turnover }) => all + turnover, 0)
  // The ranking has two decimals and the list four, so equal money shows as 100 to 10,000.
  expect(index.bullBearTurnover / cbbcs).toBeCloseTo(0.01, 6)
})

it('divides the turnover of the market without a rest', () => {
  const { warrant, cbbc, other, longPos, shortPos } = ask(`GET ${statistics}/amount`, { market: 'hk' })
  // The three shares are rounded separately and may miss the whole of 10,000 by a little.
  expect(Math.abs(warrant.ratio + cbbc.ratio + other.ratio - 10_000)).toBeLessThan(3)
  expect(longPos.amount + shortPos.amount).toBeCloseTo(warrant.amount + cbbc.amount, -2)

  const { stats } = ask(`POST ${statistics}/stathistory`, { types: [3] })
  // The history leaves out the running day, so its first entry is yesterday.
  expect([stats.length, stats[0].date]).toEqual([120, 20260602])
})

it('puts bulls below the price and bears above it, whatever the width of the ranges', () => {
  const stock = { market: 'hk', symbol: 'HSI' }
  const { range, date, priceBase } = ask('GET /quotes-cbbc/api/v1/ranges', stock)
  for (const width of range) {
    // Ranges come in thousandths, but the details want the width in plain points.
    const query = { ...stock, range: width / 10 ** priceBase, date: date[0] }
    const { close, bullCell, bearCell } = ask('GET /quotes-cbbc/api/v1/details', query)
    expect(Math.max(...bullCell.map(({ prcLower }: Reply) => prcLower))).toBeLessThan(close)
    expect(Math.min(...bearCell.map(({ prcUpper }: Reply) => prcUpper))).toBeGreaterThan(close)
    expect(bullCell.filter(({ heavyCargo }: Reply) => heavyCargo).length).toBeLessThan(2)
  }
  expect(ask('GET /quotes-cbbc/api/v1/ranges', { market: 'hk', symbol: 'HSCEI' }).range).toEqual([])
})

it('ends a bull or bear contract when the index touches its call price, and delists it the next day', () => {
  const rowOf = (symbol: string) =>
    ask('POST /quotes-dataservice-app/api/v3/detail', { ids: [{ market: 'hk', symbol }] }).list[0]
  // Taken while the clock still stands at 14:00, so the same contracts are followed through all
  // three times.
  const onIndex = [3, 4].flatMap(listOf).map(({ code }) => rowOf(code))
  const called = new Set<string>()
  // Not at lunch, when only the practice market trades. Quotes are 15 minutes late here.
  for (const time of ['01:50', '02:30', '03:50']) {
    now = Date.parse(`2026-06-03T${time}:00Z`)
    const index = rowOf('HSI')
    for (const { symbol } of onIndex) {
      const { callPrice, strikePrice, trdStatus, bidPrice, askPrice, volume } = rowOf(symbol)
      const [level, strike] = [callPrice / 10, strikePrice / 10]
      // A call price above the strike marks a bull contract, which ends when the day's low reaches
      // it. A bear contract ends at the day's high. Low and high cover the day so far, so a
      // touched contract stays touched later that day.
      const isTouched = level > strike ? index.low <= level : index.high >= level
      expect(trdStatus, `${symbol} at ${time}`).toBe(isTouched ? 1 : 0)
      if (isTouched) called.add(symbol)
      // No bids or asks are left, but the trades made before the call still count as volume.
      if (isTouched) expect([bidPrice, askPrice, volume > 0], symbol).toEqual([0, 0, true])
    }
  }
  // Without a single called contract, the checks below would pass without testing anything.
  expect(called.size).toBeGreaterThan(0)

  now = Date.parse('2026-06-04T02:30:00Z')
  const listed = [3, 4].flatMap(listOf).map(({ code }) => code)
  expect(listed.filter((code) => called.has(code))).toEqual([])
  for (const symbol of called) expect(rowOf(symbol)).toMatchObject({ trdStatus: 1, volume: 0, netchng: 0 })
})
