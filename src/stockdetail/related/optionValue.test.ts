/*
 * Checks the figures sent to have an option valued, and the premium worked out from the result,
 * with one call option as the quote.
 */
import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { QuoteRow } from '../../net/records/quoteRow'
import { daysToExpiry, modelOf, premiumOf } from './optionValue'

const aQuote: Partial<QuoteRow> = {
  symbol: 'A270115C110050',
  priceBase: 2,
  strikePrice: scaled(11_005),
  latestPrice: scaled(120),
  callPutFlag: 1,
  expDate: 20270115,
}
const value = { theoretical_price: 12_345, delta: 0, gamma: 0, vega: 0, theta: 0, rho: 0 }

it('asks for the value of an option in the units of the service, without a rounding error', () => {
  const form = {
    date: '2027-01-05',
    spot_price: 98.765,
    implied_volatility: 34.5,
    risk_free_interest_rate: 4,
  }
  // The strike of 110.05 and the spot price of 98.765 are multiplied by 10,000. From 5 to 15
  // January is 10 days, and the model adds one.
  expect(modelOf(aQuote, form)).toEqual({
    strike_price: 1_100_500,
    spot_price: 987_650,
    implied_volatility: 34.5,
    risk_free_interest_rate: 4,
    call_flag: true,
    to_expire_days: 11,
    american_style: true,
  })
  expect(modelOf(aQuote, { ...form, date: '' })).not.toHaveProperty('to_expire_days')
  expect(modelOf(aQuote, { ...form, spot_price: null })).toBeUndefined()
  // A day past expiry counts as -1 and gives no model; the day of expiry counts as 0 and still has
  // one.
  expect(modelOf(aQuote, { ...form, date: '2027-01-16' })).toBeUndefined()
  expect(daysToExpiry(aQuote, '2027-01-15')).toBe(0)
})

it('tells how far the market is from that value', () => {
  // The price of 1.20 becomes 12,000, and (12,345 - 12,000) / 12,000 × 10,000 is 287.5.
  expect(premiumOf(value, aQuote)?.toFixed(1)).toBe('287.5')
  expect(premiumOf(value, { ...aQuote, latestPrice: scaled(0) })).toBeUndefined()
})
