import { showOpenAccountReminder } from '../auth'
import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { openCentredWindow, openPageWindow } from '../core/windows/openCentredWindow'
import { $settingsStore } from '../core/settings/settings'
import { idOf, parseStockIdStr } from '../core/session/stockId'
import { $t, type Text } from '../core/texts/texts'
import { failureText } from '../net/http/httpClient'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { $message } from '../ui/dialogs/toast'
import { isSellOnly, MARKET_TO_EXCHANGE_TYPE } from './markets'
import { getPriceByKey } from './prices'
import { unLock } from './tradeLock'

export const NOT_TRADABLE: Text = ['暂不支持交易', '暫不支持交易', 'Transaction not supported']

/** Stocks, funds, bonds, warrants and their relatives. */
const TRADABLE_TYPES = [1, 2, 3, 4, 5]

export const canFastTrade = (row: QuoteRow) =>
  TRADABLE_TYPES.includes(row.type1!) && row.otcTradingType !== 0 && !isSellOnly(row)

/** Number of the last call. */
let newest = 0

/**
 * Opens the fast-trade window, with a stock or without. An open one changes its stock.
 * Rejects when the user does not unlock trading.
 */
export async function openFastTradeWindow(market?: string, symbol?: string) {
  if (!$bus.openedAccount) return showOpenAccountReminder()
  const call = ++newest
  await unLock()

  const row = market && symbol ? await findStock(market, symbol) : undefined
  if (call !== newest) return
  if (row && !(canFastTrade(row) && row.market in MARKET_TO_EXCHANGE_TYPE)) return $message($t(NOT_TRADABLE))
  await showWindow(row)
}

/** The same for an option of a chain. The window itself asks to unlock trading, and without a quote none opens. */
export async function openOptionFastTrade(stockId: string) {
  if (!$bus.openedAccount) return showOpenAccountReminder()
  const call = ++newest
  const { market, symbol } = parseStockIdStr(stockId)
  const row = await findStock(market, symbol)
  if (call !== newest || !row?.symbol) return
  await showWindow(row)
}

async function showWindow(row: QuoteRow | undefined) {
  handOver(row)
  const width = $env.isQuelvar ? 1000 : 620
  const height = 560
  // A browser has several of these windows: each keeps its stock in its address.
  if ($env.isWeb) return openPageWindow(`?stock=${row ? idOf(row) : ''}#/tradeDialog`, width, height)
  await openCentredWindow('fastTradeWindow', '#/tradeDialog', { width, height, useContentSize: true })
  window.callShellBridge?.windowIpc(null, { windowName: 'fastTradeWindow', ipcName: 'fastChangeStock' })
}

async function findStock(market: string, symbol: string): Promise<QuoteRow | undefined> {
  try {
    const ids = [{ market, symbol, greyMarket: $bus.greyMarket }]
    return (await quoteApi.quoteDetail({ ids, level: 4 })).list[0]
  } catch (error) {
    console.log('getQuotesData======>e', failureText(error))
    return undefined
  }
}

/** So long, in days, the price is that of the market: a window that is loaded anew after it begins with a new one. */
const MINUTE = 1 / 24 / 60

/** The window reads its stock from the settings: a message might come before it listens. */
function handOver(row: QuoteRow | undefined) {
  if (row) $settingsStore.put('fastTradeStock', row)
  else $settingsStore.remove('fastTradeStock')
  // The last price of an option may be weeks old: its order begins at the market.
  const price = row?.market === 'usoption' ? undefined : getPriceByKey(row, 'latestPrice')
  if (price) $settingsStore.put('fastTradePrice', price, { days: MINUTE })
  else $settingsStore.remove('fastTradePrice')
}
