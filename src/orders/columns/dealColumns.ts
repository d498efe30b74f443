import { Decimal } from 'decimal.js'
import type { QuoteRow } from '../../net/records/quoteRow'
import type { DealRecord, TradeMarket } from '../../net/trade/orderRecords'
import { newestPrice } from '../../trade'
import type { TableBaseColumn } from '../../ui/table/tableBaseColumn'
import { tradeTexts as t } from '../texts'
import { codeCell, codeWidth, filledText, longWidth, moneyText, nameColumn } from './cells'
import { sideWord } from './orderColumns'

/** A deal with the quote of its stock, once there is one. */
export interface LiveDeal extends DealRecord {
  quote?: Partial<QuoteRow>
}

/** As positions have it, so that both tell the same profit. */
const latestPrice = ({ quote }: LiveDeal) => quote && newestPrice(quote)

/** What a deal has gained since, or lost. Nothing without a quote. */
export function dealProfit(deal: LiveDeal): Decimal | undefined {
  const gain = latestPrice(deal)
    ?.minus(deal.businessAvgPrice)
    .times(deal.businessQty)
    .times(deal.market === 'OP' ? deal.quote?.multiplier || 1 : 1)
  return deal.entrustSide === 'S' ? gain?.negated() : gain
}

const priceOf = (deal: LiveDeal) => latestPrice(deal)?.toNumber()
const profitOf = (deal: LiveDeal) => dealProfit(deal)?.toNumber()

export const dealColumns: TableBaseColumn<LiveDeal>[] = [
  nameColumn,
  { key: 'symbol', label: t.symbol, width: codeWidth, hasSort: true, format: codeCell },
  {
    key: 'entrustSide',
    label: t.direction,
    hasSort: true,
    format: ({ entrustSide }) => sideWord(entrustSide),
  },
  {
    key: 'businessAvgPrice',
    label: t.averageDealPrice,
    width: longWidth,
    hasSort: true,
    format: ({ businessAvgPrice }) => moneyText(businessAvgPrice, { decimal: 4 }),
  },
  {
    key: 'businessQty',
    label: t.dealVolume,
    hasSort: true,
    format: ({ businessQty }) => filledText(businessQty),
  },
  {
    key: 'businessBalance',
    label: t.dealAmount,
    hasSort: true,
    format: ({ businessBalance }) => moneyText(businessBalance),
  },
  {
    key: 'latestPrice',
    label: t.referencePrice,
    hasSort: true,
    format: (deal) => moneyText(priceOf(deal), { def: '--' }),
    sortValue: priceOf,
  },
  {
    key: 'profit',
    label: t.todayProfit,
    hasSort: true,
    format: (deal) => moneyText(profitOf(deal), { hasSign: true, def: '--' }),
    sortValue: profitOf,
  },
  {
    key: 'businessNetBalance',
    label: t.netAmount,
    hasSort: true,
    format: ({ businessNetBalance }) => moneyText(businessNetBalance),
  },
]

/** In which each market trades. */
const MARKET_CURRENCY: Record<TradeMarket, string> = {
  HK: 'HKD',
  US: 'USD',
  OP: 'USD',
  HGT: 'CNY',
  SGT: 'CNY',
}

type Sums = Record<'amount' | 'netAmount' | 'profit', Decimal>

/** The sums of some deals by currency: amounts of different ones are never added. */
export function sumDeals(deals: readonly LiveDeal[]): Map<string, Sums> {
  const sums = new Map<string, Sums>()
  const none = { amount: new Decimal(0), netAmount: new Decimal(0), profit: new Decimal(0) }
  for (const deal of deals) {
    const currency = deal.currency || MARKET_CURRENCY[deal.market]
    const { amount, netAmount, profit } = sums.get(currency) ?? none
    sums.set(currency, {
      amount: amount.plus(deal.businessBalance || 0),
      netAmount: netAmount.plus(deal.businessNetBalance || 0),
      profit: profit.plus(dealProfit(deal) ?? 0),
    })
  }
  return sums.size ? sums : new Map([['', none]])
}
