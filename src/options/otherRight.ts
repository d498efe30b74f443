/** The put of the same strike and expiry as a call, and the other way round. Other ids stay. */
export const otherRight = (stockId: string) =>
  stockId.replace(
    /^(\D+\d+)([CP])(\d+)$/,
    (_, series, right, strike) => series + (right === 'C' ? 'P' : 'C') + strike,
  )
