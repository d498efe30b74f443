/*
 * Turns the holdings and shares of a book into the position records that a client shows. For a
 * holding, today's deals are split into money and quantity that came in or went out, and from
 * these follow the quantity before today, its value at the previous close and the profit of today.
 * Funds and bonds take a shorter path, since their records count no deals. Both paths end in the
 * same profit fields, so rounding and percentages agree between them. Nothing here changes the
 * book.
 */
import Decimal from 'decimal.js'
import type { PositionRecord } from '../../../src/net/trade/assetRecords'
import type { Text } from '../../../src/core/texts/texts'
import { hasLoan, loanShareOf, valueOf } from '../../broker/trading/funds'
import { cashFlowOf, costPricesOf, dealsToday, type Holding } from '../../broker/trading/holding'
import { figuresDayAt } from '../../broker/trading/hours'
import { cents, sum } from '../../broker/trading/money'
import type { Deal } from '../../broker/trading/order'
import { amountOf, priceNow, priceOf } from '../../broker/trading/prices'
import { frozenQuantity, mostToSell } from '../../broker/trading/quantities'
import type { Share } from '../../broker/trading/share'
import { venueOf } from '../../broker/trading/venues'
import { multiplierOf } from '../../market/security'
import { exchanges } from '../../market/exchanges'
import { isGrey } from '../../market/permissions'
import { preCloseOfDay } from '../../market/tape'
import { textIn } from '../../service'
import type { Reader } from './orderRecords'

/** Positions, and those that ended today, whose profit still counts. */
export const positionsOf = (reader: Reader): PositionRecord[] => [
  ...[...reader.book.holdings.values()]
    .filter((holding) => holding.quantity || dealsToday(holding, reader.book.now).length)
    .map((holding) => positionRecord(holding, reader)),
  ...reader.book.shares.map((share) => shareRecord(share, reader)),
]

/** Money that some deals have put into the position, or taken out of it. */
const movedBy = (deals: Deal[], side: 'B' | 'S') =>
  sum(deals.filter(({ order }) => order.side === side).map((deal) => cashFlowOf(deal).abs()))

/**
 * Adds up the quantities of one side and gives 0 when there were no such deals. The sum is a plain
 * number, while the money of the same deals is a Decimal.
 */
const quantityOf = (deals: Deal[], side: 'B' | 'S') =>
  deals.reduce((all, { order, quantity }) => all + (order.side === side ? quantity : 0), 0)

/**
 * Also serves a holding that was sold out today. Its quantity and market value are then 0, but its
 * deals still give a profit of today.
 */
function positionRecord(holding: Holding, { book, language }: Reader): PositionRecord {
  const { security, quantity, cost, earned } = holding
  const { code, currency, name } = venueOf(security)
  const deals = dealsToday(holding, book.now)
  const [movedIn, movedOut] = [movedBy(deals, 'B'), movedBy(deals, 'S')]
  // Undoes today's deals to find what was held before them. With 300 now, after buying 200 and
  // selling 100, it is 300 - 200 + 100 = 200.
  const before = quantity - quantityOf(deals, 'B') + quantityOf(deals, 'S')
  // The close must belong to the day whose figures are being shown for this security, so the day
  // comes from figuresDayAt and not from the calendar.
  const preClose = preCloseOfDay(security, figuresDayAt(security, book.now))
  const { costPrice, averagePrice } = costPricesOf(holding)
  const value = cents(valueOf(holding, book.now))
  // Values the quantity from before today's deals, not the present one. What was bought or sold
  // since enters today's profit through movedIn and movedOut, and would count twice if it were
  // here too.
  const preValue = cents(amountOf(preClose, before, security))
  // Clients calculate with the cost price.
  const shownCost = costPrice.times(quantity).times(multiplierOf(security))
  // Take 200 held at a previous close of 10, 100 more bought for 1100, and a price of 12 now, with
  // a multiplier of 1. The value is 3600, so today brings 3600 - 2000 + 0 - 1100 = 500: 2 on each
  // old piece and 1 on each new one.
  const today = value.minus(preValue).plus(movedOut).minus(movedIn)
  // clearProfit makes up the difference between the exact cost and the cost price times the
  // quantity. Hence marketValue less the shown cost, plus clearProfit, equals the holding's profit
  // before rounding: value - cost + earned. Change one of these and the others must follow.
  return {
    market: code,
    symbol: security.symbol,
    stockCode: security.symbol,
    symbolName: textIn(security.name, language),
    marketName: textIn(name, language),
    currency,
    currentAmount: quantity,
    enableAmount: mostToSell(book, security),
    frozenAmount: frozenQuantity(book, security),
    todayBuyAmount: quantityOf(deals, 'B'),
    preAmount: before,
    costPrice: costPrice.toString(),
    averageCostPrice: averagePrice.toString(),
    multiplier: multiplierOf(security),
    latestPrice: priceOf(priceNow(security, book.now), security).toString(),
    marketValue: value.toFixed(2),
    preMarketValue: preValue.toFixed(2),
    // What that price can't tell: the digits that it lacks, and all that a position earned which has ended.
    clearProfit: earned.minus(cost).plus(shownCost).toString(),
    ...profitFields(value.minus(cost).plus(earned), shownCost, today, preValue.plus(movedIn)),
    todayDeltaIn: movedIn.toFixed(2),
    todayDeltaOut: movedOut.toFixed(2),
    loanPercent: hasLoan(book) ? loanShareOf(book, security) : null,
    greyFlag: isGrey(security) ? 1 : 0,
  }
}

