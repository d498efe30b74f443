import { h } from 'vue'
import { $env } from '../core/environment/env'
import { formatPercent, formatStockPrice, riseFallClass } from '../core/texts/formatters'
import { formatNumberComma } from '../core/numbers'
import type { QuoteRow } from '../net/records/quoteRow'
import type { RankRow, ScaledField, NumberField } from '../net/records/rankRow'
import type { NewIssue, SubscriptionRecord } from '../net/trade/ipoApi'
import { delayMark, greyMark, isDelayed } from '../quote'
import type { TableColumn } from '../ui/table/column'
import type { GreyQuote } from './greyQuotes'
import { ipoTexts as t } from './texts'

/** The columns of the five tables. Those on the left stay in place while the others scroll. */
export interface Columns<Row> {
  left: TableColumn<Row>[]
  right: TableColumn<Row>[]
}

const inLanguage = (english: number, chinese: number) => ($env.isLangEn ? english : chinese)

/** The code of a stock, with a mark where its price comes late. */
const withDelay = (code: string, quote: Partial<Pick<QuoteRow, 'level' | 'showLevel'>>) =>
  isDelayed(quote) ? [code, delayMark()] : code

const link = (text: string, act: () => void) => h('button', { type: 'button', onClick: act }, text)

const symbol = { key: 'stockCode', label: t.symbol, width: 60 }
const name = { key: 'stockName', label: t.name, width: inLanguage(160, 120) }

export const openIssues = (subscribe: (issue: NewIssue) => void): Columns<NewIssue> => ({
  left: [
    {
      key: 'operate',
      label: t.operate,
      width: inLanguage(80, 60),
      leastWidth: inLanguage(68, 60),
      format: (issue) => link(t.subscribe, () => subscribe(issue)),
    },
    symbol,
    { ...name, leastWidth: inLanguage(140, 120) },
  ],
  right: [
    {
      key: 'leastAmount',
      label: t.leastAmount,
      width: inLanguage(160, 108),
      leastWidth: 92,
      format: ({ leastAmount }) => formatNumberComma(leastAmount, { decimal: 3 }),
    },
    { key: 'priceMax', label: t.offerPrice, width: 88, leastWidth: 72 },
    { key: 'handAmount', label: t.lot, width: 78 },
    { key: 'endTime', label: t.cashDeadline, width: 140, leastWidth: 130 },
    {
      key: 'financingEndTime',
      label: t.financingDeadline,
      width: inLanguage(160, 140),
      leastWidth: 130,
      format: ({ financingEndTime }) => financingEndTime || '--',
    },
  ],
})

/** Of a date with a time the date. */
const dateOf = (time?: string | null) => time?.split(' ')[0] || '--'

export const subscriptions = (cancel: (record: SubscriptionRecord) => void): Columns<SubscriptionRecord> => ({
  left: [
    {
      key: 'operate',
      label: t.operate,
      width: inLanguage(100, 60),
      leastWidth: inLanguage(84, 60),
      format: (record) => (Number(record.accountCanCancel) ? link(t.cancel, () => cancel(record)) : ''),
    },
    symbol,
    { ...name, leastWidth: inLanguage(140, 120) },
  ],
  right: [
    { key: 'statusName', label: t.status, width: 88, leastWidth: 76 },
    {
      key: 'publishTime',
      label: t.published,
      width: inLanguage(120, 88),
      leastWidth: inLanguage(104, 88),
      format: ({ publishTime }) => dateOf(publishTime),
    },
    { key: 'allottedQuantity', label: t.allotted, width: 78 },
    { key: 'refundAmount', label: t.refund, width: 120, leastWidth: inLanguage(110, 88) },
    {
      key: 'listingTime',
      label: t.listing,
      width: 88,
      format: ({ listingTime }) => dateOf(listingTime),
    },
    { key: 'createTime', label: t.applied, width: 140, leastWidth: 126 },
    { key: 'applyTypeName', label: t.method, width: inLanguage(100, 78), leastWidth: inLanguage(70, 78) },
    { key: 'totalAmount', label: t.total, width: 120, leastWidth: 90 },
    { key: 'endTime', label: t.ended, width: 140, leastWidth: 126 },
  ],
})

