import { at } from '../../src/core/at'

/** From `from` to below `to` prices move by `value`. */
interface Rung {
  from: number
  to: number
  value: number
}

/**
 * The prices that an exchange admits, numbered from the lowest: the market moves from one to the next.
 * Prices are whole numbers here, scaled as the security's quotes are.
 */
export interface PriceLadder {
  rungs: Rung[]
  /** Number of the admitted price that lies nearest. */
  indexOf(price: number): number
  priceAt(index: number): number
  /**
   * The steps between two numbers, when they are all alike: the price is then `from` and `value` times the number.
   */
  stepsBetween(low: number, high: number): { from: number; value: number } | undefined
}

function createLadder(rungs: Rung[]): PriceLadder {
  const firstIndex = [0]
  for (const { from, to, value } of rungs) firstIndex.push(firstIndex.at(-1)! + (to - from) / value)

  const steps = rungs.map(({ from, value }, i) => ({ from: from - at(firstIndex, i) * value, value }))

  return {
    rungs,
    indexOf(price) {
      let i = 0
      while (i < rungs.length - 1 && price >= at(rungs, i).to) i++
      return Math.max(1, at(firstIndex, i) + Math.round((price - at(rungs, i).from) / at(rungs, i).value))
    },
    priceAt(index) {
      let i = 0
      while (i < rungs.length - 1 && index >= at(firstIndex, i + 1)) i++
      return at(rungs, i).from + (index - at(firstIndex, i)) * at(rungs, i).value
    },
    stepsBetween(low, high) {
      let i = 0
      while (i < rungs.length - 1 && low >= at(firstIndex, i + 1)) i++
      return i === rungs.length - 1 || high <= at(firstIndex, i + 1) ? steps[i] : undefined
    },
  }
}

/** Steps from a list of [up to this price, step]. */
function steps(priceBase: number, list: [to: number, step: number][]): PriceLadder {
  const scale = (value: number) => Math.round(value * 10 ** priceBase)
  return createLadder(
    list.map(([to, step], i) => ({
      from: i ? scale(at(list, i - 1)[0]) : 0,
      to: scale(to),
      value: scale(step),
    })),
  )
}

const SKY = 1e9

/** The ladders of the exchanges. Those of Hong Kong have the codes by which a stock's quote names its own. */
export const ladders = {
  hkShares: steps(3, [
    [0.25, 0.001],
    [0.5, 0.005],
    [20, 0.01],
    [50, 0.02],
    [100, 0.05],
    [200, 0.1],
    [500, 0.2],
    [1000, 0.5],
    [2000, 1],
    [5000, 2],
    [9995, 5],
  ]),
  hkFunds: steps(3, [
    [5, 0.001],
    [10, 0.005],
    [20, 0.01],
    [100, 0.02],
    [200, 0.05],
    [500, 0.1],
    [1000, 0.2],
    [2000, 0.5],
    [9999, 1],
  ]),
  cents: steps(2, [[SKY, 0.01]]),
  mills: steps(3, [[SKY, 0.001]]),
  usPennyStocks: steps(4, [
    [1, 0.0001],
    [SKY, 0.01],
  ]),
  usOptions: steps(2, [
    [3, 0.01],
    [SKY, 0.05],
  ]),
  sg: steps(3, [
    [0.2, 0.001],
    [1, 0.005],
    [SKY, 0.01],
  ]),
} satisfies Record<string, PriceLadder>
