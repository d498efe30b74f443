/** Percentages count in hundredths of a percent, and so ratios in ten-thousandths. */
export const percentOf = (part: number, whole: number) => (whole ? Math.round((part / whole) * 10_000) : 0)
