import type { OrderShortcut } from '../../core/hotKeys/shortcutEntry'
import { useHotKeys } from '../../ui/useHotKeys'
import type { OrderAction } from '../columns/orderColumns'

interface Order {
  cancelFlag: number
  modifyFlag: number
}

interface Options<Row extends Order> {
  highlighted: () => Row | undefined
  /** Newest first. */
  orders: () => readonly Row[]
  act(action: OrderAction, order: Row): void
  /** The orders can only be cancelled. */
  isCancelOnly?: boolean
}

/** Hot keys for a list of orders. Returns what to call when the user touches it: of several lists that one answers. */
export function useOrderKeys<Row extends Order>({ highlighted, orders, act, isCancelOnly }: Options<Row>) {
  const cancel = (order?: Row) => order?.cancelFlag && act('cancel', order)
  const amend = (order?: Row) => !isCancelOnly && order?.modifyFlag && act('update', order)

  const actions: Partial<Record<OrderShortcut['action'], () => unknown>> = {
    changeOrder: () => amend(highlighted()),
    killOrder: () => cancel(highlighted()),
    changeLastOrder: () => amend(orders().find(({ modifyFlag }) => modifyFlag)),
    killLastOrder: () => cancel(orders().find(({ cancelFlag }) => cancelFlag)),
  }
  return useHotKeys({ SHORTCUT_ORDER_ACTION: ({ action }) => actions[action]?.() })
}
