import { Decimal } from 'decimal.js'

/** A position that is to end within the day, as its stops see it. */
export interface StoppedPosition {
  orderId: string
  buyPrice: string
  buyAmount: number
  /** The leverage: so many times a move of the price counts. */
  heaverRatio: string
}

/** Ratios in percent, as typed. */
export interface StopForm {
  stopLossRate: string
  stopWinRate: string
  isStopProfit: 0 | 1
}

/** Keeps a number of at most two decimals, without zeros before it. */
export const correctRatio = (typed: string) =>
  (/\d+(\.\d{0,2})?/.exec(typed)?.[0] ?? '').replace(/^0+(?=\d)/, '')

const isWithin = (ratio: string, most: number) => /^\d+(\.\d+)?$/.test(ratio) && Number(ratio) <= most

/** Which of the two is not possible. */
export function findFault({
  stopLossRate,
  stopWinRate,
  isStopProfit,
}: StopForm): 'loss' | 'profit' | undefined {
  if (!isWithin(stopLossRate, 80)) return 'loss'
  return isStopProfit && !isWithin(stopWinRate, 10_000) ? 'profit' : undefined
}

/** The price at which a ratio ends the position, and what that costs or earns; both empty without a ratio. */
export function estimate(
  { buyPrice, buyAmount, heaverRatio }: StoppedPosition,
  ratio: string,
  direction: 1 | -1,
) {
  if (!Number(ratio)) return { price: '', money: '' }
  const bought = new Decimal(buyPrice)
  const move = bought.times(ratio).div(100).div(heaverRatio)
  return { price: bought.plus(move.times(direction)).toFixed(2), money: move.times(buyAmount).toFixed(2) }
}

const fraction = (ratio: string) => new Decimal(ratio || 0).div(100).toNumber()

export const stopRequest = (
  { orderId }: StoppedPosition,
  { isStopProfit, stopLossRate, stopWinRate }: StopForm,
) => ({
  orderId,
  isStopProfit,
  stopLossRate: fraction(stopLossRate),
  stopWinRate: isStopProfit ? fraction(stopWinRate) : 0,
})
