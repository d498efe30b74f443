import { either, number, oneOf, record, text, type Check } from '../checked'

/** What a trade hot key asks of the order ticket. */
export interface TradeShortcut {
  action: string
  type?: 'buy' | 'sell'
  /** Part of the cash or of the position. */
  ratio?: number
  priceKey?: 'bidPrice' | 'askPrice' | 'latestPrice'
  maxBuyCount?: boolean
  maxSellCount?: boolean
  direction?: 'plus' | 'minus'
  /** Place in the list of common quantities. */
  index?: number
}

export interface OrderShortcut {
  action: 'changeOrder' | 'killOrder' | 'killLastOrder' | 'changeLastOrder' | 'quickChangeOrderAndCloseWindow'
}

/** What hot keys ask for, and what each carries. */
export interface ShortcutEvents {
  SHORTCUT_TRADE_DETAIL: void
  SHORTCUT_CHART_TYPE: void
  SHORTCUT_KLINE_CYCLE: void
  SHORTCUT_CHART_REHABILITATION: void
  SHORTCUT_SELE_STOCK: void
  SHORTCUT_KLINE_FULL_SCREEN: void
  SHORTCUT_HIS_INDEX: void
  SHORTCUT_COMPANY_DETAIL: void
  SHORTCUT_ADD_SELE_STOCK: void
  SHORTCUT_DELETE_SELF_STOCK: void
  SHORTCUT_ESC_BACK: void
  SHORTCUT_TOGGLE_TRADE_LOCK: void
  SHORTCUT_TOGGLE_TAB_PAGE: void
  SHORTCUT_OPEN_TRADE: void
  SHORTCUT_TOGGLE_SHARES_COLUMNS: void
  SHORTCUT_FAST_TRADE: void
  SHORTCUT_TRADE_ACTION: TradeShortcut
  SHORTCUT_ORDER_ACTION: OrderShortcut
}

interface ShortcutTitle {
  type: 'sec-title'
  text: string
}

export interface ShortcutAction {
  label: string
  /** Key names joined by "+", modifiers first: "ctrl+b". Empty: no key. */
  val: string
  eventName: keyof ShortcutEvents
  params?: TradeShortcut | OrderShortcut
}

/** One row of the hot-key table. */
export type ShortcutEntry = ShortcutTitle | ShortcutAction

const params = record({ action: text }, { ratio: number, index: number })

/** An order may follow from an entry: a damaged one counts for nothing. */
export const shortcutEntry = either(
  record({ type: oneOf('sec-title'), text }),
  record({ label: text, val: text, eventName: text }, { params }),
) as Check<ShortcutEntry>
