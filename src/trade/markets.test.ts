/*
 * Checks that the market names of quotes, orders and the ticket lead to one another, and that a
 * record's stock gets the right id.
 */
import { expect, it } from 'vitest'
import { EXCHANGE_TYPE_TO_MARKET, MARKET_TO_EXCHANGE_TYPE, stockIdOf, tradeMarketOf } from './markets'

// HGT, SGT and OP change to the names quotes use; the others only turn to lower case.
it.each([
  ['HK', '00700', 'hk00700'],
  ['HGT', '600519', 'sh600519'],
  ['SGT', '000001', 'sz000001'],
  ['OP', 'AAPL260116C00200000', 'usoptionAAPL260116C00200000'],
  ['SHB', '900901', 'shb900901'],
  ['FUND', 'HK0000352945', 'fundHK0000352945'],
  ['OSL', 'BTC', 'oslBTC'],
])('finds the stock of a record: %s %s', (market, symbol, id) => {
  expect(stockIdOf({ market, symbol })).toBe(id)
})

// For example, sh gives 6, which gives back sh and also HGT, and HGT with X1 ends as shX1. The
// extra key `op` is not listed, as it would come back as usoption.
it.each(['hk', 'us', 'sh', 'sz', 'usoption'])('leads from %s to the market of orders and back', (market) => {
  const exchangeType = MARKET_TO_EXCHANGE_TYPE[market]!
  expect(EXCHANGE_TYPE_TO_MARKET[exchangeType]).toBe(market)
  expect(stockIdOf({ market: tradeMarketOf(exchangeType)!, symbol: 'X1' })).toBe(`${market}X1`)
})
