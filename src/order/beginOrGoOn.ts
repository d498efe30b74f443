import { idOf } from '../core/session/stockId'
import type { StockChoice } from '../quote'
import { ENTRUST_TYPE } from '../trade'
import type { Choices } from './orderForm'

const { BUY, SELL } = ENTRUST_TYPE

/** Not "--", nor nought. */
export const isPrice = (text: string | undefined): text is string => Number(text) > 0

/** An order in the making. It begins with the choice of a stock, and all of it belongs to that. */
export interface Held {
  choice?: StockChoice
  /** What the user said of it with his choice. It is filled in once there is a quote. */
  trade?: StockChoice['trade']
  /** What the ticket has filled in, from the stock's first quote or from the order that is amended. */
  filled: Choices
  chosen: Choices
  /** The user sells a position. */
  isPosition?: boolean
  /** A quantity is being worked out: until it is known the order has none. Tells whether it comes to any. */
  counting?: Promise<boolean | undefined>
  /** It has gone to the broker, and the user has set nothing but its side since. */
  isSent?: boolean
  /** The order that has made way for this one. */
  before?: Held
}

/**
 * The order in a ticket once its user has made a choice, or more is known of that.
 *
 * | if he …                                      | an order …                                      |
 * | -------------------------------------------- | ----------------------------------------------- |
 * | searches a stock, or says what to do with it | begins                                          |
 * | turns to another stock on screen             | begins                                          |
 * | turns back to that of before his search      | comes back; if it was sent, the next one begins |
 * | wants to trade that of the ticket            | goes on; if it was sent, the next one begins    |
 * | only clicks into a panel that shows it       | goes on                                         |
 * | turns to what cannot be traded               | goes on                                         |
 */
export function beginOrGoOn(choice: StockChoice, now: Held): Held {
  const { text, stock, trade } = choice
  const isSameChoice = choice.id === now.choice?.id
  if (stock?.isTradable === false) {
    const none = { ...choice, stock: undefined, isMissing: true }
    if (text) return beginOrGoOn(none, now)
    return isSameChoice ? (orderBefore(now) ?? begin(none, now)) : now
  }

  const isNewOrder = !!(text || trade?.side || trade?.amount)
  const isOf = (order: Held) => !!stock && !!order.choice?.stock && idOf(order.choice.stock) === idOf(stock)

  let before = orderBefore(now)
  while (before && !before.choice?.stock) before = before.before
  if (before && !before.isSent && !isNewOrder && isOf(before)) return goOn(before, choice)
  if (isSameChoice) return { ...now, choice }
  if (isNewOrder || !isOf(now)) return begin(choice, now)
  if (now.isSent && !choice.isBrought) return begin(choice, now)
  return trade ? goOn(now, choice) : { ...now, choice }
}

/** Undefined once the user has filled in something since: he means that. */
function orderBefore({ choice, chosen, before }: Held) {
  const isTouched = Object.keys(chosen).some((name) => name !== 'entrustType')
  return choice?.stock || isTouched ? undefined : before
}

function begin(choice: StockChoice, now: Held): Held {
  const { text, trade } = choice
  const hasStock = !!now.choice?.stock
  const side = trade?.side ? { buy: BUY, sell: SELL }[trade.side] : now.chosen.entrustType
  return {
    choice,
    trade,
    filled: {},
    chosen: text && !hasStock ? unsaid(now.chosen) : { entrustType: side ?? BUY },
    isPosition: trade?.isPosition,
    before: hasStock ? { ...now, before: undefined, counting: undefined } : now,
  }
}

/**
 * Figures typed before a stock was found may be for the next code or not: neither they nor those of now go out until the
 * user has typed them again.
 */
const unsaid = (chosen: Choices): Choices => ({
  ...chosen,
  ...('entrustPrice' in chosen && { entrustPrice: '' }),
  ...('entrustAmount' in chosen && { entrustAmount: null }),
})

/** Figures that the user has set himself stay, unless he names others. Prices of the ticket are those of now. */
function goOn(order: Held, choice: StockChoice): Held {
  const chosen = { ...order.chosen }
  const isNamed = isPrice(choice.trade?.price)
  if (isNamed) delete chosen.priceGear
  if (isNamed || chosen.entrustPrice === '') delete chosen.entrustPrice
  if (chosen.entrustAmount === null) delete chosen.entrustAmount
  const { entrustAmount } = order.filled
  return { ...order, choice, trade: choice.trade, chosen, filled: { entrustAmount } }
}
