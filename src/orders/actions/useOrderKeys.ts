import { computed, getCurrentInstance, onScopeDispose, shallowRef } from 'vue'
import type { OrderShortcut } from '../../core/settings/shortcutEntry'
import { hasKeys } from '../../core/input'
import { makeI18n } from '../../core/texts/texts'
import { oneAtATime } from '../../core/timing'
import { $message } from '../../ui/dialogs/toast'
import { useHotKeys } from '../../ui/useHotKeys'

const t = makeI18n({
  clickFirst: ['请先点击要操作的订单', '請先點擊要操作的訂單', 'Click an order first'],
  notDone: ['订单未更改，请重试', '訂單未更改，請重試', 'The order was not changed. Please try again'],
})

interface Order {
  orderId: string
  cancelFlag: number
  modifyFlag: number
}
type Change = 'update' | 'cancel'

interface Options<Row extends Order> {
  /** Those on screen. */
  rows: () => readonly Row[]
  /**
   * All of them as the broker has them now, newest first; nothing when he can't be asked. A list of the past leaves the
   * keys for the newest order to others.
   */
  newest?: () => Promise<readonly Row[] | undefined>
  act(change: Change, order: Row): void
  /** The orders can only be cancelled. */
  isCancelOnly?: boolean
}

interface OrderList {
  isShown(): boolean
  /** Whether the order is still there. */
  changeClicked(change: Change, id: string): boolean
  changeNewest?(change: Change): Promise<void>
}

/** The one in which the user has clicked last at the end. */
const lists: OrderList[] = []
/** The order that the user has clicked last, in whichever list. */
const clicked = shallowRef<{ list: OrderList; id: string }>()

function changeClicked(change: Change) {
  const { list, id } = clicked.value ?? {}
  const isThere = list?.isShown() && list.changeClicked(change, id!)
  if (!isThere) $message(t.clickFirst)
}
/** An order that was placed just now is in no list yet, and must not be passed over for the one before. */
const changeNewest = oneAtATime(async (change: Change) =>
  lists.findLast((list) => list.changeNewest && list.isShown())?.changeNewest!(change),
)

const actions: Partial<Record<OrderShortcut['action'], () => void>> = {
  changeOrder: () => changeClicked('update'),
  killOrder: () => changeClicked('cancel'),
  changeLastOrder: () => changeNewest('update'),
  killLastOrder: () => changeNewest('cancel'),
}

/**
 * Hot keys for a list of orders. They mean the order that the user has clicked last, and never one to which the
 * highlight has moved by itself. `choose` is to be called with a clicked order, and with nothing once that is gone;
 * `isMeant`: the keys mean the highlighted order of this list.
 */
export function useOrderKeys<Row extends Order>({ rows, newest, act, isCancelOnly }: Options<Row>) {
  const { proxy } = getCurrentInstance()!
  const place = () => proxy?.$el as Node | null | undefined
  const mayChange = (change: Change, { cancelFlag, modifyFlag }: Row) =>
    change === 'cancel' ? !!cancelFlag : !isCancelOnly && !!modifyFlag

  const list: OrderList = {
    isShown: () => hasKeys(place()),
    changeClicked(change, id) {
      const order = rows().find(({ orderId }) => orderId === id)
      if (order && mayChange(change, order)) act(change, order)
      return !!order
    },
    changeNewest:
      newest &&
      (async (change) => {
        const order = (await newest())?.find((one) => mayChange(change, one))
        if (!order) return
        if (list.isShown()) act(change, order)
        else $message(t.notDone) // the user has gone on to something else meanwhile
      }),
  }
  const isMeant = computed(() => clicked.value?.list === list)
  const leave = () => void lists.splice(lists.indexOf(list), 1)
  const forget = () => void (isMeant.value && (clicked.value = undefined))
  lists.push(list)
  onScopeDispose(() => {
    leave()
    forget()
  })
  // Whichever list answers, all do the same.
  useHotKeys({ SHORTCUT_ORDER_ACTION: ({ action }) => actions[action]?.() }, place)

  function choose(order?: Row) {
    if (!order) return forget()
    clicked.value = { list, id: order.orderId }
    leave()
    lists.push(list)
  }
  return { choose, isMeant }
}
