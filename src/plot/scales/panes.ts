import { at } from '../../core/at'

/** Pixels from the top of the chart. */
export interface PaneRange {
  start: number
  end: number
}

/** Of the price pane, and of the sub-charts below it. */
export type PaneHeights = readonly [number, ...number[]]

const SUB_CHART = 0.2

/** There is room for four sub-charts. */
export function calcPartHeights(height: number, subCharts: number): PaneHeights {
  const subHeight = Math.round(SUB_CHART * height)
  return [height - subCharts * subHeight, ...Array<number>(subCharts).fill(subHeight)]
}

export function getPartRange(partHeights: readonly number[], index: number): PaneRange {
  const start = partHeights.slice(0, index).reduce((sum, height) => sum + height, 0)
  return { start, end: start + at(partHeights, index) }
}
