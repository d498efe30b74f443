/** The value, or the end of the range that it lies beyond. */
export const within = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high)
