import dayjs from 'dayjs'
import { Decimal } from 'decimal.js'
import { formatText2Time } from '../../core/texts/dates'
import { moneyOf } from '../../core/price'
import type { OptionModel, OptionValue } from '../../net/calls/quoteApi'
import type { QuoteRow } from '../../net/records/quoteRow'

type Quote = Partial<QuoteRow>

/** What the user can change about the value of an option. */
export interface OptionForm {
  /** YYYY-MM-DD, or empty. */
  date: string
  spot_price?: number | null
  /** Percent. */
  implied_volatility?: number | null
  risk_free_interest_rate?: number | null
}

const dayOf = (digits: number | undefined) => (digits ? formatText2Time(digits, 'date') : '')
export const expiryOf = ({ expDate }: Quote) => dayOf(expDate)
export const quoteDayOf = ({ latestTime, sQuote }: Quote) => dayOf(sQuote ? sQuote.latestTime : latestTime)

export const daysToExpiry = (quote: Quote, date: string) =>
  date && expiryOf(quote) ? dayjs(expiryOf(quote)).diff(date, 'day') : undefined

/** The service counts prices in ten-thousandths. */
const SCALE = 10_000
const CALL = 1

/**
 * None as long as a value is missing that no option is without, nor for a day on which the option is no more: its
 * figures would be invented.
 */
export function modelOf(quote: Quote, form: OptionForm): OptionModel | undefined {
  const days = daysToExpiry(quote, form.date)
  if (!quote.symbol || !form.spot_price || !form.implied_volatility || (days ?? 0) < 0) return undefined
  return {
    strike_price: new Decimal(moneyOf(quote.strikePrice, quote.priceBase) || 0).times(SCALE).toNumber(),
    spot_price: new Decimal(form.spot_price).times(SCALE).toNumber(),
    implied_volatility: form.implied_volatility,
    risk_free_interest_rate: form.risk_free_interest_rate ?? 0,
    call_flag: quote.callPutFlag === CALL,
    american_style: true,
    ...(days !== undefined && { to_expire_days: days + 1 }),
  }
}

/** How far the theoretical price lies above that of the market, in hundredths of a percent. */
export function premiumOf({ theoretical_price }: OptionValue, quote: Quote): number | undefined {
  const price = moneyOf(quote.latestPrice, quote.priceBase) * SCALE
  return price > 0 ? ((theoretical_price - price) / price) * 10_000 : undefined
}
