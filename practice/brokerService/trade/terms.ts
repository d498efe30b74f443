/*
 * Answers questions that a client asks before it orders: the fees, the state of the account in one
 * currency, the margin terms of stocks, and the underlyings of options. The fees need a login and
 * the account's state needs its book, while the other two answer from market data without a
 * session. Amounts are reckoned as Decimals and become plain numbers just before they leave.
 */
import type { AccountChange, StockBasicInfo } from '../../../src/net/trade/orderApi'
import type { Broker } from '../../broker/broker'
import { loggedIn } from '../../broker/request'
import { feesOf } from '../../broker/trading/fees'
import { allPower, valueOf, withdrawable } from '../../broker/trading/funds'
import { convert, currencies, sum } from '../../broker/trading/money'
import { amountOf, protectivePrice } from '../../broker/trading/prices'
import { marketOf, venueOf } from '../../broker/trading/venues'
import { familiarCodes } from '../../market/codes'
import type { PracticeMarket, Security } from '../../market/market'
import { marginRatio, shortSelling, supportsNight } from '../../market/permissions'
import { languageOf, textIn, type Service } from '../../service'
import { findSecurity, fromBook, readPrice } from './desk'

/** What an order would cost, and what the broker allows with a stock. */
export const terms = (broker: Broker, market: PracticeMarket): Service => ({
  'POST /api/order/query-trade-fee/v1': loggedIn(broker, (_session, { params, headers }) => {
    const security = findSecurity(market, params)
    // Anything but 'S' counts as a purchase, a missing side included.
    const side = params.entrustSide === 'S' ? 'S' : 'B'
    // A missing or unreadable quantity becomes 0, so NaN does not reach the fees.
    const quantity = Number(params.entrustQty) || 0
    // Without a price, as before a market order, the fees are estimated at the protective price.
    // That price depends on the side, so the side must be settled first.
    const price = readPrice(params.entrustPrice, security) || protectivePrice(security, side, market.now())
    const fees = feesOf(security, side, quantity, amountOf(price, quantity, security))
    return {
      queryTradeFeeVOList: fees.map(({ name, fee }) => ({
        name: textIn(name, languageOf(headers)),
        fee: fee.toNumber(),
      })),
    }
  }),

  /** How the account stands before an order, in the currency of its market. */
  'POST /api/order/query-trade-account-change/v1': fromBook(broker, ({ book }, { params }): AccountChange => {
    // The stock asked about serves just to choose the currency. All positions and all cash of the
    // account count, converted into it.
    const { currency } = venueOf(findSecurity(market, params))
    const positions = [...book.holdings.values()].filter(({ quantity }) => quantity)
    // Takes absolute values, so a position of negative value needs margin too instead of lowering
    // the need of the others. The margin is a function because each security has its own ratio.
    const inAll = (margin: (security: Security) => number) =>
      sum(
        positions.map((one) =>
          convert(valueOf(one, book.now).abs(), venueOf(one.security).currency, currency).times(
            margin(one.security),
          ),
        ),
      )
    const cash = sum(currencies.map((one) => convert(book.cash[one], one, currency)))
    // Here the sign stays, so a position of negative value lowers the net assets.
    const value = sum(
      positions.map((one) => convert(valueOf(one, book.now), venueOf(one.security).currency, currency)),
    )
    // The part of a position that the account must pay itself. A ratio of 60 gives 1 - 60 / 100 =
    // 0.4, so a position worth 10000 needs 4000 at first and 4000 * 0.8 = 3200 to be kept.
    const initial = (security: Security) => 1 - marginRatio(security) / 100
    // Rounding comes after the sums, so the cents lost on single positions do not add up.
    return {
      netAsset: cash.plus(value).toDecimalPlaces(2).toNumber(),
      initMarginValue: inAll(initial).toDecimalPlaces(2).toNumber(),
      maintainMarginValue: inAll((security) => initial(security) * MAINTENANCE)
        .toDecimalPlaces(2)
        .toNumber(),
      enableBalance: allPower(book, currency).toDecimalPlaces(2).toNumber(),
      fetchBalance: withdrawable(book, currency).toDecimalPlaces(2).toNumber(),
    }
  }),

  /** Unknown stocks are left out. */
  'POST /api/stock-listBasicInfo/v1'({ params }): { list: StockBasicInfo[] } {
    // A market that marketOf doesn't know is tried under its own name in lower case.
    const place = marketOf(params.market) ?? String(params.market).toLowerCase()
    const codes = (params.codes ?? []) as string[]
    // An unknown symbol gives an empty array, which flatMap flattens away. The answer can
    // therefore be shorter than the list of codes, and a client must match by symbol, not by
    // place.
    const securities = codes.flatMap((symbol) => market.find(place, symbol) ?? [])
    return { list: securities.map(basicInfo) }
  },

  /** Underlyings of the options that may be traded. */
  'POST /api/order/option-code-white-list/v1': ({ params: { stockCode } }) =>
    familiarCodes.us.filter((code) => !stockCode || code === stockCode).map((code) => ({ stockCode: code })),
})

/** The part of the initial margin below which an account must not fall. */
const MAINTENANCE = 0.8

/**
 * The ratio leaves as a fraction, 60 as 0.6. It is the part that can be borrowed, so it and the
 * initial margin of the account's state add up to 1.
 */
const basicInfo = (security: Security): StockBasicInfo => ({
  symbol: security.symbol,
  mortgageRatio: marginRatio(security) / 100,
  shortSellHoldRatio: shortSelling(security).margin,
  supportNightSession: supportsNight(security),
})
