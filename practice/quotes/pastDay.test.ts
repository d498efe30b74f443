/*
 * Asks the quote service for one finished day in several ways and holds the answers against each
 * other. The first test adds up the trades of a day, read page by page, and compares them with the
 * day's bar and its line. The second reads overlapping pages of position costs and expects the
 * same row for a day wherever it turns up. Both go through `ask`, on a market whose clock stands
 * still, so repeated calls see the same moment.
 */
import { expect, it } from 'vitest'
import { createBroker } from '../broker/broker'
import { createMarket } from '../market/market'
import { quoteService } from '.'

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any
/**
 * 06:00 UTC is 14:00 in Hong Kong and 02:00 in New York. `DAY` lies a week earlier, so it is over
 * in every market the test asks for.
 */
const market = createMarket(() => Date.parse('2026-06-03T06:00:00Z'))
const service = quoteService(market, createBroker({ deliver() {}, market }))
const ask = (path: string, params: object): Reply =>
  service[`GET /quotes-dataservice-app/api/${path}`]!({ params: { ...params }, headers: {}, host: '' })

const DAY = '20260527'
const apple = { market: 'us', code: 'AAPL' }
const { maturityDate } = ask('v1/optiondate', apple).list[5]
const option = ask('v2/optionchain', { ...apple, maturityDate, count: 1 }).rowList[0].callData.code

it.each([
  ['hk', '00700'],
  ['us', 'AAPL'],
  ['sh', '600519'],
  ['sz', '300750'],
  ['sg', 'D05'],
  ['hk', 'HSI'],
  ['usoption', option],
])('tells one past day of %s %s in its bar, its line and its trades, page by page', (code, symbol) => {
  const stock = { market: code, symbol }
  const [bar] = ask('v3/kline', { ...stock, type: 7, direction: 0, start: `${DAY}000000000`, count: 1 }).list
  const line: Reply[] = ask('v3/timesharing', { ...stock, days: 1, date: `${DAY}000000000` }).list

  const trades: Reply[] = []
  let page: Reply[]
  // Trades come newest first. The first page starts from the end of the day, each later one from
  // the id and time of the last trade received, until a page is empty. A trade told twice or left
  // out between pages would upset the sum of volumes below.
  do {
    const last = trades.at(-1)
    const from = last ? { start: last.id, tradeTime: last.time } : { tradeTime: `${DAY}235959999` }
    page = ask('v1/historytick', { ...stock, ...from, count: 777, sortDirection: 0 }).list
    trades.push(...page)
  } while (page.length)

  const prices = trades.map(({ price }) => price)
  const volumeOf = (list: Reply[]) => list.reduce((sum, { volume }) => sum + volume, 0)
  // As the newest trade comes first, the day's open is the last price in the array and its close
  // the first.
  expect(bar).toMatchObject({
    latestTime: Number(`${DAY}000000000`),
    open: prices.at(-1),
    high: prices.reduce((a, b) => Math.max(a, b)),
    low: prices.reduce((a, b) => Math.min(a, b)),
    close: prices[0],
    volume: volumeOf(trades),
  })
  expect(line.at(-1)).toMatchObject({ price: bar.close, preClose: bar.preClose })
  expect(volumeOf(line)).toBe(bar.volume)
  const times = trades.map(({ time }) => time)
  expect(times).toEqual([...times].sort((a, b) => b - a))
  expect(trades.every(({ time }) => String(time).startsWith(DAY))).toBe(true)
})

it('tells what the holders of a day had paid the same on every page', () => {
  const page = (nextPageRef: number) =>
    ask('v1/positioncost', { id: 'hk00700', nextPageRef, count: 120, rights: 1 })
  const newest = page(0)
  const older = page(newest.list[10].tradeDay)
  expect(older.list).toHaveLength(120)
  // A page ends with the day it was asked for. Asked for the day at index 10, it shares indexes 0
  // to 10 with the newest page, which makes 11 rows.
  expect(older.list.slice(-11)).toEqual(newest.list.slice(0, 11))
  // `nextPageRef` names the day just before the page's first row. In `older` that first row stands
  // at -11, so the day before it is at -12.
  expect(page(newest.nextPageRef).list.at(-1)).toEqual(older.list.at(-12))

  const { column, close, winnerRate, avgCost, ninetyPer } = newest.list.at(-1)
  const all: number = column.reduce((sum: number, { vol }: Reply) => sum + vol, 0)
  // The winners are the volume bought at or below the close. Their share is a fraction, while
  // `winnerRate` counts in ten-thousandths: 0.62 there is 6200 here.
  const won = column.filter(({ price }: Reply) => price <= close)
  expect(won.reduce((sum: number, { vol }: Reply) => sum + vol, 0) / all).toBeCloseTo(winnerRate / 10_000, 3)
  expect(avgCost).toBeGreaterThan(ninetyPer.beginPrice)
  expect(avgCost).toBeLessThan(ninetyPer.endPrice)
})
