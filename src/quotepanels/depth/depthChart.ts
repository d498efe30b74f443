import type { Scaled } from '../../core/price'
import type { DepthLevel } from '../../net/push/quotePush'
import { rangeOf, valueScale } from '../../plot'

interface DepthPoint {
  price: number
  size: number
}

const pointOf = ({ price, size }: DepthLevel): DepthPoint => ({ price: Number(price as Scaled), size })

/** Above the largest size stays a little room. */
const HEADROOM = 1.05

/** What stands on offer at each price, as lines over the prices. Both lists go from the best price outwards. */
export function layDepth(
  bids: readonly DepthLevel[],
  asks: readonly DepthLevel[],
  width: number,
  height: number,
) {
  const [bid, ask] = [bids.map(pointOf), asks.map(pointOf)]
  const all = [...bid, ...ask]
  const range = rangeOf(all.map(({ price }) => price))
  const largest = Math.max(0, ...all.map(({ size }) => size))
  const prices = valueScale(range, 0, width)
  const sizes = valueScale({ min: 0, max: HEADROOM * largest }, height, 0)
  const [x, y] = [prices.y, sizes.y]

  const lineOf = (points: readonly DepthPoint[]) =>
    points.map(({ price, size }, place) => `${place ? 'L' : 'M'}${x(price)} ${y(size)}`).join('')
  const areaOf = (points: readonly DepthPoint[], end: number) =>
    points.length
      ? `M${x(points[0]!.price)} ${height}${lineOf(points).replace('M', 'L')}L${end} ${height}z`
      : ''

  return {
    bid,
    ask,
    range,
    largest,
    x,
    y,
    priceAt: prices.value,
    lines: { bid: lineOf(bid), ask: lineOf(ask) },
    areas: { bid: areaOf(bid, 0), ask: areaOf(ask, width) },
  }
}

/** The point whose step a price lies on; nothing between the best bid and the best ask. */
export function pointAt(price: number, bid: readonly DepthPoint[], ask: readonly DepthPoint[]) {
  if (bid.length && price <= bid[0]!.price) {
    const next = bid.findIndex((point, place) => place > 0 && point.price <= price)
    return { side: 'bid' as const, ...(bid[next] ?? bid.at(-1)!) }
  }
  if (ask.length && price >= ask[0]!.price) {
    const next = ask.findIndex((point) => point.price > price)
    return { side: 'ask' as const, ...(ask[next - 1] ?? ask.at(-2) ?? ask[0]!) }
  }
  return undefined
}

/** A size as the chart writes it. */
export function sizeText(size: number): string {
  if (size >= 1e6) return `${(size / 1e6).toFixed(2)} M`
  return size >= 1e4 ? `${(size / 1000).toFixed(2)}K` : Math.round(size).toLocaleString('en-US')
}
