/*
 * Tries a made-up market at fixed moments, without waiting for the clock. The first test reads an
 * index for each second of half an hour and checks that it moves, but in small steps, then
 * compares its course with the average of its members. The second moves another market's clock on
 * year by year and checks that its first securities keep their ids.
 */
import { expect, it } from 'vitest'
import { createMarket, type Security } from './market'
import { readQuote } from './quote'

const market = createMarket(() => Date.parse('2026-06-03T08:00:00Z'))
const average = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0) / numbers.length
const steps = (levels: number[]) => levels.slice(1).map((level, i) => level - levels[i]!)

/** 1: they always go the same way; 0: they know nothing of each other. */
function likeness(some: number[], others: number[]) {
  const products = (a: number[], b: number[]) => average(a.map((one, i) => one * b[i]!))
  // The average is not taken off first, so a drift that both share counts as likeness. When one
  // side never moves this is NaN, and the test fails.
  return products(some, others) / Math.sqrt(products(some, some) * products(others, others))
}

it.each([
  ['hk', 'HSI', '2026-06-03T02:00:00Z'],
  ['us', '.OEX', '2026-06-03T14:00:00Z'],
  ['sh', '000300', '2026-06-03T01:45:00Z'],
])('%s %s glides from second to second, and goes the way of its members', (code, symbol, from) => {
  const index = market.find(code, symbol)!
  const members = market.membersOf(index)!
  /** In hundredths of a percent. */
  const changeAt = (security: Security, time: number) => {
    const { price, preClose } = readQuote(security, time)
    return (price / preClose - 1) * 10_000
  }

  const start = Date.parse(from)
  const levels = Array.from({ length: 1800 }, (_, second) => changeAt(index, start + second * 1000))
  const sizes = steps(levels).map(Math.abs)
  expect(average(sizes)).toBeGreaterThan(0.05)
  expect(average(sizes)).toBeLessThan(1)
  expect(Math.max(...sizes)).toBeLessThan(12)

  const times = Array.from({ length: 20 }, (_, i) => start + i * 300_000)
  const ofMembers = times.map((time) => average(members.map((member) => changeAt(member, time))))
  const ofIndex = times.map((time) => changeAt(index, time))
  expect(likeness(steps(ofIndex), steps(ofMembers))).toBeGreaterThan(0.5)
})

it('what is newly listed over the years takes no code from others', () => {
  const market = createMarket(() => Date.parse('2026-01-05T08:00:00Z'))
  const first = [...market.listings.values()].filter(({ issue, contract }) => !issue && !contract)
  for (let year = 2026; year < 2036; year++) {
    market.setClock(Date.parse(`${year}-12-30T08:00:00Z`))
    // Compares the objects themselves: an entry that is gone counts as much as one replaced under
    // the same id.
    expect(first.filter((security) => market.listings.get(security.id) !== security)).toEqual([])
  }
})
