import { $env } from '../../core/environment/env'
import { formatNumberComma } from '../../core/numbers'
import { makeI18n } from '../../core/texts/texts'
import { failureText } from '../../net/http/httpClient'
import { quoteApi } from '../../net/calls/quoteApi'
import type { ConditionOrderRecord, OrderRecord } from '../../net/trade/orderRecords'
import { tradeApi } from '../../net/trade/tradeApi'
import { openOrderConfirm } from '../../order'
import {
  carryOut,
  CONDITION_UNKNOWN,
  stockOf,
  tellOrderAmended,
  tellOrderCancelled,
  unLock,
} from '../../trade'
import { $confirm } from '../../ui/dialogs/messageBox'
import { $message } from '../../ui/dialogs/toast'
import { orderPrice, sideWord } from '../columns/orderColumns'
import { rowsOf } from '../lists/attachedRows'
import { tradeTexts } from '../texts'
import { amendPrice, amendQuantity, type Direction } from './steps'
import { isBeingCancelled, whileCancelling } from './cancelling'
import './orderActions.css'

const t = makeI18n({
  allCancelled: ['撤单成功', '撤單成功', 'Cancel successfully'],
  nothingToCancel: ['无可撤委托单', '無可撤委託單', 'Non-cancellable order'],
  countToCancel: [
    (count: number) => `将撤销${count}笔委托`,
    (count: number) => `將撤銷${count}筆委託`,
    (count: number) => `Orders to be cancelled: ${count}`,
  ],
  amended: ['修改成功', '修改成功', 'Edited successfully'],
})

const underWay = new Set<string>()

/** One step at a time for each order; a cancel waits for no other. What goes wrong before anything is sent ends it; giving up does so silently. */
async function alone(orderId: string, step: () => Promise<unknown>) {
  if (underWay.has(orderId)) return
  underWay.add(orderId)
  try {
    await step()
  } catch (error) {
    console.warn('order', error)
    if (error && typeof error === 'object' && 'code' in error) $message(failureText(error))
  } finally {
    underWay.delete(orderId)
  }
}

/** Sends, and tells the user how it went. Resolves with whether the broker has accepted. */
async function submit(
  send: () => Promise<unknown>,
  success: string,
  tell: () => void,
  options?: Parameters<typeof carryOut>[1],
) {
  const outcome = await carryOut(send, options)
  if (outcome.result === 'refused') $message(outcome.message)
  if (outcome.result !== 'accepted') return false
  $message(success)
  tell()
  return true
}

/** Cancels an order; `isWaiting`: one that still waits for its price. */
export const cancelOrder = (order: OrderRecord | ConditionOrderRecord, isWaiting = false) =>
  alone(`cancel ${order.orderId}`, async () => {
    if (isBeingCancelled(order)) return
    const { orderId, symbol, symbolName, entrustSide, entrustQty } = order
    await openOrderConfirm({
      key: 'cancelOrderConfirm',
      confirmation: {
        title: isWaiting ? tradeTexts.stopOrder : tradeTexts.cancelOrder,
        lines: [
          { label: tradeTexts.stockName, value: `${symbolName}(${symbol})` },
          { label: tradeTexts.direction, value: sideWord(entrustSide) },
          { label: tradeTexts.entrustPrice, value: orderPrice(order) },
          { label: tradeTexts.entrustQuantity, value: formatNumberComma(entrustQty) },
        ],
      },
    })
    await unLock()
    const cancel = isWaiting ? tradeApi.smartOrderCancel : tradeApi.stockOrderCancel
    await whileCancelling([orderId], () =>
      submit(() => cancel({ orderId }), tradeTexts.submitted, tellOrderCancelled, {
        unknown: isWaiting ? CONDITION_UNKNOWN : undefined,
      }),
    )
  })

const canCancel = ({ cancelFlag }: OrderRecord) => !!cancelFlag

/**
 * Cancels those of the orders that can be, with what is attached to them. `shown`: what the table shows by then;
 * `renew`: has it show what was placed just now.
 */
export const cancelAllOrders = (shown: () => readonly OrderRecord[], renew: () => Promise<unknown>) =>
  alone('all', async () => {
    if (!$env.isQuelvar) await unLock()
    await renew()
    const confirmed = shown().flatMap(rowsOf).filter(canCancel)
    if (!confirmed.length) return $message(t.nothingToCancel)
    const note = `${tradeTexts.note}：${tradeTexts.alsoCancelsLongOrders}`
    await $confirm(`${t.countToCancel(confirmed.length)}\n${note}`, tradeTexts.cancelAllOrders, {
      confirmButtonText: tradeTexts.confirm,
      cancelButtonText: tradeTexts.cancel,
      customClass: 'el-message-box-ex all-cancel-confirm',
    })
    if ($env.isQuelvar) await unLock()
    const ids = new Set(confirmed.map(({ orderId }) => orderId))
    const orderIds = shown()
      .flatMap((order) => (canCancel(order) ? order : rowsOf(order).filter(canCancel)))
      .map(({ orderId }) => orderId)
      .filter((id) => ids.has(id))
    if (!orderIds.length) return $message(t.nothingToCancel)
    await whileCancelling([...ids], () =>
      submit(() => tradeApi.stockOrderBatchCancel({ orderIds }), t.allCancelled, tellOrderCancelled),
    )
  })

const figuresOf = (order: OrderRecord | undefined) => order && `${order.entrustPrice} ${order.entrustQty}`

/**
 * Takes an order's price or quantity to the next one that its market allows. `find`: the order as the broker has it by
 * then. Should it have other figures than the user has stepped from, nothing is sent: it would undo another amendment.
 */
export const stepOrder = (
  order: OrderRecord,
  column: 'entrustPrice' | 'entrustQty',
  direction: Direction,
  find: () => Promise<OrderRecord | undefined>,
) =>
  alone(order.orderId, async () => {
    const { market, symbol } = stockOf(order)
    const { list } = await quoteApi.quoteDetail({
      ids: [{ market, symbol }],
      level: 4,
      props: ['trdUnit', 'qtyUnit'],
    })
    if (!list[0]?.symbol) return // nobody knows its steps
    const amendment = (column === 'entrustPrice' ? amendPrice : amendQuantity)(order, direction, list[0])
    if ('fault' in amendment) return $message(amendment.fault)

    if ($env.isQuelvar) await unLock()
    if (figuresOf(await find()) !== figuresOf(order)) return
    const { orderId } = order
    const send = () => tradeApi.stockOrderReplace({ ...amendment, orderId })
    await submit(send, t.amended, () => tellOrderAmended(orderId), { isFromList: true })
  })
