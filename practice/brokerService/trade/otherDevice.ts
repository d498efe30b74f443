/*
 * Lets a test or a user change an account's orders from outside the client, with no login and no
 * trade password. One request serves for both purposes: a symbol places or attaches an order, and
 * without one an existing order is amended or cancelled. Either way the work runs inside
 * trading.act and answers with the id of the order.
 */
import type { Broker } from '../../broker/broker'
import { refuse } from '../../broker/refusals'
import { amendOrder, attachOrder, cancelOrder, placeOrder } from '../../broker/trading/desk'
import { isMarketOrder } from '../../broker/trading/order'
import { priceOf } from '../../broker/trading/prices'
import { refuseTrade } from '../../broker/trading/refusals'
import type { PracticeMarket } from '../../market/market'
import type { Service } from '../../service'
import { readPrice, readWish } from './desk'

/** The customer trades elsewhere: on his phone, or by telephone with the broker. */
export const otherDevice = (broker: Broker, market: PracticeMarket): Service => ({
  /** With a stock: places an order. Else changes one, by default the newest that waits. */
  'POST /practice/orders': ({ params }) => {
    const { account } = broker.findAccount(params.account)
    if (!account) throw refuse('unknownAccount')
    if (params.symbol) {
      // The defaults come first, so that any field of the request replaces them.
      const order = { entrustSide: 'B', entrustProp: 'LMT', market: 'HK', ...params }
      const wish = readWish(market, order)
      return broker.trading.act(account, (book) => ({
        orderId: (params.attachedTo ? attachOrder(book, params.attachedTo, wish) : placeOrder(book, wish))
          .orderId,
      }))
    }
    return broker.trading.act(account, (book) => {
      // The search runs from the end, where the newest orders stand. A given id also finds orders
      // that have ended; without one they are passed over.
      const order = book.orders.findLast(({ end, orderId }) =>
        params.orderId ? orderId === params.orderId : !end,
      )
      if (!order) throw refuseTrade('unknownOrder')
      const { orderId, security, quantity } = order
      if (params.cancel) cancelOrder(book, orderId)
      else {
        // Without a new price the old one is turned back into text, the form that readPrice takes,
        // so a request can change the quantity alone.
        const price =
          params.entrustPrice ?? (isMarketOrder(order) ? 0 : priceOf(order.price, security).toString())
        amendOrder(book, orderId, {
          price: readPrice(price, security),
          quantity: Number(params.entrustQty ?? quantity),
        })
      }
      return { orderId }
    })
  },
})
