import { shallowRef, watch } from 'vue'
import { $bus } from '../core/bus'
import type { BusEvents } from '../core/busEvents'
import { useOptionalStore } from '../core/store/optional'
import { makeI18n } from '../core/texts'
import type { StockChoice } from '../quote'
import type { PopMenuItem } from '../ui/popMenu/popMenu'
import { getZvTradeSetting } from './tradeLock'

const t = makeI18n({
  buy: ['闪电买入', '閃電買入', 'Buy'],
  sell: ['闪电卖出', '閃電賣出', 'Sell'],
})

type Trade = BusEvents['option-trade']

/** The trade that the user has chosen last, until its ticket opens. The page shows its option already. */
const newest = shallowRef<{ stockId: string; choice: StockChoice }>()
export const optionTradeChoice = (stockId: string) =>
  newest.value?.stockId === stockId ? newest.value.choice : undefined

/** Opens the trading panel of the hosted edition, unless the user has gone on to something else meanwhile. */
export async function openOptionTrade(trade: Trade) {
  const { stockId } = trade
  const own = (newest.value = { stockId, choice: 'searched' })
  const optional = useOptionalStore()
  optional.UPDATE_OPTIONAL_STOCKID(stockId)
  try {
    await getZvTradeSetting()
  } catch {
    if (newest.value !== own) return
    const missed = (newest.value = { stockId, choice: 'missing' }) // he has been told why
    const forget = () => void (newest.value === missed && (newest.value = undefined))
    watch(() => optional.stockId, forget, { once: true })
    return
  }
  if (newest.value !== own) return
  newest.value = undefined
  if (optional.stockId === stockId) $bus.$emit('option-trade', trade)
}

/** Menu entry of the hosted edition: it opens the page's trading panel for an option. */
export const optionTradeItem = ({ text, ...trade }: Trade & { text?: string }): PopMenuItem => ({
  text: text ?? t[trade.tradeSide],
  color: trade.tradeSide === 'buy' ? '#f58360' : '#60aaf5',
  callback: () => void openOptionTrade(trade),
})

export const optionTradeItems = (stockId: string) => [
  optionTradeItem({ stockId, tradeSide: 'buy' }),
  optionTradeItem({ stockId, tradeSide: 'sell' }),
]
