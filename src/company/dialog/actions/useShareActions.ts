/*
 * Loads a company's buybacks and its splits or mergers of shares, and brings the differing answers
 * of the markets into common rows. useShareActions gives the same stock to two separate useAnswer
 * calls, one for each loader. Each loader then chooses its source by the market of the stock.
 */
import type { Ref } from 'vue'
import { formatDate } from '../../../core/texts/dates'
import { formatBigNumber, formatPercent, formatStockPrice } from '../../../core/texts/formatters'
import type { SplitDetail } from '../../../net/records/companyRecords'
import { quotesBasicApi } from '../../../net/calls/quotesBasicApi'
import { useAnswer } from '../../../net/asking/useAnswer'
import { loadBuybacksAndSplits, loadMainlandBuybacks } from '../../actions'
import { isMainlandStock, marketOf } from '../../sections'
import { dialogTexts as t } from '../dialogTexts'

export interface BuybackRow {
  date: string
  shares: string
  amount: string
  /** Not of US companies. */
  high?: string
  low?: string
  /** Since the company may buy. Of Hong Kong companies. */
  total?: string
  totalPart?: string
}

/**
 * The currency of the first row stands for the whole list; with no rows it is an empty string.
 */
async function loadBuybacks(stock: string): Promise<{ currency: string; rows: BuybackRow[] }> {
  if (marketOf(stock) === 'hk') {
    const { buyback = [] } = await quotesBasicApi.buybackDetail({ code: stock })
    return {
      currency: buyback[0]?.currencyType ?? '',
      rows: buyback.map((row) => ({
        date: row.backDate,
        shares: formatBigNumber(row.buyBackSum),
        amount: formatBigNumber(row.buyBackMoney),
        high: formatStockPrice(row.highPrice),
        low: formatStockPrice(row.lowPrice),
        total: formatBigNumber(row.cumuBuyBackSum),
        totalPart: formatPercent(row.cumuBuyBackSumRatio, { divisor: 1 }),
      })),
    }
  }
  // Hong Kong has returned above, so this takes every other stock that is not a mainland one. Its
  // rows already fit BuybackRow and are passed on without formatting.
  if (!isMainlandStock(stock)) {
    const { buybacks } = await loadBuybacksAndSplits(stock)
    return { currency: buybacks[0]?.currency ?? '', rows: buybacks }
  }
  const list = await loadMainlandBuybacks(stock)
  return {
    currency: list[0]?.crncy_name ?? '',
    rows: list.map((row) => ({
      date: formatDate(row.ann_dt),
      shares: formatBigNumber(row.buy_back_sum),
      amount: formatBigNumber(row.buy_back_money),
      high: formatStockPrice(row.top_price),
      low: formatStockPrice(row.floor_price),
    })),
  }
}

async function loadSplits(stock: string): Promise<SplitDetail[]> {
  if (marketOf(stock) === 'hk')
    return (await quotesBasicApi.fetchSplitCombDetail({ code: stock })).splitCombShare ?? []
  // For any market but Hong Kong and the US the list is empty, and nothing is requested.
  if (marketOf(stock) !== 'us') return []
  const { splits } = await loadBuybacksAndSplits(stock)
  // Without a plan there is no statement either, rather than a lone word for split or merger.
  return splits.map(({ effective, isSplit, plan }) => ({
    effectDate: effective,
    statements: plan && (isSplit ? t.split : t.merge) + plan,
  }))
}

/** What a company did with its shares. The menu wants to know it before the user asks. */
export function useShareActions(stockId: Ref<string>) {
  // An empty id becomes undefined, so that the loaders are not handed '' as a stock.
  const about = () => stockId.value || undefined
  return { buybacks: useAnswer(about, loadBuybacks), splits: useAnswer(about, loadSplits) }
}

export type ShareActions = ReturnType<typeof useShareActions>
