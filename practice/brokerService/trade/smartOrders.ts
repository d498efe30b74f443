/*
 * Lets a client place, cancel and list orders that wait for a price. Placing and cancelling run
 * inside act on the account's book and stand behind the unlocking of trading, while the list just
 * reads the book. The wish for an order is read as for an ordinary one, and the condition's own
 * fields are added to it.
 */
import type { Page } from '../../../src/net/trade/orderApi'
import type { ConditionOrderRecord } from '../../../src/net/trade/orderRecords'
import type { Broker } from '../../broker/broker'
import type { ConditionType } from '../../broker/trading/condition'
import { cancelCondition, placeCondition } from '../../broker/trading/conditions'
import type { PracticeMarket } from '../../market/market'
import type { Service } from '../../service'
import { fromBook, readPrice, readWish, unlocked } from './desk'
import { isBetween, newestFirst, pageOf } from './lists'
import { conditionRecord, conditionStatusOf } from './orderRecords'

/** Orders that wait for a price. */
export const smartOrders = (broker: Broker, market: PracticeMarket): Service => ({
  'POST /api/order/smart-order-create/v1': unlocked(broker, ({ act }, { params }) => {
    const wish = readWish(market, params)
    const { security } = wish
    // A stop price of 0 becomes undefined, so that a condition without a stop does not carry one
    // at zero. The condition price has no such fallback and is passed on as read. Both are read
    // for the security of the wish.
    const condition = {
      ...wish,
      conditionType: Number(params.conditionType) as ConditionType,
      conditionPrice: readPrice(params.conditionPrice, security),
      stopPrice: readPrice(params.stopPrice, security) || undefined,
    }
    // The braces drop the result of act, so this handler returns nothing, unlike the one that
    // cancels.
    act((book) => placeCondition(book, condition))
  }),
  'POST /api/order/smart-order-cancel/v1': unlocked(broker, ({ act }, { params }) =>
    act((book) => cancelCondition(book, params.orderId)),
  ),
  'POST /api/order/smart-order-list/v1': fromBook(
    broker,
    ({ book, language }, { params }): Page<ConditionOrderRecord> => {
      // The filters come nested in query, not beside the paging parameters. Whatever is left after
      // taking out the status goes to isBetween as the range of dates.
      const { status, ...dates } = (params.query ?? {}) as Record<string, unknown>
      // A text such as '1,3' becomes [1, 3]. A missing or empty status leaves undefined, which
      // lets conditions of every status through.
      const wanted = status ? String(status).split(',').map(Number) : undefined
      // Filtering comes before paging, so pages are cut from the matches. The status is worked out
      // from each condition by conditionStatusOf when the list is asked for.
      return pageOf(
        params,
        newestFirst(book.conditions).filter(
          (condition) =>
            isBetween(dates, condition.placedAt) && (wanted?.includes(conditionStatusOf(condition)) ?? true),
        ),
        (condition) => conditionRecord(condition, language),
      )
    },
  ),
})
