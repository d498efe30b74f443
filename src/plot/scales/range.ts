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

/** Both ends moved out to round numbers, about ten steps apart. */
export function roundOut({ min, max }: Range): Range {
  const step = roundStep((max - min) / 10)
  if (!step) return { min, max }
  const range = { min: Math.floor(min / step) * step, max: Math.ceil(max / step) * step }
  return roundStep((range.max - range.min) / 10) === step ? range : roundOut(range)
}

/** The nearest of 1, 2, 5 and 10 times a power of ten. */
function roundStep(size: number): number {
  if (!size) return 0
  const power = 10 ** Math.floor(Math.log10(size))
  const digits = size / power
  return power * (digits >= Math.sqrt(50) ? 10 : digits >= Math.sqrt(10) ? 5 : digits >= Math.SQRT2 ? 2 : 1)
}
