/*
 * Turns orders, deals and conditions of the book into the records that clients read. Order lists
 * and order details both start from commonFields, which takes its status from statusOf, so the two
 * cannot disagree about the same order at the same moment. Deals and conditions have builders of
 * their own, and conditions take their status from conditionStatusOf. Nothing here changes the
 * book; times come out as Hong Kong clock text, and names in the reader's language.
 */
import type {
  AttachedOrderRecord,
  ConditionOrderRecord,
  DealRecord,
  OrderDetailRecord,
  OrderRecord,
} from '../../../src/net/trade/orderRecords'
import { pick } from '../../market/chance'
import { dateNumber, dateOf, exchanges, readDayOfTime } from '../../market/exchanges'
import { brokerNumbers } from '../../market/hkBrokers'
import type { Security } from '../../market/market'
import type { Book } from '../../broker/trading/book'
import type { Condition } from '../../broker/trading/condition'
import { canAmend } from '../../broker/trading/desk'
import { isOpenFor } from '../../broker/trading/hours'
import {
  chargedFee,
  dealtAmount,
  dealtQuantity,
  isMarketOrder,
  isWorking,
  waitsForAuction,
  type Deal,
  type Order,
} from '../../broker/trading/order'
import { amountOf, priceOf } from '../../broker/trading/prices'
import { venueOf } from '../../broker/trading/venues'
import { multiplierOf } from '../../market/security'
import { textIn } from '../../service'
import { conditionStatusNames, conditionTypeNames, orderStatusNames, orderTypeNames } from './names'

/** Which account, and in which language it is told. */
export interface Reader {
  /**
   * Its now is the moment at which statusOf judges whether an order waits for the market.
   */
  book: Book
  language: number
}

/** The broker's clocks stand in Hong Kong. */
export const timeText = (time: number) => clockText(exchanges.hk.stamp(time))

/** A time as exchanges write it, as year-month-day hours:minutes:seconds. */
export const clockText = (stamp: number) =>
  String(stamp).replace(/^(....)(..)(..)(..)(..)(..).*/, '$1-$2-$3 $4:$5:$6')

/**
 * Nine zeros stretch the date to the length that clockText splits: 20260708 becomes
 * 20260708000000000, then "2026-07-08 00:00:00", of which the first ten characters stay.
 */
export const dateText = (day: number) => clockText(dateNumber(dateOf(day)) * 1e9).slice(0, 10)

/**
 * The end is looked at before the deals. A cancelled or expired order with a deal is 28 either
 * way; without one it is 30 if cancelled and 33 if expired. An order that has not ended is 20 as
 * soon as it has one deal.
 */
export function statusOf(order: Order, now: number): number {
  const isPart = order.deals.length > 0
  if (order.end === 'filled') return 29
  if (order.end === 'failed') return 31
  if (order.end) return isPart ? 28 : order.end === 'expired' ? 33 : 30
  if (isPart) return 20
  // Without deals, all three must hold for 10: the order works, its market is open for it and it
  // does not wait for an auction. Otherwise it is 1.
  return isWorking(order) && isOpenFor(order, now) && !waitsForAuction(order) ? 10 : 1
}

/**
 * Prices of the book become money only through priceOf and the security, so records should not
 * carry them raw.
 */
const moneyOf = (price: number, security: Security) => priceOf(price, security).toNumber()

/** What all records of an order tell alike. */
function commonFields(order: Order, { book, language }: Reader) {
  const { security, side, type, price, quantity, validity, expiryDate, period } = order
  // Worked out once, so that the number and its name in the record belong together.
  const status = statusOf(order, book.now)
  const dealt = dealtQuantity(order)
  // The amount includes the multiplier, so it is divided out again: 3000 for 2 contracts with a
  // multiplier of 100 is an average of 15. The divisor is at least 1, which gives an order without
  // deals an average of 0 instead of 0 divided by 0.
  const average = dealtAmount(order).div(Math.max(1, dealt)).div(multiplierOf(security))
  return {
    orderId: order.orderId,
    market: venueOf(security).code,
    symbol: security.symbol,
    symbolName: textIn(security.name, language),
    status,
    statusName: textIn(orderStatusNames[status]!, language),
    entrustSide: side,
    entrustPrice: isMarketOrder(order) ? 0 : moneyOf(price, security),
    entrustQty: quantity,
    entrustProp: type,
    entrustPropName: textIn(orderTypeNames[type], language),
    tradePeriod: period,
    createTime: timeText(order.placedAt),
    orderValidity: validity,
    orderExpiryDate: expiryDate,
    businessQty: dealt,
    businessAvgPrice: average.toDecimalPlaces(4).toNumber(),
    modifyFlag: canAmend(order) ? 1 : 0,
  } as const
}

/**
 * Attached orders are told by plainRecord, so the nesting ends after one level. The fields after
 * each spread must stay there: quickFlag replaces the 0 that plainRecord sets.
 */
export function orderRecord(order: Order, reader: Reader): OrderRecord {
  const { attached = [] } = order
  return {
    ...plainRecord(order, reader),
    quickFlag: attached.length ? 1 : 0,
    additionalTodayEntrustList: attached.map((one): AttachedOrderRecord => ({
      ...plainRecord(one, reader),
      additionalOrderId: one.orderId,
      additionalFlag: 1,
    })),
  }
}

