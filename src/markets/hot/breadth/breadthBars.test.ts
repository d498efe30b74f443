/*
 * Checks how counts of stocks by price change are gathered into bars, with and without daily
 * limits, and how shares are rounded.
 */
import { expect, it } from 'vitest'
import { shareOf, toBreadthBars } from './breadthBars'

/**
 * Entries pair up from the left, ten for falls and then those for rises. The twentieth is left out
 * and counts as 0, so the last bar is 7.
 */
const detail = [1, 2, 0, 0, 0, 0, 0, 0, 3, 4, 5, 6, 0, 0, 0, 0, 0, 0, 7]

it('counts stocks in bands of two percent, with the unchanged ones in the middle', () => {
  const bars = toBreadthBars({ detail, unchange: 9 }, false)
  expect(bars.map(({ value }) => value)).toEqual([3, 0, 0, 0, 7, 9, 11, 0, 0, 0, 7])
  expect([bars[0]!.text, bars[5]!.text, bars[10]!.text]).toEqual(['<-10~-8', '0', '8~<10'])
})

it('puts the stocks that can move no further at the ends', () => {
  const bars = toBreadthBars({ detail, limitDown: 12, limitUp: 13 }, true)
  expect([bars.length, bars[0]!.value, bars[12]!.value]).toEqual([13, 12, 13])
  expect(toBreadthBars({}, true).every(({ value }) => value === 0)).toBe(true)
})

it('tells shares of all stocks, also before there are any', () => {
  expect([shareOf(1, { total: 3 }), shareOf(2, { total: 3 }), shareOf(0, {})]).toEqual([33, 67, 0])
})
