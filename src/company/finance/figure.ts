import { numberOf } from '../../core/texts/formatters'
import type { NumberLike } from '../../core/numbers'

/** A figure as a number; undefined where there is none, however the service says so. */
export function figureOf(value: NumberLike): number | undefined {
  const figure = numberOf(value)
  return Number.isNaN(figure) ? undefined : figure
}

/** Statements come in units (0 or no scale), thousands (1) or millions. */
export const scaleOf = (unit: number | undefined) => (!unit ? 1 : unit === 1 ? 1e3 : 1e6)

/** To two decimals. Where a figure is missing, so is its rounding. */
export const round = (value: number | undefined) =>
  value === undefined ? undefined : Math.round(value * 100) / 100
