import { $bus } from '../core/bus'
import { useOptionalStore } from '../core/store/optional'
import { makeI18n } from '../core/texts'
import type { PopMenuItem } from '../ui/popMenu/popMenu'
import { getZvTradeSetting } from './tradeLock'

const t = makeI18n({
  buy: ['闪电买入', '閃電買入', 'Buy'],
  sell: ['闪电卖出', '閃電賣出', 'Sell'],
})

interface Trade {
  stockId: string
  tradeSide: 'buy' | 'sell'
  text?: string
  /** In dollars. */
  price?: string
}

/** Menu entry of the hosted edition: it opens the page's trading panel for an option. */
export const optionTradeItem = ({ text, ...trade }: Trade): PopMenuItem => ({
  text: text ?? t[trade.tradeSide],
  color: trade.tradeSide === 'buy' ? '#f58360' : '#60aaf5',
  async callback() {
    useOptionalStore().UPDATE_OPTIONAL_STOCKID(trade.stockId)
    await getZvTradeSetting().then(
      () => $bus.$emit('option-trade', trade),
      () => {}, // it has told why
    )
  },
})

export const optionTradeItems = (stockId: string) => [
  optionTradeItem({ stockId, tradeSide: 'buy' }),
  optionTradeItem({ stockId, tradeSide: 'sell' }),
]
