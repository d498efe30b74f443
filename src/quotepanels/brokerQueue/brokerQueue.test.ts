/*
 * Checks how queueRows mixes the prices of a book with the brokers waiting at them. A made-up
 * quote goes in, and read flattens each row to a short string, so that a whole list can be
 * compared at once.
 */
import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { OrderBookLevel, QuoteRow } from '../../net/records/quoteRow'
import { queueRows, type Side } from './brokerQueue'

const aLevel = (place: number): OrderBookLevel => ({
  bidPrice: scaled(10_000 - 20 * place),
  bidSize: 100,
  bidOrderCount: 1,
  askPrice: scaled(10_000 + 50 * place),
  askSize: 2000,
  askOrderCount: 3,
})
const aQuote = (ids: string[]): Partial<QuoteRow> => {
  const queue = ids.map((Id) => ({ Id }))
  const posData = Array.from({ length: 10 }, (_, place) => aLevel(place))
  return { priceBase: 3, pos: { posData }, brokerData: { askBroker: queue, bidBroker: queue } }
}
const step = { minusStep: 0.02, plusStep: 0.05 }
/**
 * Passing undefined for ticks falls back to step, so the case without ticks has to call queueRows
 * itself.
 */
const read = (ids: string[], side: Side, length: number, ticks: typeof step | undefined = step) =>
  queueRows(aQuote(ids), side, length, ticks).map((row) =>
    'broker' in row ? row.broker : `${row.place}: ${row.price}`,
  )

// Ids count places from zero: s12 is shown as 13, at 10.000 + 12 * 0.05 = 10.600.
it.each<[string, string[], Side, number, string[]]>([
  ['brokers below their price', ['1234', 's1', '2468'], 'ask', 5, ['1: 10.000', '1234', '2: 10.050', '2468']],
  ['no more than asked for', ['1234', '5678', 's1', '2468'], 'ask', 3, ['1: 10.000', '1234', '5678']],
  ['asks beyond the book', ['s12', '1'], 'ask', 5, ['1: 10.000', '13: 10.600', '1']],
  ['bids beyond the book', ['s-12', '1'], 'bid', 5, ['1: 10.000', '13: 9.760', '1']],
])('lists %s', (_, ids, side, length, rows) => {
  expect(read(ids, side, length)).toEqual(rows)
})

it('has no price beyond the book while the ticks are not known, and nothing without a queue', () => {
  // The sign of s-10 is dropped, and place 10 is the first beyond the book; the best price and two
  // brokers remain.
  expect(queueRows(aQuote(['1111', 's-10', '2222']), 'bid', 5, undefined)).toHaveLength(3)
  expect(read([], 'bid', 5)).toEqual([])
})
