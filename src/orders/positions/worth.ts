import { Decimal } from 'decimal.js'
import type { NumberLike } from '../../core/numbers'
import { UsSession } from '../../core/session/usSession'
import type { QuoteRow } from '../../net/records/quoteRow'
import type { AssetDetailRecord, PositionRecord } from '../../net/trade/assetRecords'
import { usSessionOf } from '../../quote'
import { exactPrice, newestPrice } from '../../trade'

/**
 * What a position is worth at the prices of now, and what it has earned: in its own currency, rates as fractions.
 * NaN for what can't be told.
 */
export interface Worth {
  value: Decimal
  /** At the close before. */
  previous: Decimal
  /** What of the value secures a loan. */
  mortgage: Decimal
  today: Decimal
  todayRate: Decimal
  profit: Decimal
  profitRate: Decimal
}

const NONE = new Decimal(NaN)

/** Amounts come as numbers or texts. A missing one is not a number, an empty one is nought. */
export const amountOf = (amount: NumberLike | Decimal) =>
  Number.isFinite(Number(amount)) ? new Decimal(amount || 0) : NONE

const PRICED = ['hk', 'us', 'sh', 'sz', 'sg', 'usoption', 'option']
/** Prices tell what has been earned. Of others, such as funds, the broker does, and nobody for today. */
export const isPriced = (market: string) => PRICED.includes(market)

/** `market` as the quote service has it. Without a price in the quote, the broker's own value counts. */
export function worthOf(position: PositionRecord, market: string, quote?: QuoteRow): Worth {
  const amount = (name: keyof PositionRecord) => amountOf(position[name] as NumberLike)
  /** Of what was there before, came or went, the broker may leave out what is nought. */
  const moved = (name: keyof PositionRecord) => amountOf((position[name] ?? 0) as NumberLike)
  const multiplier = amount('multiplier')
  const valueAt = (price: Decimal | undefined, quantity: Decimal) => price?.times(quantity).times(multiplier)

  const value = valueAt(quote && newestPrice(quote), amount('currentAmount')) ?? amount('marketValue')
  const held = { value, previous: moved('preMarketValue'), mortgage: value.times(amount('loanPercent')) }
  if (!isPriced(market))
    return {
      ...held,
      today: NONE,
      todayRate: NONE,
      profit: amount('holdingBalance'),
      profitRate: amount('holdingBalancePercent'),
    }

  const cost = amount('costPrice').times(amount('currentAmount')).times(multiplier)
  const profit = value.minus(cost).plus(moved('clearProfit'))
  return {
    ...held,
    ...todayOf(),
    profit,
    profitRate: cost.isZero() ? NONE : profit.div(cost.abs()),
  }

  function todayOf(): Pick<Worth, 'today' | 'todayRate'> {
    if (position.todayProfitDBShow)
      return { today: amount('todayProfitDB'), todayRate: amount('todayProfitPercent') }
    const before = valueAt(quote && priceBefore(quote), moved('preAmount')) ?? held.previous
    const today = value
      .minus(before)
      .plus(moved('todayDeltaOut'))
      .minus(moved('todayDeltaIn'))
      .times(amount('todayProfitVar'))
      .plus(moved('holdingBalance').times(moved('holdProfitVar')))
    const invested = before.plus(moved('todayDeltaIn')).abs()
    return { today, todayRate: invested.isZero() ? NONE : today.div(invested) }
  }
}

/** The price from which the day counts. Before New York opens, that is the last one of the regular session. */
function priceBefore({ msInfo, latestPrice, preClose, priceBase }: QuoteRow) {
  const isEarly = usSessionOf(msInfo?.status) === UsSession.PRE
  return exactPrice(isEarly ? latestPrice : preClose, priceBase)
}

type Rates = AssetDetailRecord['exchangeRateMap'] | undefined

/** NaN without an exchange rate. */
export const convert = (amount: Decimal, from: string, to: string, rates: Rates) =>
  from === to ? amount : amount.times(amountOf(rates?.[from + to] || undefined))

/**
 * The sum of an amount over positions in any currencies: in the wanted one, and beside it in each of which there is no
 * exchange rate. Neither may be left out, nor added as if it were the same money.
 */
export function totalOf<Position extends { currency: string }>(
  positions: readonly Position[],
  amountIn: (position: Position) => Decimal,
  currency: string,
  rates: Rates,
): Map<string, Decimal> {
  const sums = new Map([[currency, new Decimal(0)]])
  for (const position of positions) {
    const amount = amountIn(position)
    const converted = convert(amount, position.currency, currency, rates)
    const [into, part] = converted.isNaN() ? [position.currency, amount] : [currency, converted]
    if (!amount.isZero()) sums.set(into, part.plus(sums.get(into) ?? 0))
  }
  return sums
}
