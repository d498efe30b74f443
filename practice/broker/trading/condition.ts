/** Orders that the broker keeps until the price meets a condition. */
import type { Text } from '../../../src/core/texts/texts'
import type { Security } from '../../market/market'
import type { Order, Side } from './order'

export interface Condition {
  orderId: string
  security: Security
  conditionType: ConditionType
  /** Prices are written as the market writes them. */
  conditionPrice: number
  /** Of the two-way types: the price of the order that ends a loss. */
  stopPrice?: number
  /** What is placed then. Its price is also the one that takes the profit of a two-way type. */
  order: Pick<Order, 'side' | 'type' | 'price' | 'quantity' | 'validity' | 'expiryDate'>
  placedAt: number
  updatedAt: number
  endsAt: number
  end?: 'triggered' | 'cancelled' | 'expired' | 'failed'
  reason?: Text
  /** What was placed. */
  placed?: Order
  /** It ends the position that this order has opened. */
  guards?: Order
}

/** Numbers of the two kinds of trading systems that brokers have; they mean the same. */
export const conditionTypes = { rises: [30, 40], falls: [31, 41], stop: [32, 42], twoWay: [33, 43] } as const

export type ConditionType = (typeof conditionTypes)[keyof typeof conditionTypes][number]

export const isOneOf = (types: readonly number[], { conditionType }: Pick<Condition, 'conditionType'>) =>
  types.includes(conditionType)

interface Trigger {
  /** The price has to come from below. */
  isRise: boolean
  price: number
  /** Of the order that is placed then. */
  orderPrice: number
}

export function triggersOf(condition: Condition): Trigger[] {
  const { conditionPrice: price, stopPrice, order } = condition
  if (isOneOf(conditionTypes.twoWay, condition))
    return [
      { isRise: true, price: order.price, orderPrice: order.price },
      { isRise: false, price, orderPrice: stopPrice! },
    ]
  const isRise = isOneOf(conditionTypes.stop, condition)
    ? order.side === ('B' satisfies Side)
    : isOneOf(conditionTypes.rises, condition)
  return [{ isRise, price, orderPrice: order.price }]
}

export const isMet = ({ isRise, price }: Trigger, { high, low }: { high: number; low: number }) =>
  isRise ? high >= price : low <= price