/**
 * Expects Decimals that are not yet cut to two places, as the percentages are worked out from
 * them. The two bases differ: the cost for the whole profit, and for today the value before today
 * plus the money put in since.
 */
function profitFields(profit: Decimal, cost: Decimal, today: Decimal, todayBase: Decimal) {
  // Gives a fraction, not a number of percent: 500 on a base of 3100 becomes '0.16129'. Dividing
  // by the absolute base keeps the sign of the profit when the base is negative, and a base of
  // zero gives '0' instead of a division by zero.
  const share = (part: Decimal, whole: Decimal) =>
    whole.isZero() ? '0' : part.div(whole.abs()).toDecimalPlaces(6).toString()
  return {
    holdingBalance: profit.toFixed(2),
    holdingBalancePercent: share(profit, cost),
    todayProfitDBShow: false,
    todayProfitDB: today.toFixed(2),
    todayProfitPercent: share(today, todayBase),
    ...{ todayProfitVar: 1, holdProfitVar: 0 },
  }
}

/**
 * The texts stand in the order simplified Chinese, traditional Chinese, English. The Record type
 * makes the compiler ask for an entry here when a market is added to Share.
 */
const shareMarkets: Record<Share['market'], Text> = {
  FUND: ['基金', '基金', 'Funds'],
  BOND: ['债券', '債券', 'Bonds'],
}

/**
 * Quantities leave as strings here, whereas a holding's record carries numbers. The whole quantity
 * counts as sellable and as held before today.
 */
function shareRecord(share: Share, { book, language }: Reader): PositionRecord {
  const { market, symbol, quantity, costPrice, currency } = share
  // The day is that of the Hong Kong exchange, whatever the currency of the share.
  const today = exchanges.hk.dayAt(book.now)
  const valueOn = (day: number) => cents(share.priceOn(day).times(quantity))
  // Today is measured against the day numbered one lower. As no deals are counted, the difference
  // of the two values is already the profit of today: 100 pieces that go from 1.50 to 1.52 earn
  // 2.00.
  const [value, preValue] = [valueOn(today), valueOn(today - 1)]
  const cost = cents(costPrice.times(quantity))
  return {
    ...{ market, symbol, stockCode: symbol, currency },
    symbolName: textIn(share.name, language),
    marketName: textIn(shareMarkets[market], language),
    currentAmount: quantity.toString(),
    enableAmount: quantity.toString(),
    ...{ frozenAmount: 0, todayBuyAmount: 0, preAmount: quantity.toString(), multiplier: 1 },
    costPrice: costPrice.toString(),
    averageCostPrice: costPrice.toString(),
    latestPrice: share.priceOn(today).toString(),
    marketValue: value.toFixed(2),
    preMarketValue: preValue.toFixed(2),
    clearProfit: '0.00',
    ...profitFields(value.minus(cost), cost, value.minus(preValue), preValue),
    ...{ todayDeltaIn: '0.00', todayDeltaOut: '0.00', loanPercent: null, greyFlag: 0 },
  }
}
