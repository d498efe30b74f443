import { at } from '../../core/at'
import type { BandScale } from './bandScale'

/** A part of the plot's width. */
export interface Column {
  x: number
  width: number
}

export function evenColumns(plot: { left: number; width: number }, count: number): Column[] {
  const width = plot.width / count
  return Array.from({ length: count }, (_, i) => ({ x: plot.left + i * width, width }))
}

/** A point of a line; the digits YYYYMMDDHHmmssSSS. */
interface Timed {
  latestTime: number
}

const dayOf = ({ latestTime }: Timed) => Math.floor(latestTime / 1e9)

/** The days of a line. One that was cut short takes less room, and the last one has room for all its minutes. */
export function dayColumns(
  data: readonly Timed[],
  { start, step }: BandScale,
  plot: { left: number; right: number },
  minutes: number,
): Column[] {
  const firsts = data.flatMap((bar, i) => (i && dayOf(bar) === dayOf(at(data, i - 1)) ? [] : [i]))
  return firsts.map((first, i) => {
    const x = first ? start(first) : plot.left
    const next = firsts[i + 1]
    const end =
      next !== undefined
        ? start(next)
        : Math.min(plot.right, Math.max(start(data.length), x + minutes * step))
    return { x, width: end - x }
  })
}
