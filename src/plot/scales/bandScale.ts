/** Places side by side for the bars in view, with room between them. */
export interface BandScale {
  left: number
  width: number
  /** From one bar to the next. */
  step: number
  /** Width of one bar. */
  band: number
  start(i: number): number
  centre(i: number): number
  /** The bar nearest to x. */
  index(x: number): number
}

/** Room between bars, as a share of the way from one to the next. */
const PADDING_INNER = 0.3

export function bandScale(
  count: number,
  { left, width }: { left: number; width: number },
  padding = PADDING_INNER,
): BandScale {
  const step = width / Math.max(1, count - padding)
  const band = step * (1 - padding)
  const first = left + (width - step * (count - padding)) / 2
  return {
    left,
    width,
    step,
    band,
    start: (i) => first + i * step,
    centre: (i) => first + i * step + band / 2,
    index: (x) => Math.max(0, Math.min(count - 1, Math.round((x - first - band / 2) / step))),
  }
}

/** Whole pixels for a bar: an odd number, so that its wick stands in the middle. */
export function barBox({ band, centre }: BandScale) {
  const half = Math.round((band - 1) / 2)
  return {
    width: 2 * half + 1,
    middle: (i: number) => Math.floor(centre(i)),
    x: (i: number) => Math.floor(centre(i)) - half,
  }
}
