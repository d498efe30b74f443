/*
 * Answers the requests that place, amend, cancel and list orders, and those that ask how much
 * could be traded. Changes go through unlocked and do their work on the book inside act; lists and
 * limits read it through fromBook. A new order passes the user's risk confirmations, then the
 * checks of the desk, then the doubts, and is placed only if none of them stops it. The lists pick
 * orders from the book and leave their shape to the record builders.
 */
import { editions } from '../../../src/core/environment/editions'
import type { AmendmentLimits, MaxQuantities, Page } from '../../../src/net/trade/orderApi'
import type { DealRecord, OrderDetailRecord, OrderRecord } from '../../../src/net/trade/orderRecords'
import type { Broker } from '../../broker/broker'
import { doubtsAbout, MOST_DAYS } from '../../broker/trading/checks'
import { amendOrder, cancelOrder, checkOrder, findOrder, placeOrder } from '../../broker/trading/desk'
import { purchasePower } from '../../broker/trading/funds'
import { dealtQuantity, isMarketOrder, type Wish } from '../../broker/trading/order'
import { priceNow, protectivePrice } from '../../broker/trading/prices'
import { mostFor, mostToBuy, mostToClose, mostToSell, mostToShort } from '../../broker/trading/quantities'
import { refuseTrade } from '../../broker/trading/refusals'
import { venueOf } from '../../broker/trading/venues'
import { Confirmed, type User } from '../../broker/users'
import type { PracticeMarket } from '../../market/market'
import type { Call, Service } from '../../service'
import { findSecurity, fromBook, readPrice, readWish, unlocked } from './desk'
import { createDoubts } from './doubts'
import { isBetween, isIn, isOfToday, mainOrders, newestFirst, pageOf } from './lists'
import { dealRecord, isSameDay, orderDetail, orderRecord, statusOf } from './orderRecords'

