/*
 * Checks the parts of the depth panel that work without a connection: the topic of a book, the
 * shades of its cells, the point of the chart that belongs to a price, and the short form of
 * sizes.
 */
import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { DepthLevel } from '../../net/push/quotePush'
import { cellsOf, levelChoices } from './depthBook'
import { layDepth, pointAt, sizeText } from './depthChart'
import { topicOf } from './useArcaob'

const levels = (...entries: [price: number, size: number][]): DepthLevel[] =>
  entries.map(([price, size]) => ({ price: scaled(price), size }))

it.each([
  [{ stockId: 'usXYZ', depth: 10 }, 'q.arcaob.v2.us.XYZ|d=10'],
  [{ stockId: 'usXYZ', depth: 10, merge: true }, 'q.arcaob.v2.us.XYZ.merge|d=10'],
  [{ stockId: 'sgD05', depth: 5, chart: true }, 'q.sgxob.v2.sg.D05.chart|d=5'],
])('follows the book of %j', (source, topic) => {
  expect(topicOf(source)).toBe(topic)
})

it('gives each price a shade of its own, and begins again after the tenth', () => {
  const shadesOf = (prices: number[]) =>
    cellsOf(levels(...prices.map((price): [number, number] => [price, 1])), 60).map(({ shade }) => shade)
  expect(shadesOf([1000, 1000, 999, 999, 998])).toEqual([0, 0, 1, 1, 2])
  expect(shadesOf(Array.from({ length: 11 }, (_, n) => 1000 - n))).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 0])
  // Singapore keeps only the choices up to 20: 5, 10 and 20.
  expect(levelChoices('sg')).toHaveLength(3)
})

// A bid takes the first point after the best that is not above the price, so 10_000 already gives
// 9990. An ask takes the point before the first higher one; at 10_020 none is higher, and the last
// but one is taken.
it.each([
  [9995, 'bid', 9990, 300],
  [10_000, 'bid', 9990, 300],
  [9980, 'bid', 9980, 600],
  [10_015, 'ask', 10_010, 200],
  [10_020, 'ask', 10_010, 200],
  [10_005, undefined, undefined, undefined],
])('tells what stands on offer at %i', (price, side, point, size) => {
  const { bid, ask } = layDepth(
    levels([10_000, 100], [9990, 300], [9980, 600]),
    levels([10_010, 200], [10_020, 500]),
    300,
    100,
  )
  expect(pointAt(price, bid, ask)).toEqual(side && { side, price: point, size })
})

it('writes sizes in short', () => {
  expect([9999, 12_345, 2_500_000].map(sizeText)).toEqual(['9,999', '12.35K', '2.50 M'])
})
