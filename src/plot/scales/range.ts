export interface Range {
  min: number
  max: number
}

/** The least and the greatest of the values that are numbers; both 0 where there are none. */
export function rangeOf(...lists: Iterable<number>[]): Range {
  let min = Infinity
  let max = -Infinity
  for (const list of lists)
    for (const value of list) {
      if (value < min) min = value
      if (value > max) max = value
    }
  return min > max ? { min: 0, max: 0 } : { min, max }
}

/** Both ends moved out by a share of the span. */
export function widen({ min, max }: Range, share: number): Range {
  const margin = (max - min) * share
  return { min: min - margin, max: max + margin }
}
