/** The tick sizes of a market: a ladder of price ranges for each kind of security. */
export interface SpreadTable {
  /** All numbers of the ladders are scaled by 10 to this power. */
  priceBase: number
  spreadTabe: SpreadLadder[]
}

export interface SpreadLadder {
  /** Names the ladder; a quote row carries the name of its own. */
  stc: number | string
  data: { from: number; to: number; value: number }[]
}

export interface PriceStep {
  minusStep: number
  plusStep: number
}

const both = (step: number): PriceStep => ({ minusStep: step, plusStep: step })

/**
 * How far the next lower and the next higher price lie from a price. `market` is a market's code or the
 * order ticket's exchange type. Nothing when the stock's ladder isn't in the table: no step is known then.
 */
export function getPriceStep(
  market: string | number,
  stc: SpreadLadder['stc'] | undefined,
  table: SpreadTable | undefined,
  price: number | string,
): PriceStep | undefined {
  const value = Number(price)
  if (market === 5 && value < 1) return both(0.0001)
  if (market === 51) return both(value < 3 ? 0.01 : 0.05)
  if ((market !== 0 && market !== 'hk') || !stc || !table) return both(0.01)

  const ladder = table.spreadTabe.find((one) => String(one.stc) === String(stc))?.data
  if (!ladder) return undefined

  // Dividing two whole numbers gives the decimal's nearest double, so the bounds compare exactly.
  const unscaled = (scaled: number) => scaled / 10 ** table.priceBase
  const top = unscaled(Math.max(...ladder.map(({ to }) => to)))
  const step = { minusStep: value > top ? 5 : 0.001, plusStep: value >= top ? 5 : 0.001 }
  for (const rung of ladder) {
    const from = unscaled(rung.from)
    const to = unscaled(rung.to)
    if (from <= value && value < to) step.plusStep = unscaled(rung.value)
    if (from < value && value <= to) step.minusStep = unscaled(rung.value)
  }
  return step
}
