import type { OrderRecord } from '../net/trade/orderRecords'
import { SESSION_LIST } from '../trade'
import { rowsOf } from './lists/attachedRows'
import { tradeTexts as t } from './texts'

interface StatusTag {
  label: string
  codes?: readonly number[]
  /** Also orders that have ended themselves, with others attached to them that have not. */
  hasAttached?: boolean
}

/** Choices above today's orders. An order that is partly filled and partly cancelled belongs to both. */
export const ORDER_STATUS_TAGS: readonly StatusTag[] = [
  { label: t.all },
  { label: t.pending, codes: [1, 5, 10, 11, 13, 20, 27], hasAttached: true },
  { label: t.completed, codes: [20, 28, 29] },
  { label: t.cancelled, codes: [28, 30, 33] },
]

export const isUnder = (order: OrderRecord, { codes, hasAttached }: StatusTag) =>
  !codes || (hasAttached ? rowsOf(order) : [order]).some(({ status }) => codes.includes(status))

/** Status filter of the history; the value goes to the broker. */
export const HISTORY_STATUS_LIST = [
  { label: t.completed, value: '0' },
  { label: t.cancelled, value: '6' },
  { label: t.failed, value: '-1' },
]

/** The same for condition orders. */
export const CONDITION_STATUS_LIST = [
  { label: t.pending, value: '2,3,999' },
  { label: t.triggered, value: '0,3' },
  { label: t.expired, value: '6,7,8,-1' },
]

/** Whether an order may trade outside the regular session, by its trade period. */
export const SESSION_TYPE_LABELS: Readonly<Record<string, string | undefined>> = Object.fromEntries(
  SESSION_LIST.map(({ value, label }) => [value, label]),
)
