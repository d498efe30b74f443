/*
 * Checks that every way of reading the practice market tells the same story. The first suite takes
 * one security at one moment and compares its quote with the trades, minute bars, hour bars and
 * day bar behind it. The tests after it look at volume before the opening, at months and adjusted
 * prices, and at daily limits. All share one set of listings and use fixed times, so a run doesn't
 * depend on the machine's clock.
 */
import { describe, expect, it } from 'vitest'
import { KLineDirection, KLineType } from '../../src/net/records/klineTypes'
import { readBars } from './bars'
import { readDay } from './exchanges'
import { createListings } from './listings'
import { readQuote } from './quote'
import { tradesBack } from './tape'

const listings = createListings(readDay(20260520))
/**
 * Needs more than 5000 such listings: with fewer, reading `small.id` throws before a test has run.
 */
const small = [...listings.values()].filter(
  ({ market, lastDay }) => market === 'us' && lastDay === Infinity,
)[5000]!

const ids = ['hk00700', 'usAAPL', 'sz300001', 'sgD05', 'hk13003', small.id]
/**
 * In UTC. Each moment must lead to a day with trades for every id, since the suite expects a `bar`
 * even on Sunday.
 */
const times = {
  'in the morning': '2026-05-20T02:30:01Z',
  'at lunch in Hong Kong': '2026-05-20T04:20:00Z',
  'in the evening, when New York trades': '2026-05-20T15:07:30Z',
  'on a Sunday': '2026-05-24T09:00:00Z',
  'before New York opens': '2026-06-02T13:00:00Z',
}
const cases = ids.flatMap((id) =>
  Object.entries(times).map(([when, time]) => ({ id, when, time: Date.parse(time) })),
)

const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0)
/**
 * Without a start value an empty list throws, so missing trades can't pass as a price.
 */
const highest = (numbers: number[]) => numbers.reduce((a, b) => Math.max(a, b))
const lowest = (numbers: number[]) => numbers.reduce((a, b) => Math.min(a, b))

describe('trades, minutes and days agree', () => {
  it.each(cases)('$id $when', ({ id, time }) => {
    const security = listings.get(id)!
    const { day, bar, preClose } = readQuote(security, time)
    const today = security.hours.minuteStamp(day, 0)

    // The latest trade comes first, hence `reverse`: the opening price is then at 0. Trades hold
    // ladder numbers and lots, which become prices and shares below.
    const trades = tradesBack(security, day, time, Infinity, { sessions: ['regular'] }).reverse()
    const prices = trades.map(({ price }) => security.ladder.priceAt(price))
    expect(bar).toMatchObject({
      open: prices[0],
      high: highest(prices),
      low: lowest(prices),
      close: prices.at(-1),
      volume: sum(trades.map(({ volume }) => volume * security.lot)),
    })
    // Trades may share a time but never go backwards, and none lies after the moment asked for.
    expect(trades.every((trade, i) => trade.time <= time && trade.time >= (trades[i - 1]?.time ?? 0))).toBe(
      true,
    )

    // The count must cover all minutes of a day, or the sums below fall short of the quote.
    const query = { direction: KLineDirection.KD_NONE, count: 450 }
    for (const type of [KLineType.KT_MIN1, KLineType.KT_MIN60]) {
      const minutes = readBars(security, time, { ...query, type }).filter(({ stamp }) => stamp >= today)
      const traded = minutes.filter(({ volume }) => volume)
      // Minutes without trades have no volume and don't count for open, high and low. The close
      // comes from the very last one, which must therefore carry the last price on.
      expect({
        open: traded[0]!.open,
        high: highest(traded.map(({ high }) => high)),
        low: lowest(traded.map(({ low }) => low)),
        close: minutes.at(-1)!.close,
        volume: sum(minutes.map(({ volume }) => volume)),
        amount: sum(minutes.map(({ amount }) => amount)),
      }).toEqual(bar)
    }

    const days = readBars(security, time, { ...query, type: KLineType.KT_DAY })
    expect(days.at(-1)).toEqual({ ...bar, stamp: today, preClose })
  })
})

it.each(ids)('%s trades little at night beside the day', (id) => {
  const beforeOpening = Date.parse('2026-05-21T00:50:00Z')
  const query = { type: KLineType.KT_MIN1, direction: KLineDirection.KD_NONE, count: 200 }
  const volumes = readBars(listings.get(id)!, beforeOpening, query).map(({ volume }) => volume)
  // Without any volume this is NaN, which fails too.
  expect(volumes.at(-1)! / sum(volumes)).toBeLessThan(0.1)
})

it('joins days to months, and takes dividends and splits out of old prices', () => {
  const time = Date.parse('2026-05-20T02:30:01Z')
  const security = [...listings.values()].find(
    ({ market, split, dividend }) => market === 'hk' && split && dividend.yield,
  )!
  for (const direction of [KLineDirection.KD_NONE, KLineDirection.KD_FORWARD, KLineDirection.KD_BACKWARD]) {
    const bars = (type: KLineType) => readBars(security, time, { type, direction, count: 10_000 })
    const days = bars(KLineType.KT_DAY)
    const month = bars(KLineType.KT_MONTH)[3]!
    // Cutting eleven digits off a stamp leaves what the days of one month have in common.
    const itsDays = days.filter(({ stamp }) => Math.floor(stamp / 1e11) === Math.floor(month.stamp / 1e11))
    expect(month).toMatchObject({
      open: itsDays[0]!.open,
      high: highest(itsDays.map(({ high }) => high)),
      low: lowest(itsDays.map(({ low }) => low)),
      close: itsDays.at(-1)!.close,
      volume: sum(itsDays.map(({ volume }) => volume)),
    })
    // `i` counts from the second day, so `days[i]` is the day before. Only unadjusted prices may
    // show a gap there.
    const gaps = days.slice(1).filter(({ preClose }, i) => preClose !== days[i]!.close)
    expect(gaps.length > 0).toBe(direction === KLineDirection.KD_NONE)
  }
})

it('keeps mainland stocks within their daily limits, and some reach them', () => {
  const time = Date.parse('2026-05-20T06:00:00Z')
  const steps = [...listings.values()]
    .filter(({ dailyLimit, market }) => dailyLimit && market === 'sh')
    .flatMap((security) => {
      const { bar, preClose } = readQuote(security, time)
      const reach = preClose * security.dailyLimit!
      const cent = 10 ** security.priceBase / 100
      // How far high and low go beyond the limit, in cents. From 1005 with a limit of 0.1 and a
      // `priceBase` of 2, `reach` is 100.5: a high of 1106 gives 0.5, which rounding to whole
      // cents explains, and 1107 gives 1.5, which fails.
      return bar ? [bar.high - preClose, preClose - bar.low].map((way) => (way - reach) / cent) : []
    })
  expect(steps.filter((beyond) => beyond > 0.501)).toEqual([])
  expect(steps.filter((beyond) => beyond > -0.501).length).toBeGreaterThan(5)
})
