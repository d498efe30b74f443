import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import { quoteColumns, type Quote } from '../../quote'
import { sortStocks } from './sortStocks'

const quotes: Record<string, Quote> = {
  hkA: { name: '中国', latestPrice: scaled(9000), priceBase: 3, pctchng: 5 },
  hkB: { name: '阿里', latestPrice: scaled(100), priceBase: 1, pctchng: -5 },
  hkC: { name: 'Bank', latestPrice: scaled(9500), priceBase: 3, pctchng: 5, pos: { posData: [] } },
}
const stocks = ['A', 'none', 'B', 'C'].map((symbol) => ({ market: 'hk', symbol }))

it.each([
  ['Price', -1, 'B C A none'],
  ['Price', 1, 'A C B none'],
  ['Chg', -1, 'A C B none'],
  ['Name', 1, 'C B A none'],
  ['Symbol', 1, 'A B C none'],
  ['Price', 0, 'A none B C'],
] as const)('sorts by %s %i: %s', (column, order, expected) => {
  const sorted = sortStocks(stocks, quotes, { column, order })
  expect(sorted.map(({ symbol }) => symbol).join(' ')).toBe(expected)
})

it.each<[string, Quote, string]>([
  ['VOL', { market: 'hk', volume: 1500, level: 3 }, '1.5K'],
  ['VOL', { market: 'sh', volume: 250_000, trdUnit: 100, level: 3 }, '2500手'],
  ['VOL', { market: 'us', volume: 1500, level: 0 }, '--'],
  ['VOL', { market: 'us', volume: 1500, level: 0, _fetch_type: 'socket' }, '1.5K'],
  ['Bought', { level: 3, priceBase: 2, pos: { posData: [{ bidPrice: scaled(1234) } as never] } }, '12.340'],
  ['Bought', { level: 3, priceBase: 2, bidPrice: scaled(1234) }, '--'],
  ['P/B', { pb: 12_345 }, '1.23'],
  ['Price', {}, '--'],
])('shows %s of %o as %s', (name, quote, text) => {
  expect(quoteColumns.find((column) => column.name === name)!.text(quote)).toBe(text)
})
