/** A bar as each engine's adapter gets it. */
export interface Bar {
  /** Seconds since 1970, and the same moment as the digits that our servers send. */
  time: number
  digits: number
  open: number
  high: number
  low: number
  close: number
  volume: number
}

/** A repeatable walk of one-minute bars. */
export function makeBars(count: number): Bar[] {
  let seed = 7
  const random = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  let close = 100
  return Array.from({ length: count }, (_, i) => {
    const open = close
    close = Math.max(1, open + (random() - 0.5) * 2)
    const [high, low] = [Math.max(open, close) + random(), Math.min(open, close) - random()]
    const time = 1_600_000_000 + i * 60
    const digits = Number(new Date(time * 1000).toISOString().replace(/\D/g, ''))
    return { time, digits, open, high, low, close, volume: Math.round(random() * 1e5) }
  })
}
