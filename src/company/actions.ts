/*
 * Loads dividends, buy-backs and splits, and brings the differing records of the markets into
 * common shapes. Mainland stocks have separate calls for dividends and for buy-backs, while for
 * others one call brings all three and readActions sorts them out. A list that is absent from a
 * reply becomes an empty one, so callers can go through the result without checks.
 */
import { formatText2Time } from '../core/texts/dates'
import { formatBigNumber } from '../core/texts/formatters'
import type { MainlandBuyback, SecurityActions } from '../net/records/companyRecords'
import { newsBasicInfoApi } from '../net/calls/newsBasicInfoApi'
import { forAppType } from '../net/http/httpClient'
import { isMainlandStock, marketOf } from './sections'

/** What a company did with its shares, as texts, the same whichever market's records tell it. */
export interface Dividend {
  plan: string
  exDate: string
  payDate: string
}

/**
 * Shares and amount are already formatted for display, so they are not fit for sums or sorting.
 */
export interface Buyback {
  date: string
  shares: string
  amount: string
  currency: string
}

export interface Split {
  isSplit: boolean
  plan?: string
  announced: string
  effective: string
}

/** The service keeps the buy-backs of mainland companies for this application type. */
const MAINLAND_BUYBACKS = forAppType(2)

export const loadMainlandBuybacks = (stock: string) =>
  newsBasicInfoApi.buyback({ stock }, MAINLAND_BUYBACKS).then((list) => list ?? [])

/**
 * The announcement date is formatted here, whereas readActions passes on dates as they come.
 */
const readBuyback = ({ ann_dt, buy_back_sum, buy_back_money, crncy_name }: MainlandBuyback): Buyback => ({
  date: formatText2Time(ann_dt, 'date'),
  shares: formatBigNumber(buy_back_sum),
  amount: formatBigNumber(buy_back_money),
  currency: crncy_name,
})

export async function loadDividends(stock: string): Promise<Dividend[]> {
  if (!isMainlandStock(stock))
    return readActions(await newsBasicInfoApi.fetchStockDetail({ stock })).dividends
  const { list } = await newsBasicInfoApi.dividendRecord({ stock })
  return (list ?? []).map(({ ex_desc, ex_date, div_payout_date }) => ({
    plan: ex_desc,
    exDate: ex_date,
    payDate: div_payout_date,
  }))
}

/**
 * A split is told by its statement's first character, 拆. The plan is what follows the first three
 * characters: '拆股：1拆10' gives '1拆10'. Without a statement the plan is undefined.
 */
function readActions({ dividend, buyback, splitshare }: SecurityActions) {
  return {
    dividends: (dividend ?? []).map(({ statements, exdate, div_payable_date }): Dividend => ({
      plan: statements,
      exDate: exdate,
      payDate: div_payable_date,
    })),
    buybacks: (buyback ?? []).map(
      ({ back_date, buy_back_sum, buy_back_money, currency_type_desc }): Buyback => ({
        date: back_date,
        shares: formatBigNumber(buy_back_sum),
        amount: formatBigNumber(buy_back_money),
        currency: currency_type_desc,
      }),
    ),
    splits: (splitshare ?? []).map(({ statements, dir_deci_publ_date, effect_date }): Split => ({
      isSplit: statements?.startsWith('拆'),
      plan: statements?.slice('拆股：'.length),
      announced: dir_deci_publ_date,
      effective: effect_date,
    })),
  }
}

/** What a company did with its shares besides. Those in Singapore don't tell. */
export async function loadBuybacksAndSplits(
  stock: string,
): Promise<Omit<ReturnType<typeof readActions>, 'dividends'>> {
  // Answers before any request is made.
  if (marketOf(stock) === 'sg') return { buybacks: [], splits: [] }
  // The object still carries the dividends, which the return type merely hides.
  if (!isMainlandStock(stock)) return readActions(await newsBasicInfoApi.fetchStockDetail({ stock }))
  return { buybacks: (await loadMainlandBuybacks(stock)).map(readBuyback), splits: [] }
}
