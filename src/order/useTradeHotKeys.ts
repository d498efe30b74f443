import type { TradeShortcut } from '../core/settings/shortcutEntry'
import { $bus } from '../core/session/bus'
import type { Text } from '../core/texts/texts'
import { ENTRUST_TYPE, lockTrade, marketPrice, unLock, writePrice } from '../trade'
import { useHotKeys } from '../ui/useHotKeys'
import { commonQuantities } from './commonQuantities'
import { nextQuantity } from './orderForm'
import { isShortSale } from './orderRules'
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
  const { props, form, market, quote, lot, quantities, set, pickQuantity, pickPart, isSettled } = ticket

  const submit = async (type: TradeShortcut['type'], fill?: () => Promise<boolean | undefined>) => {
    if (!props.order) return place(type === 'sell' ? ENTRUST_TYPE.SELL : ENTRUST_TYPE.BUY, fill)
    if (fill && !(await fill())) return
    if ((type === 'buy') === (props.order.entrustSide === 'B')) return amend()
  }

  /** After a short sale the stock is bought back first, and the broker takes no more than that. */
  const buyable = () =>
    isShortSale({ ...form.value, entrustType: ENTRUST_TYPE.BUY }, quantities.value)
      ? 'shortCloseQty'
      : 'maxBuyQty'
  const fillCash = (ratio?: number) => pickPart(buyable, ratio, LESS_THAN_A_LOT)
  const fillPosition = (ratio?: number) => pickPart(() => 'maxSellQty', ratio, LESS_THAN_A_LOT)

  const actions: Record<string, ((key: TradeShortcut) => unknown) | undefined> = {
    submit: ({ type }) => submit(type),
    cashBuy: ({ ratio }) => submit('buy', () => fillCash(ratio)),
    holdSell: ({ ratio }) => submit('sell', () => fillPosition(ratio)),
    fillCashAmount: ({ ratio }) => fillCash(ratio),
    fillHoldAmount: ({ ratio }) => fillPosition(ratio),
    fillPrice({ priceKey = 'latestPrice', ratio, maxBuyCount, maxSellCount }) {
      const price = marketPrice(quote.value, priceKey)
      if (price) set({ entrustPrice: writePrice(price, market.value) })
      if (maxBuyCount) void fillCash(ratio)
      if (maxSellCount) void fillPosition(ratio)
    },
    priceInput: ({ direction }) => stepPrice(direction!),
    countInput({ direction }) {
      if (lot.value) set({ entrustAmount: nextQuantity(form.value.entrustAmount, lot.value, direction!) })
    },
    fillCommonQuantity({ index = 0 }) {
      const quantity = commonQuantities(market.value)[index]
      if (quantity) pickQuantity(Math.max(quantity, lot.value))
    },
  }

  return useHotKeys({
    SHORTCUT_TRADE_ACTION: (key) => isSettled() && actions[key.action]?.(key),
    SHORTCUT_TOGGLE_TRADE_LOCK: () => ($bus.tradeLocked ? unLock().catch(() => {}) : lockTrade()),
  })
}
