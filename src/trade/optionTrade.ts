import { $bus } from '../core/session/bus'
import type { BusEvents } from '../core/session/busEvents'
import { useOptionalStore } from '../core/session/optional'
import { makeI18n } from '../core/texts/texts'
import type { PopMenuItem } from '../ui/menus/popMenu'

const t = makeI18n({
  buy: ['闪电买入', '閃電買入', 'Buy'],
  sell: ['闪电卖出', '閃電賣出', 'Sell'],
})

type Trade = BusEvents['option-trade']

/** In the hosted edition the page's trading panel opens for the option, or turns to it. */
export function openOptionTrade(trade: Trade) {
  useOptionalStore().UPDATE_OPTIONAL_STOCKID(trade.stockId)
  $bus.$emit('option-trade', trade)
}

/** The user has chosen the option on screen, maybe once more: an open ticket turns to it. */
export function turnToOption(stockId: string) {
  useOptionalStore().UPDATE_OPTIONAL_STOCKID(stockId)
  $bus.$emit('option-chosen', stockId)
}

/** Menu entry of the hosted edition. */
export const optionTradeItem = ({ text, ...trade }: Trade & { text?: string }): PopMenuItem => ({
  text: text ?? t[trade.tradeSide],
  color: trade.tradeSide === 'buy' ? '#f58360' : '#60aaf5',
  callback: () => openOptionTrade(trade),
})

export const optionTradeItems = (stockId: string) => [
  optionTradeItem({ stockId, tradeSide: 'buy' }),
  optionTradeItem({ stockId, tradeSide: 'sell' }),
]
