/*
 * Makes bars for tests, either one with chosen fields or a whole series that is the same on each
 * run.
 */
import type { KLineBar } from './model/klineBar'

export const aBar = (part: Partial<KLineBar> = {}): KLineBar => {
  // An open left out equals the close, and high and low then span both, so a partial bar stays
  // consistent.
  const { close = 10, open = close, high = Math.max(open, close), low = Math.min(open, close) } = part
  const rest = { latestTime: 20260102093000000, preClose: 10, avg: NaN, netchng: 0, pctchng: 0 }
  return { ...rest, volume: 100, amount: 1000, price: close, open, high, low, close, ...part }
}

/** A repeatable walk of prices. */
export function walk(count: number): KLineBar[] {
  // The fixed seed makes the walk repeatable; adding or reordering calls of random changes all
  // later bars.
  let seed = 7
  const random = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  let close = 100
  return Array.from({ length: count }, (_, i) => {
    const open = close
    close = Math.max(1, open + random() * 4 - 2)
    const high = Math.max(open, close) + random()
    const low = Math.min(open, close) - random()
    const volume = Math.round(random() * 1e5)
    return aBar({ latestTime: i + 1, open, high, low, close, volume, amount: volume * close })
  })
}
