/** Which bars are in view: from `start` up to, not including, `end`. */
export interface BarWindow {
  start: number
  end: number
  /** Places for bars across the chart; there may be fewer bars. */
  count: number
}

export const DEFAULT_CANDLE_COUNT = 120
const FEWEST = 30
const MOST = 300

/** The newest bars. */
export function newestWindow(length: number, count: number): BarWindow {
  return { start: Math.max(0, length - count), end: length, count }
}

/** Keeps the window on the bars that there are. */
export function within(length: number, { start, end, count }: BarWindow): BarWindow {
  if (end >= length) return newestWindow(length, count)
  return start <= 0 ? { start: 0, end: Math.min(count, length), count } : { start, end, count }
}

/** Shows fewer or more bars around the one at `share` of the chart's width. */
export function zoomWindow(window: BarWindow, length: number, isIn: boolean, share: number): BarWindow {
  const count = Math.min(MOST, Math.max(FEWEST, Math.ceil(window.count * (isIn ? 0.8 : 1.2))))
  const change = Math.min(window.count, length) - count
  const left = Math.trunc(change * share)
  return within(length, { start: window.start + left, end: window.end - (change - left), count })
}

/** Moves by so many bars, towards older ones where that is less than 0. */
export function moveWindow(window: BarWindow, length: number, by: number): BarWindow {
  return within(length, { ...window, start: window.start + by, end: window.end + by })
}