/**
 * An order can be cancelled until it has an end, whatever its status says, so one waiting for the
 * market has cancelFlag 1 as well.
 */
function plainRecord(order: Order, reader: Reader): OrderRecord {
  const { book, language } = reader
  return {
    ...commonFields(order, reader),
    updateTime: timeText(order.updatedAt),
    marketName: textIn(venueOf(order.security).name, language),
    accountCode: book.account.fundAccount,
    rejectReason: textIn(order.reason ?? '', language),
    cancelFlag: order.end ? 0 : 1,
    quickFlag: 0,
  }
}

export function orderDetail(order: Order, reader: Reader): OrderDetailRecord {
  const { security, side, price, quantity, shortSell } = order
  // Only Hong Kong orders with at least one deal name brokers; for others both codes stay
  // undefined. The first of the pair is this broker, which is the buyer's code for side 'B' and
  // the seller's otherwise.
  const brokers = security.market === 'hk' && order.deals.length ? brokersOf(order) : undefined
  return {
    ...commonFields(order, reader),
    currency: venueOf(security).currency,
    entrustBalance: isMarketOrder(order) ? 0 : amountOf(price, quantity, security).toNumber(),
    shortSell: shortSell ? 'Y' : 'N',
    buyBrokerCode: brokers?.[side === 'B' ? 0 : 1],
    sellBrokerCode: brokers?.[side === 'B' ? 1 : 0],
    lastUpdateTime: timeText(order.updatedAt),
    failReason: textIn(order.reason ?? '', reader.language),
    businessAmount: dealtAmount(order).toNumber(),
    entrustFee: chargedFee(order).toFixed(2),
  }
}

/** The practice broker has a number like all others. The other side is somebody else each time. */
function brokersOf({ placedAt }: Order): [own: string, other: string] {
  // The first number is the practice broker's own and is kept out of the choice, so that it is not
  // picked from the rest as the other side. Orders placed within the same second give pick the
  // same arguments.
  const [own = '', ...others] = brokerNumbers
  return [own, pick(others, Math.floor(placedAt / 1000), 0)]
}

/** What an order has traded in some of its deals. */
export function dealRecord({ security, side, period }: Order, deals: Deal[], language: number): DealRecord {
  // The deals must not be empty, since the average divides by this quantity without a guard.
  // Quantity, amount and fee all come from the given deals alone, not from the whole order. A
  // buyer's net is amount plus fee, a seller's amount minus fee: 1000 with a fee of 5 gives 1005
  // or 995.
  const quantity = dealtQuantity({ deals })
  const [amount, fee] = [dealtAmount({ deals }), chargedFee({ deals })]
  return {
    market: venueOf(security).code,
    symbol: security.symbol,
    symbolName: textIn(security.name, language),
    currency: venueOf(security).currency,
    entrustSide: side,
    businessAvgPrice: amount.div(quantity).div(multiplierOf(security)).toDecimalPlaces(4).toNumber(),
    businessQty: quantity,
    businessBalance: amount.toNumber(),
    businessNetBalance: (side === 'B' ? amount.plus(fee) : amount.minus(fee)).toNumber(),
    tradePeriod: period,
  }
}

/**
 * A triggered condition must have its placed order, whose end decides between 3, while it lives,
 * and 0, once it is over. A condition without an end counts as waiting and gives 2.
 */
export function conditionStatusOf({ end, placed }: Condition): number {
  if (end === 'triggered') return placed!.end ? 0 : 3
  return { cancelled: 6, expired: 7, failed: -1, waiting: 2 }[end ?? 'waiting']
}

/**
 * Side, quantity and price are those of the order to be placed, while times, reason and cancelFlag
 * are those of the condition itself. A missing stop price is passed on as it is, without
 * conversion.
 */
export function conditionRecord(condition: Condition, language: number): ConditionOrderRecord {
  const { security, order, conditionType, stopPrice } = condition
  const status = conditionStatusOf(condition)
  return {
    orderId: condition.orderId,
    market: venueOf(security).code,
    symbol: security.symbol,
    symbolName: textIn(security.name, language),
    exchangeType: venueOf(security).exchangeType,
    status,
    statusName: textIn(conditionStatusNames[status]!, language),
    entrustSide: order.side,
    entrustPrice: moneyOf(order.price, security),
    entrustQty: order.quantity,
    entrustAmount: amountOf(order.price, order.quantity, security).toNumber(),
    entrustProp: order.type,
    entrustPropName: textIn(orderTypeNames[order.type], language),
    conditionType,
    conditionTypeDesc: textIn(conditionTypeNames[conditionType], language),
    conditionPrice: moneyOf(condition.conditionPrice, security),
    stopPrice: stopPrice && moneyOf(stopPrice, security),
    createTime: timeText(condition.placedAt),
    updateTime: timeText(condition.updatedAt),
    orderValidity: order.validity,
    orderExpiryDate: order.expiryDate,
    modifyFlag: 0,
    cancelFlag: condition.end ? 0 : 1,
    rejectReason: textIn(condition.reason ?? '', language),
  }
}

/** Days are those of the exchange; a weekend belongs to the Friday before. */
export const isSameDay = ({ hours }: Security, a: number, b: number) =>
  readDayOfTime(hours.stamp(a)) === readDayOfTime(hours.stamp(b))
