/** Which records a client asks for, and how many at once. */
import type { Page } from '../../../src/net/trade/orderApi'
import type { Book } from '../../broker/trading/book'
import type { Order } from '../../broker/trading/order'
import { venueOf } from '../../broker/trading/venues'
import type { Call } from '../../service'
import { isSameDay, timeText } from './orderRecords'

export const newestFirst = <Item>(list: Item[]) => list.toReversed()

/** Markets are joined by commas; none means all. */
export const isIn = (markets: unknown, { security }: Pick<Order, 'security'>) =>
  !markets || String(markets).split(',').includes(venueOf(security).code)

/** Attached orders are told with the one that they stand on. */
export const mainOrders = ({ orders }: Book) => newestFirst(orders).filter(({ attachedTo }) => !attachedTo)

/** What still stands in the market belongs to every day. */
export const isOfToday = ({ security, end, placedAt, updatedAt }: Order, now: number) =>
  !end || isSameDay(security, placedAt, now) || isSameDay(security, updatedAt, now)

/** Dates are written YYYYMMDD; both or none. */
export function isBetween(
  { entrustBeginDate, entrustEndDate }: Record<string, unknown>,
  time: number,
): boolean {
  const date = timeText(time).slice(0, 10).replaceAll('-', '')
  return !entrustBeginDate || !entrustEndDate || (date >= entrustBeginDate && date <= entrustEndDate)
}

export function pageOf<Item, Row>(
  { pageNum, pageSize }: Call['params'],
  list: Item[],
  toRow: (item: Item) => Row,
): Page<Row> {
  const [page, size] = [Math.max(1, Number(pageNum) || 1), Number(pageSize) || 20]
  return {
    list: list.slice((page - 1) * size, page * size).map(toRow),
    total: list.length,
    pageNum: page,
  }
}
