import { $bus } from '../core/bus'
import { useOptionalStore } from '../core/store/optional'
import { makeI18n } from '../core/texts'
import type { PopMenuItem } from '../ui/popMenu/popMenu'
import { getZvTradeSetting } from './tradeLock'

const t = makeI18n({
  buy: ['闪电买入', '閃電買入', 'Buy'],
  sell: ['闪电卖出', '閃電賣出', 'Sell'],
})

/** Menu entries of the hosted edition: each opens the page's trading panel for an option. */
export function optionTradeItems(stockId: string): PopMenuItem[] {
  async function open(tradeSide: 'buy' | 'sell') {
    useOptionalStore().UPDATE_OPTIONAL_STOCKID(stockId)
    await getZvTradeSetting().then(
      () => $bus.$emit('option-trade', { tradeSide, stockId }),
      () => {}, // it has told why
    )
  }
  return [
    { text: t.buy, color: '#f58360', callback: () => void open('buy') },
    { text: t.sell, color: '#60aaf5', callback: () => void open('sell') },
  ]
}
