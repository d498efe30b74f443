import type { AttachedOrderRecord, OrderRecord } from '../../net/trade/orderRecords'

/**
 * Each order with the orders that wait for it below it, every one as a row of its own: it is highlighted, amended
 * and cancelled by its own id. One without an id can only be looked at.
 */
export const rowsOf = (order: OrderRecord): OrderRecord[] => [
  order,
  ...(order.additionalTodayEntrustList ?? []).map((attached) => attachedRow(order, attached)),
]

function attachedRow(order: OrderRecord, attached: AttachedOrderRecord): OrderRecord & { isAttached: true } {
  const orderId = attached.orderId || attached.additionalOrderId || ''
  return {
    ...order,
    ...attached,
    symbolName: order.symbolName,
    orderId,
    modifyFlag: orderId ? attached.modifyFlag : 0,
    cancelFlag: orderId ? attached.cancelFlag : 0,
    isAttached: true,
  }
}

/** It waits for the order above it. The broker's `additionalFlag` may stand in any order. */
export const isAttached = (row: object) => 'isAttached' in row