const price = (
  key: ScaledField,
  label: string,
  width: number,
  change?: NumberField,
): TableColumn<RankRow> => ({
  ...{ key, label, width },
  format: (row) => formatStockPrice(row[key], { base: row.priceBase }),
  tdClassName: (row) => (change ? riseFallClass(row[change]) : undefined),
})
const change = (key: NumberField, label: string, width: number): TableColumn<RankRow> => ({
  ...{ key, label, width },
  format: (row) => formatPercent(row[key], { hasSign: true }),
  tdClassName: (row) => riseFallClass(row[key]),
})

const day = (date?: number | string) => String(date ?? '').replace(/^(\d{4})(\d\d)(\d\d).*/, '$1-$2-$3')

export const listedShares: Columns<RankRow> = {
  left: [
    {
      key: 'secuCode',
      label: t.symbol,
      width: inLanguage(86, 72),
      format: (row: RankRow) => withDelay(row.secuCode, row),
    },
    { key: 'chsNameAbbr', label: t.name, width: inLanguage(150, 96) },
  ].map((column) => ({ ...column, hasSort: true })),
  right: [
    { key: 'listDate', label: t.listing, width: 82, format: ({ listDate }: RankRow) => day(listDate) },
    price('issuePrice', t.issuePrice, inLanguage(92, 64)),
    price('latestPrice', t.lastPrice, inLanguage(100, 64), 'accuPctchng'),
    change('accuPctchng', t.change, inLanguage(92, 76)),
    { key: 'listDays', label: t.days, width: inLanguage(96, 76) },
    price('ipoDayClose', t.firstClose, inLanguage(150, 76), 'ipoDayPctchng'),
    change('ipoDayPctchng', t.firstChange, inLanguage(112, 76)),
    {
      key: 'winningRate',
      label: t.oneLot,
      width: inLanguage(150, 88),
      format: ({ winningRate }: RankRow) => formatPercent(winningRate),
    },
    change('greyChgPct', t.greyChange, inLanguage(108, 88)),
  ].map((column) => ({ ...column, hasSort: true })),
}

/** By which the quote service sorts them. */
export const sortTypes = {
  secuCode: 9,
  chsNameAbbr: 86,
  listDate: 22,
  issuePrice: 23,
  latestPrice: 2,
  accuPctchng: 27,
  listDays: 24,
  ipoDayClose: 25,
  ipoDayPctchng: 26,
  winningRate: 29,
  greyChgPct: 28,
}

/** Grey trading has begun, or is in a break. */
const TRADES = [55, 56]

export const greyShares = (trade: (share: GreyQuote) => void): Columns<GreyQuote> => ({
  left: [
    { ...symbol, width: inLanguage(86, 72), format: (share) => withDelay(share.stockCode, share) },
    { ...name, width: inLanguage(86, 84) },
  ],
  right: [
    {
      key: 'latestPrice',
      label: t.priceNow,
      width: inLanguage(80, 64),
      format: ({ latestPrice, priceBase }) => formatStockPrice(latestPrice, { base: priceBase }),
      tdClassName: ({ pctchng }) => riseFallClass(pctchng),
    },
    {
      key: 'pctchng',
      label: t.changeToday,
      width: 64,
      format: ({ pctchng }) => formatPercent(pctchng, { hasSign: true }),
      tdClassName: ({ pctchng }) => riseFallClass(pctchng),
    },
    {
      key: 'operate',
      label: t.operate,
      width: inLanguage(110, 64),
      format: (share) =>
        share.greyFlag && TRADES.includes(share.msInfo?.status ?? 0)
          ? link(t.greyTrade, () => trade(share))
          : '',
    },
  ],
})

/** The price, or the range in which it will be. */
export function issuePriceText({ priceMin, priceMax }: Pick<NewIssue, 'priceMin' | 'priceMax'>): string {
  if (priceMax) return priceMin ? `${priceMin} ~ ${priceMax}` : String(priceMax)
  return priceMin ? '--' : ''
}

export const comingShares: Columns<NewIssue> = {
  left: [
    {
      ...symbol,
      width: inLanguage(86, 72),
      format: ({ stockCode, greyFlag }) => (Number(greyFlag) ? [stockCode, greyMark()] : stockCode),
    },
    { ...name, width: inLanguage(140, 96) },
  ],
  right: [
    { key: 'listingTime', label: t.listing, width: 88 },
    { key: 'price', label: t.issuePrice, width: 96, className: 'cell-center', format: issuePriceText },
  ],
}
