/** A position that ends itself: when it has lost or won so much since the order that opened it. */
import type { Book } from './book'
import { cancelCondition, placeCondition } from './conditions'
import { findOrder } from './desk'
import { dealtAmount, dealtQuantity } from './order'
import { refuseTrade } from './refusals'
import { multiplierOf } from '../../market/security'

interface Ratios {
  /** Shares of the price; 0 for none. */
  loss: number
  win: number
}

const isRatio = (ratio: number, most: number) => ratio >= 0 && ratio <= most

/** Takes the place of what was set for the order before. */
export function setStopRatios(book: Book, orderId: unknown, { loss, win }: Ratios) {
  const order = findOrder(book, orderId)
  const quantity = dealtQuantity(order)
  if (order.side !== 'B' || !quantity) throw refuseTrade('notChangeable')
  if (!isRatio(loss, 0.8) || !isRatio(win, 100)) throw refuseTrade('badRatio')
  const old = book.conditions.find(({ end, guards }) => !end && guards === order)
  if (old) cancelCondition(book, old.orderId)
  if (!loss && !win) return

  const { security } = order
  const { ladder, priceBase } = security
  const paid = dealtAmount(order).div(quantity).div(multiplierOf(security)).toNumber()
  const priceAt = (change: number) => ladder.priceAt(ladder.indexOf(paid * (1 + change) * 10 ** priceBase))
  const [stopPrice, winPrice] = [priceAt(-loss), priceAt(win)]
  const condition = placeCondition(book, {
    ...{ security, side: 'S', type: 'LMT', quantity, validity: 'DAY', expiryDate: null, shortSell: false },
    price: win ? winPrice : stopPrice,
    ...(loss && win
      ? { conditionType: 33, conditionPrice: stopPrice, stopPrice }
      : { conditionType: win ? 30 : 31, conditionPrice: win ? winPrice : stopPrice }),
  })
  condition.guards = order
}
