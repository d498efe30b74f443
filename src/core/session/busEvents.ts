import type { SelfStockItem } from './selfStock'

type Stock = Pick<SelfStockItem, 'market' | 'symbol'>

/** The application-wide events of a window and what each carries. */
export interface BusEvents {
  userQuotaInfoChange: string
  'setting-stock-color': void
  'asset-change-push': { actionType: 'push' }
  'inbox-unread-change': void
  /** The real-time quote rights went to another device. */
  'quote-kicked': void
  'quote-level-to-real-time': void
  refreshQuote: void
  /** A text to show as a toast. */
  'show-message': string
  /** Opens the company-data dialog of a stock on a section such as "3-2". */
  showF10Dialog: { section: string; stockId: string }
  /** Stock id. */
  'force-update-optional': string
  /** Id of the stock that the stock page is to show. */
  'update-optional-stockid': string
  /** Id of the option that the user has highlighted in a chain. The stock page shows it when he turns there. */
  'handler-stock': string
  /** The user has switched a US stock between its regular and its extended-hours quote. */
  stockInfoHandler: void
  /** The hosted edition trades options in a panel of its own. */
  'option-trade': { tradeSide: 'buy' | 'sell'; stockId: string; price?: string }
  /** Id of the option that the user has clicked or reached by keyboard, maybe once more. */
  'option-chosen': string
  /** The user has chosen the columns of option chains: their names. */
  'change-us-options-columns': string[]
  /** The user has applied to exercise an option. */
  'option-exercise-submited': void
  /** Orders are to be loaded again: side or tab of the ticket. */
  updateOrderTabsType: number
  /** An order was amended: its id. */
  changeTradeSuccess: string
  /** Orders were cancelled. */
  cancelTradeSuccess: void
  /** A position or order that the user has clicked. */
  'click-holding-stock': Stock
  /**
   * A position or order whose stock the user wants to trade. Of a position also what he holds, below 0 if short, and how
   * much of it he can sell.
   */
  'double-click-holding-stock': Stock & {
    symbolName?: string
    currentAmount?: number | string
    enableAmount?: number | string
  }
  /** Picked in an order book for a ticket of its stock: a price, as an order has it, or a quantity. */
  SET_TRADE_PRICE: BookPick & { price: string }
  SET_TRADE_AMOUNT: BookPick & { amount: number }
  /** A right click on a stock's chart in the hosted edition. */
  'chart-menu': { stock: Partial<SelfStockItem>; pageX: number; pageY: number }
}

type Handler<T> = (payload: T) => void

/** Calls handlers at once, in the order in which they came. */
export function createEvents<Events extends object>() {
  const handlers = new Map<keyof Events, Handler<never>[]>()

  const events = {
    /** Returns its end. */
    $on<E extends keyof Events>(event: E, handler: Handler<Events[E]>) {
      handlers.set(event, [...(handlers.get(event) ?? []), handler])
      return () => events.$off(event, handler)
    },

    /** Takes back one registration; without a handler, all of the event. */
    $off<E extends keyof Events>(event: E, handler?: Handler<Events[E]>) {
      const present = handlers.get(event) ?? []
      const index = handler ? present.indexOf(handler) : -1
      handlers.set(event, handler ? present.filter((_, i) => i !== index) : [])
    },

    /** A handler that fails keeps the event from nobody else. */
    $emit<E extends keyof Events>(event: E, ...payload: Events[E] extends void ? [] : [Events[E]]) {
      for (const handler of handlers.get(event) ?? [])
        try {
          handler(payload[0] as never)
        } catch (error) {
          console.error(`---------->${String(event)}`, error)
        }
    },
  }
  return events
}

export interface BookPick {
  stockId: string
  /** The link group of the panel that it comes from. */
  groupOrder?: number
}
