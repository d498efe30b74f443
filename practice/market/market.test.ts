import { describe, expect, it } from 'vitest'
import { KLineDirection, KLineType } from '../../src/net/klineTypes'
import { readBars } from './bars'
import { createListings } from './listings'
import { readQuote } from './quote'
import { tradesBack } from './tape'

const listings = createListings()
const all = [...listings.values()]

const ids = ['hk00700', 'usAAPL', 'sz300001', 'sgD05', all[9000].id]
const times = {
  'in the morning': '2026-05-20T02:30:01Z',
  'at lunch in Hong Kong': '2026-05-20T04:20:00Z',
  'in the evening, when New York trades': '2026-05-20T15:07:30Z',
  'on a Sunday': '2026-05-24T09:00:00Z',
  'in winter, before New York opens': '2026-12-02T13:00:00Z',
}
const cases = ids.flatMap((id) =>
  Object.entries(times).map(([when, time]) => ({ id, when, time: Date.parse(time) })),
)

describe('the market agrees with itself', () => {
  it.each(cases)('$id $when', ({ id, time }) => {
    const security = listings.get(id)!
    const { day, bar, preClose } = readQuote(security, time)
    const query = { direction: KLineDirection.KD_NONE, count: 450 }
    const today = security.hours.minuteStamp(day, 0)

    const trades = tradesBack(security, day, time, Infinity, { sessions: ['regular'] }).reverse()
    const prices = trades.map(({ price }) => security.ladder.priceAt(price))
    const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0)
    expect(bar).toMatchObject({
      open: prices[0],
      high: prices.reduce((a, b) => Math.max(a, b)),
      low: prices.reduce((a, b) => Math.min(a, b)),
      close: prices.at(-1),
      volume: sum(trades.map(({ volume }) => volume * security.lot)),
    })
    expect(trades.every((trade, i) => trade.time <= time && trade.time >= (trades[i - 1]?.time ?? 0))).toBe(
      true,
    )

    for (const type of [KLineType.KT_MIN1, KLineType.KT_MIN60]) {
      const minutes = readBars(security, time, { ...query, type }).filter(({ stamp }) => stamp >= today)
      expect({
        open: minutes.find(({ volume }) => volume)!.open,
        high: Math.max(...minutes.filter(({ volume }) => volume).map(({ high }) => high)),
        low: Math.min(...minutes.filter(({ volume }) => volume).map(({ low }) => low)),
        close: minutes.at(-1)!.close,
        volume: sum(minutes.map(({ volume }) => volume)),
        amount: sum(minutes.map(({ amount }) => amount)),
      }).toEqual(bar)
    }

    const days = readBars(security, time, { ...query, type: KLineType.KT_DAY })
    expect(days.at(-1)).toEqual({ ...bar, stamp: today, preClose })
  })
})
