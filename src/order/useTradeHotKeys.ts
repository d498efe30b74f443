import type { TradeShortcut } from '../core/hotKeys/shortcutEntry'
import { $bus } from '../core/bus'
import { $t, type Text } from '../core/texts'
import { ENTRUST_TYPE, lockTrade, marketPrice, unLock, writePrice } from '../trade'
import { $message } from '../ui/toast'
import { useHotKeys } from '../ui/useHotKeys'
import { commonQuantities } from './commonQuantities'
import { nextQuantity, wholeLots } from './orderForm'
import type { Submit } from './submit/useSubmit'
import type { Ticket } from './useTicket'

const LESS_THAN_A_LOT: Text = [
  '所填数量不足一手',
  '所填數量不足一手',
  'The quantity filled in is less than one hand',
]

/**
 * Fills and submits the ticket by keys. Of several tickets on screen the one answers that came last, or that the user
 * touched last: returns what to call then.
 */
export function useTradeHotKeys(
  ticket: Ticket,
  { place, amend }: Submit,
  stepPrice: (direction: 'plus' | 'minus') => void,
) {
  const { props, form, market, quote, quantities, lot, set } = ticket

  const submit = (type: TradeShortcut['type']) => {
    if (!props.order) return place(type === 'sell' ? ENTRUST_TYPE.SELL : ENTRUST_TYPE.BUY)
    if ((type === 'buy') === (props.order.entrustSide === 'B')) return amend()
  }

  /** A part of what can be traded, in whole lots. Tells whether that came to any. */
  function fill(most: number | undefined, ratio = 1): boolean {
    if (!lot.value) return false
    const quantity = wholeLots((most ?? 0) * ratio, lot.value)
    if (quantity >= lot.value) set({ entrustAmount: quantity })
    else $message($t(LESS_THAN_A_LOT))
    return quantity >= lot.value
  }
  const fillCash = (ratio?: number) => fill(quantities.value.maxBuyQty, ratio)
  const fillPosition = (ratio?: number) => fill(quantities.value.maxSellQty, ratio)

  const actions: Record<string, ((key: TradeShortcut) => unknown) | undefined> = {
    submit: ({ type }) => submit(type),
    cashBuy: ({ ratio }) => fillCash(ratio) && submit('buy'),
    holdSell: ({ ratio }) => fillPosition(ratio) && submit('sell'),
    fillCashAmount: ({ ratio }) => fillCash(ratio),
    fillHoldAmount: ({ ratio }) => fillPosition(ratio),
    fillPrice({ priceKey = 'latestPrice', ratio, maxBuyCount, maxSellCount }) {
      const price = marketPrice(quote.value, priceKey)
      if (price) set({ entrustPrice: writePrice(price, market.value) })
      if (maxBuyCount) fillCash(ratio)
      if (maxSellCount) fillPosition(ratio)
    },
    priceInput: ({ direction }) => stepPrice(direction!),
    countInput({ direction }) {
      if (lot.value) set({ entrustAmount: nextQuantity(form.value.entrustAmount, lot.value, direction!) })
    },
    fillCommonQuantity({ index = 0 }) {
      const quantity = commonQuantities(market.value)[index]
      if (quantity && lot.value) set({ entrustAmount: Math.max(wholeLots(quantity, lot.value), lot.value) })
    },
  }

  return useHotKeys({
    SHORTCUT_TRADE_ACTION: (key) => actions[key.action]?.(key),
    SHORTCUT_TOGGLE_TRADE_LOCK: () => ($bus.tradeLocked ? unLock().catch(() => {}) : lockTrade()),
  })
}
