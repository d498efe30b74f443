import { Decimal } from 'decimal.js'
import { getUsPrePostFlag } from '../core/session/usSession'
import type { QuoteRow, StockName } from '../net/records/quoteRow'
import type { OrderValidity, TradePeriod } from '../net/trade/orderRecords'
import { isReference } from '../quote'
import {
  ENTRUST_TYPE,
  EXCHANGE_TYPE,
  getDefaultPrice,
  isAtMarket,
  isCondition,
  isTwoWay,
  PRICE_GEAR,
  type ConditionType,
  type EntrustType,
  type ExchangeType,
  type OrderType,
} from '../trade'
import { followedPrice } from './marketPrices'
import {
  offeredConditions,
  offeredOrderTypes,
  offeredValidities,
  typeOfOrder,
  type Circumstances,
} from './offers'

/** An order as the ticket shows it. What is shown is what is sent. */
export interface OrderForm {
  exchangeType?: ExchangeType
  stockCode: string
  stockName: string
  entrustType: EntrustType
  /** Order type, or the condition for which the order waits. Undefined: none is offered. */
  entrustProp?: OrderType | ConditionType
  /** With a condition: the order type that is placed once it is met. */
  entrustProp_sub?: OrderType
  /** Prices are kept as they stand in their fields; empty: none. */
  entrustPrice: string
  conditionPrice: string
  stopPrice: string
  entrustAmount: number | null
  sessionType: TradePeriod
  orderType: OrderValidity
  /** With the validity GTD: year-month-day. */
  validDate: string
  /** What the price follows: a value of `PRICE_GEARS`. */
  priceGear: number
}

/** What the user has set himself, or what the ticket has filled in for him. */
export type Choices = Partial<Omit<OrderForm, 'exchangeType' | 'stockCode' | 'stockName'>>

export interface Scene extends Circumstances {
  stock?: StockName
  quote?: QuoteRow
}

const { BUY, SELL } = ENTRUST_TYPE

/** `filled`: what the ticket begins with for this stock. `chosen` goes before it. */
export function formOf(scene: Scene, filled: Choices, chosen: Choices): OrderForm {
  const { exchangeType, stock, quote, order } = scene
  const set = { ...filled, ...chosen }
  const entrustProp = typeFor(scene, set.entrustProp)
  const isWaiting = isCondition(entrustProp)
  const subTypes = isWaiting ? offeredOrderTypes(scene, entrustProp).map(({ value }) => value) : []
  const validities = offeredValidities(scene, entrustProp).map(({ value }) => value)

  const form: OrderForm = {
    entrustType: BUY,
    conditionPrice: '',
    stopPrice: '',
    entrustAmount: null,
    sessionType: 'AB',
    validDate: '',
    priceGear: PRICE_GEAR.own,
    ...set,
    exchangeType,
    stockCode: stock?.symbol ?? '',
    stockName: quote?.name || stock?.name || '',
    entrustProp,
    entrustProp_sub: subTypes.find((type) => type === set.entrustProp_sub) ?? subTypes[0],
    entrustPrice: priceFor(scene, set, chosen),
    orderType: validities.find((value) => value === set.orderType) ?? validities[0]!,
  }
  if (order) {
    form.entrustType = order.entrustSide === 'B' ? BUY : SELL
    form.sessionType = order.tradePeriod ?? 'N'
    form.validDate = order.orderExpiryDate ?? ''
  } else if (isWaiting || placedType(form) === 'MKT' || isAfterHours(quote)) form.sessionType = 'N'
  return form
}

/**
 * The chosen type while it is offered; else that with which orders of the market begin, or the first one. A condition
 * that is no longer offered leaves none: no order may go out at once that was to wait for its price.
 */
function typeFor(scene: Scene, chosen: OrderForm['entrustProp']) {
  if (scene.order) return typeOfOrder(scene.order)
  const types = offeredOrderTypes(scene).map(({ value }) => value)
  const conditions = offeredConditions(scene).map(({ value }) => value)
  if (isCondition(chosen) && !conditions.some((type) => type === chosen)) return undefined
  const usual = scene.exchangeType === EXCHANGE_TYPE.HK ? 'ELMT' : 'LMT'
  return (
    [...types, ...conditions].find((type) => type === chosen) ??
    types.find((type) => type === usual) ??
    types[0]
  )
}

/**
 * It stands, unless the user lets it follow the market (`changePriceGear`, as long as `canFollow`), or has only quotes for
 * reference and no price of his own. With which price an order begins: `useGivenFigures`.
 */
function priceFor({ quote, order }: Scene, set: Choices, chosen: Choices): string {
  if (set.priceGear && set.priceGear !== PRICE_GEAR.own) return followedPrice(set.priceGear, quote)
  // In extended hours an order follows the newest price of a quote for reference, until the user has one of his own. A
  // price that triggers follows none.
  const isOwn = chosen.entrustPrice !== undefined || !!order || isTwoWay(set.entrustProp)
  const isFollowing = !isOwn && quote && isReference(quote)
  if (isFollowing && getUsPrePostFlag(quote.msInfo, quote.market)) return getDefaultPrice(quote) ?? ''
  return set.entrustPrice ?? ''
}

const isAfterHours = (quote: QuoteRow | undefined) =>
  !!quote && getUsPrePostFlag(quote.msInfo, quote.market) === 'after'

/** The order type that is placed, at once or when the condition is met. */
export function placedType({ entrustProp, entrustProp_sub }: OrderForm): OrderType | undefined {
  if (isCondition(entrustProp)) return entrustProp_sub
  return entrustProp === 'LMT-NIGHT' ? 'LMT' : entrustProp
}

/** The order has a price of its own. */
export function hasPrice(form: OrderForm): boolean {
  return !isAtMarket(placedType(form)) || isTwoWay(form.entrustProp)
}

/** Shares of an option contract: so many as long as nothing else is known. */
export const contractSize = (quote: Partial<QuoteRow> | undefined) => Number(quote?.multiplier) || 100

/** What the order comes to, in the stock's currency. */
export function moneyOf(form: OrderForm, quote?: Partial<QuoteRow>): string {
  const { exchangeType, entrustPrice, entrustAmount } = form
  if (!hasPrice(form) || !Number(entrustPrice) || !entrustAmount) return ''
  const isPennyStock = exchangeType === EXCHANGE_TYPE.US && Number(entrustPrice) < 1
  const shares = new Decimal(entrustAmount).times(
    exchangeType === EXCHANGE_TYPE.USOP ? contractSize(quote) : 1,
  )
  return shares.times(entrustPrice).toFixed(isPennyStock ? 4 : 2)
}

/** Whole lots, rounded down. */
export const wholeLots = (quantity: number, lot: number) => (lot ? quantity - (quantity % lot) : 0)

/** An order takes no more. */
export const MOST = 9_999_999_999

/** The next whole lots up or down, at least one. */
export function nextQuantity(quantity: number | null, lot: number, direction: 'minus' | 'plus'): number {
  const now = quantity ?? 0
  if (direction === 'plus') return Math.min(wholeLots(now, lot) + lot, MOST)
  return Math.max(wholeLots(now - 1, lot), lot)
}