/** Placing, changing and finding orders. */
export const orders = (broker: Broker, market: PracticeMarket): Service => {
  // Made once for the service and not inside the handler, because it has to remember between two
  // requests that an order was already doubted.
  const askBack = createDoubts()

  return {
    'POST /api/order/stock-order-create/v1': unlocked(broker, ({ book, act }, { params }, { user }) => {
      const wish = readWish(market, params)
      checkRisks(user, wish)
      // Checked before the doubts, so that an impossible order is refused outright and the user is
      // not first asked to confirm it. The price it returns is the one that the doubts are judged
      // by.
      const price = checkOrder(book, wish)
      askBack(user, wish, doubtsAbout(book, { ...wish, price }))
      act((book) => placeOrder(book, wish))
    }),
    'POST /api/order/stock-order-replace/v1': unlocked(broker, ({ act }, { params }) =>
      act((book) => {
        // The order is needed first, because a typed price can only be read with its security.
        const { security } = findOrder(book, params.orderId)
        const price = readPrice(params.entrustPrice, security)
        amendOrder(book, params.orderId, { price, quantity: Number(params.entrustQty) })
      }),
    ),
    'POST /api/order/stock-order-cancel/v1': unlocked(broker, ({ act }, { params }) =>
      act((book) => cancelOrder(book, params.orderId)),
    ),
    /** Orders that have ended meanwhile are no reason to keep the others. */
    'POST /api/order/stock-order-batchCancel/v1': unlocked(broker, ({ act }, { params }) =>
      act((book) => {
        // Every id is looked up before anything is cancelled.
        const orders = (params.orderIds as unknown[]).map((orderId) => findOrder(book, orderId))
        const live = orders.filter(({ end }) => !end)
        // Refused only when no order is left alive, which includes an empty list. Of three orders
        // with one already filled, the other two are cancelled without complaint.
        if (!live.length) throw refuseTrade('orderOver')
        for (const { orderId } of live) cancelOrder(book, orderId)
      }),
    ),

    'POST /api/order/stock-order-today-list/v1': fromBook(broker, (reader, { params }): OrderRecord[] =>
      mainOrders(reader.book)
        .filter(
          (order) =>
            isIn(params.market, order) &&
            [order, ...(order.attached ?? [])].some((one) => isOfToday(one, reader.book.now)),
        )
        .map((order) => orderRecord(order, reader)),
    ),
    'POST /api/order/stock-order-today-business/v1': fromBook(
      broker,
      ({ book, language }, { params }): DealRecord[] =>
        newestFirst(book.orders)
          .filter((order) => order.deals.length && isIn(params.market, order))
          .map((order) => ({
            order,
            deals: order.deals.filter(({ time }) => isSameDay(order.security, time, book.now)),
          }))
          .filter(({ deals }) => deals.length)
          .map(({ order, deals }) => dealRecord(order, deals, language)),
    ),
    'POST /api/order/query-his-order': fromBook(broker, (reader, call): Page<OrderRecord> => {
      const { params } = call
      // What remains in dates after market and status is taken out goes to isBetween, which reads
      // just its two dates from it.
      const { market: markets, status, ...dates } = (params.query ?? {}) as Record<string, unknown>
      // As text, 0 and '0' find the same entry. A missing or unknown status finds none, and then
      // orders in all states are shown.
      const wanted = historyStatuses[String(status)]
      // A limit of 0 lets every order through. Otherwise only orders placed within the last seven
      // days remain, counted back from the book's time and not from midnight.
      const since = hasShortHistory(call) && !dates.entrustBeginDate ? reader.book.now - WEEK : 0
      return pageOf(
        params,
        mainOrders(reader.book).filter(
          (order) =>
            isIn(markets, order) &&
            isBetween(dates, order.placedAt) &&
            order.placedAt >= since &&
            (!wanted || wanted.includes(statusOf(order, reader.book.now))),
        ),
        (order) => orderRecord(order, reader),
      )
    }),
    'POST /api/order/query-order-detail/v1': fromBook(broker, (reader, { params }): OrderDetailRecord =>
      orderDetail(findOrder(reader.book, params.orderId), reader),
    ),

    'POST /api/order/stock-order-max-qty/v1': fromBook(broker, ({ book }, { params }): MaxQuantities => {
      const security = findSecurity(market, params)
      const { currency } = venueOf(security)
      // A price of 0 or one that cannot be read as a number falls through to the protective price
      // of a buyer, so that the quantities can be worked out for market orders too.
      const price = readPrice(params.entrustPrice, security) || protectivePrice(security, 'B', book.now)
      const power = purchasePower(book, currency).toNumber()
      // Kept in a variable because it also decides shortPurchasePower, which is 0 when nothing can
      // be sold short.
      const shortSellQty = mostToShort(book, security, price)
      return {
        purchasePower: power,
        maxBuyQty: mostToBuy(book, security, price),
        maxSellQty: mostToSell(book, security),
        shortCloseQty: mostToClose(book, security),
        shortSellQty,
        shortPurchasePower: shortSellQty ? power : 0,
        holdQty: book.holdings.get(security)?.quantity ?? 0,
      }
    }),
    'POST /api/order/stock-order-replace-max/v1': fromBook(
      broker,
      ({ book }, { params }): AmendmentLimits => {
        const order = findOrder(book, params.orderId)
        const { security, quantity } = order
        // A market order keeps its own price whatever the client typed. If either price is 0, the
        // current one takes its place in the next line.
        const typed = isMarketOrder(order) ? order.price : readPrice(params.entrustPrice, security)
        const price = typed || priceNow(security, book.now)
        // What has been dealt cannot be taken back, so both limits start from it: with 200 dealt
        // and a lot of 100, the order can shrink to 300 but not to 200.
        const dealt = dealtQuantity(order)
        return {
          entrustQty: quantity,
          businessQty: dealt,
          modifiedLowerQty: dealt + security.lot,
          modifiedUpperQty: dealt + mostFor(book, order, price, order),
          fundAccountType: book.account.accountType,
        }
      },
    ),
    'POST /api/order/stock-order-queryGtdDate/v1': () => ({ orderExpiryDate: MOST_DAYS }),
  }
}

/** So far back some editions show orders, unless their users name the days. */
const WEEK = 7 * 86_400_000
/**
 * A missing header gives NaN, which equals no appType, so such a client sees the whole history.
 */
const hasShortHistory = ({ headers }: Call) =>
  Object.values(editions).some(
    (edition) => edition.hasShortHistory && edition.appType === Number(headers['x-type']),
  )

/** By the number that clients send for filled, cancelled and failed orders. */
const historyStatuses: Record<string, number[] | undefined> = { 0: [20, 28, 29], 6: [28, 30, 33], '-1': [31] }

/** Some markets are open only to those who have read of their risks. */
function checkRisks({ confirmed, mayTradeOptions }: User, { security, period }: Wish) {
  if (security.market === 'usoption' && !mayTradeOptions) throw refuseTrade('noOptions')
  // Only these two periods ask for a confirmation. For the others needed is 0, and the test below
  // always passes.
  const needed = { G: Confirmed.greyMarket, NT: Confirmed.usNight }[period as 'G' | 'NT'] ?? 0
  // The confirmations are bits of one number. With needed 2, a user with 5 is refused, as 5 & 2 is
  // 0, while 7 & 2 is 2 and passes.
  if ((confirmed & needed) !== needed) throw refuseTrade('riskNotConfirmed')
}
