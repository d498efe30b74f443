import { $color } from '../../core/theme/color'
import { formatPercent, formatStockPrice } from '../../core/texts/formatters'
import type { Range } from './range'

/** What neither rose nor fell. */
export const CHART_GRID_COLOR = '#6d6d6d'

/** A label of a value axis. */
export interface ScaleLabel {
  value: number
  text: string
  /** On the right of the chart. */
  percent?: string
  color?: string | null
}

/** To a unit of money. Cheap stocks have few: a label stands where its price is, and not twice. */
const PRICES = 1000

/** Evenly spaced labels, from the lowest to the highest price. */
export function calcPriceScaleTicks(
  { min, max }: Range,
  count: number,
  base: number,
  isColored: boolean,
): ScaleLabel[] {
  const prices = Array.from({ length: count }, (_, i) => min + (i * (max - min)) / (count - 1))
  const distinct = new Set(prices.map((price) => Math.round(price * PRICES) / PRICES))
  const possible = [...distinct].filter((price) => price >= 0)
  return possible.map((value) => {
    return {
      value,
      text: formatStockPrice(value),
      percent: formatPercent(((value - base) / base) * 100, { divisor: 1 }),
      color: isColored ? changeColor(value - base) : null,
    }
  })
}

function changeColor(change: number) {
  return change > 0 ? $color.riseColor : change < 0 ? $color.fallColor : CHART_GRID_COLOR
}
