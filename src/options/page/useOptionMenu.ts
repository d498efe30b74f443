import { $env } from '../../core/environment/env'
import { moneyOf } from '../../core/price'
import { $t } from '../../core/texts/texts'
import { debounce } from '../../core/timing'
import type { OptionQuote } from '../../net/records/optionChain'
import { useOpenStock, useTradeMenuItem } from '../../quote'
import { createSelfStockMenuItem } from '../../selfstocks'
import {
  lacksOptionAccount,
  NO_OPTIONS,
  openOptionFastTrade,
  openOptionTrade,
  optionTradeItem,
  optionTradeItems,
  tradesOptions,
} from '../../trade'
import { offerPopMenu, showPopMenu, type PopMenuItem } from '../../ui/menus/popMenu'
import { $message } from '../../ui/dialogs/toast'
import { optionId } from '../chain/chainRows'
import { chainTexts as t } from '../chain/chainTexts'

/** While the pointer only crosses a price on its way to another one, no menu may open under it. */
const REST = 200

const withAccount = ({ callback, ...item }: PopMenuItem): PopMenuItem => ({
  ...item,
  callback: (ticked) => (lacksOptionAccount() ? $message($t(NO_OPTIONS)) : callback?.(ticked)),
})

/** What the user can do with a contract of the chain. */
export function useOptionMenu() {
  const openStock = useOpenStock()
  const tradeItem = useTradeMenuItem()

  function tradeItems(id: string): PopMenuItem[] {
    if ($env.isQuelvar) return optionTradeItems(id)
    if (!tradesOptions()) return []
    const fastTrade = { text: t.fastTrade, callback: () => void openOptionFastTrade(id) }
    return [tradeItem(id), fastTrade].map(withAccount)
  }

  const offer = debounce((item: PopMenuItem, cell: Element) => {
    if (cell.matches(':hover')) offerPopMenu([item], cell)
  }, REST)

  return {
    open: (code: string) => openStock(optionId(code)),

    showMenu(code: string, { pageX, pageY }: MouseEvent) {
      const id = optionId(code)
      const list = [
        createSelfStockMenuItem({ market: 'usoption', symbol: code }),
        { text: t.viewOption, callback: () => openStock(id) },
        ...tradeItems(id),
      ]
      showPopMenu({ list, pageX, pageY })
    },

    /** In the hosted edition the best prices lead to an order at once. A click on a price itself is for its row. */
    offerPrice(
      code: string,
      key: 'askPrice' | 'bidPrice',
      quotes: ReadonlyMap<string, OptionQuote>,
      { target }: MouseEvent,
    ) {
      const [tradeSide, text] =
        key === 'askPrice' ? (['buy', t.createBuyOrder] as const) : (['sell', t.createSellOrder] as const)
      const trade = { stockId: optionId(code), tradeSide }
      function callback() {
        const quote = quotes.get(code)
        openOptionTrade({ ...trade, price: quote && String(moneyOf(quote[key], quote.priceBase)) })
      }
      offer({ ...optionTradeItem({ ...trade, text }), callback }, target as Element)
    },
  }
}
