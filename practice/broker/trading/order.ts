import type Decimal from 'decimal.js'
import type { Text } from '../../../src/core/texts/texts'
import type { OrderValidity, TradePeriod } from '../../../src/net/trade/orderRecords'
import type { Security } from '../../market/market'
import { ZERO } from './money'

export type Side = 'B' | 'S'

/** "ELMT" takes up to ten prices of the book, "SP" drops what is left then, "AM" and "AL" trade in auctions. */
export type OrderType = 'LMT' | 'ELMT' | 'SP' | 'MKT' | 'AL' | 'AM'

/** Those that the broker takes, by the code of the market. */
export const orderTypesIn: Record<string, readonly OrderType[]> = {
  HK: ['ELMT', 'LMT', 'SP', 'MKT', 'AL', 'AM'],
  US: ['LMT', 'MKT'],
  HGT: ['LMT'],
  SGT: ['LMT'],
  OP: ['LMT', 'MKT'],
}

/** Something that an order has traded. */
export interface Deal {
  order: Order
  time: number
  /** As the market writes prices. */
  price: number
  quantity: number
  /** Price times quantity, to the cent. */
  amount: Decimal
  fee: Decimal
}

/** What a customer asks for. */
export interface Wish {
  security: Security
  side: Side
  type: OrderType
  /** The worst price at which it may trade, as the market writes prices; of no meaning for market orders. */
  price: number
  quantity: number
  validity: OrderValidity
  /** Of good-till-date orders: year-month-day. */
  expiryDate: string | null
  period?: TradePeriod
  shortSell: boolean
}

export interface Order extends Wish {
  orderId: string
  placedAt: number
  updatedAt: number
  endsAt: number
  /** Oldest first. */
  deals: Deal[]
  /** Nothing while it is in the market. */
  end?: 'filled' | 'cancelled' | 'expired' | 'failed'
  reason?: Text
  /** An auction order that has had its auction. */
  isPastAuction?: boolean
  /** It waits until that order is filled. */
  attachedTo?: Order
  /** Those that wait for this one. */
  attached?: Order[]
}

/** Orders whose price the broker sets, not the customer. */
export const isMarketOrder = ({ type }: Pick<Order, 'type'>) => type === 'MKT' || type === 'AM'

/** It trades in the next auction only. */
export const waitsForAuction = ({ type, isPastAuction }: Order) =>
  (type === 'AL' || type === 'AM') && !isPastAuction

export const isLive = (order: Order) => !order.end

/** It stands in the market, and not only with the broker. */
export const isWorking = ({ end, attachedTo }: Order) => !end && (!attachedTo || attachedTo.end === 'filled')

export const dealtQuantity = ({ deals }: Pick<Order, 'deals'>) =>
  deals.reduce((all, { quantity }) => all + quantity, 0)

export const openQuantity = (order: Order) => (order.end ? 0 : order.quantity - dealtQuantity(order))

export const dealtAmount = ({ deals }: Pick<Order, 'deals'>) =>
  deals.reduce((all, { amount }) => all.plus(amount), ZERO)

export const chargedFee = ({ deals }: Pick<Order, 'deals'>) =>
  deals.reduce((all, { fee }) => all.plus(fee), ZERO)
