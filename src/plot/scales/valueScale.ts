import type { Range } from './range'

/** Values to pixels and back. Values outside the range go on in a straight line. */
export interface ValueScale {
  y(value: number): number
  value(y: number): number
}

/** Maps a range onto the pixels from `bottom` up to `top`. A range without a span lies in their middle. */
export function valueScale({ min, max }: Range, bottom: number, top: number): ValueScale {
  const perValue = (top - bottom) / (max - min)
  return max === min
    ? { y: () => (bottom + top) / 2, value: () => min }
    : {
        y: (value) => bottom + (value - min) * perValue,
        value: (y) => min + (y - bottom) / perValue,
      }
}
