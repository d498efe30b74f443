import { $env } from '../core/environment/env'
import { formatBigNumber, formatBigNumberEn, formatPercent, formatStockPrice } from '../core/texts/formatters'
import { difference, moneyOf, type Scaled } from '../core/price'
import type { QuoteRow } from '../net/records/quoteRow'
import { STOCK_TABLE_LABELS, type ColumnLabel } from '../ui/table/stockTableLabels'

export type Quote = Partial<QuoteRow>

/** A column of quotes, whatever table it stands in. */
export interface QuoteColumn {
  name: string
  label: string
  width: number
  text(quote: Quote): string
  /** By what the rows are sorted. */
  value(quote: Quote): number | undefined
  /** Above zero the cell has the colour of a rise, below that of a fall. */
  change?(quote: Quote): number | Scaled | undefined
}

type FieldOf<Value> = keyof { [K in keyof QuoteRow as Value extends QuoteRow[K] ? K : never]: 0 }
type PriceField = FieldOf<Scaled>
type NumberField = FieldOf<number>

/** Delayed and basic quotes have no order book, nor volumes. */
const isFull = ({ level, _fetch_type }: Quote) => _fetch_type === 'socket' || level === undefined || level > 1

const bestOf = ({ pos }: Quote) => pos?.posData?.[0]

function volumeText(quote: Quote, size: number | undefined): string {
  if (!isFull(quote)) return '--'
  if (quote.market !== 'sh' && quote.market !== 'sz') return formatBigNumberEn(size)
  const lots = size === undefined ? undefined : Math.round(size / (quote.trdUnit || 100))
  return formatBigNumber(lots) + (lots === undefined || $env.isLangEn ? '' : '手')
}

type Kind = Omit<QuoteColumn, 'name' | 'label' | 'width'>

/** Scaled values of different stocks are compared at their true size. */
const unscaled = (quote: Quote, value: Scaled | undefined) =>
  value === undefined ? undefined : moneyOf(value, quote.priceBase)

const price = (field: PriceField, { hasSign = false } = {}): Kind => ({
  text: (quote) => formatStockPrice(quote[field], { base: quote.priceBase, hasSign }),
  value: (quote) => unscaled(quote, quote[field]),
})
const comparedPrice = (field: PriceField): Kind => ({
  ...price(field),
  change: (quote) => difference(quote[field], quote.preClose),
})
const percent = (field: NumberField): Kind => ({
  text: (quote) => formatPercent(quote[field]),
  value: (quote) => quote[field],
})
const ratio = (field: NumberField): Kind => ({
  text: (quote) => formatStockPrice(quote[field], { base: 4, decimal: 2 }),
  value: (quote) => quote[field],
})
const money = (field: PriceField): Kind => ({
  text: (quote) => formatBigNumber(quote[field], { base: quote.priceBase }),
  value: (quote) => unscaled(quote, quote[field]),
})
const count = (field: NumberField): Kind => ({
  text: (quote) => formatBigNumber(quote[field]),
  value: (quote) => quote[field],
})
const bestPrice = (field: 'bidPrice' | 'askPrice'): Kind => {
  const shown = (quote: Quote) => (isFull(quote) ? bestOf(quote)?.[field] : undefined)
  return {
    text: (quote) => formatStockPrice(shown(quote), { base: quote.priceBase }),
    value: (quote) => unscaled(quote, shown(quote)),
    change: (quote) => difference(shown(quote), quote.preClose),
  }
}
const bestSize = (field: 'bidSize' | 'askSize'): Kind => ({
  text: (quote) => volumeText(quote, bestOf(quote)?.[field]),
  value: (quote) => (isFull(quote) ? bestOf(quote)?.[field] : undefined),
})

const netChange: Kind = {
  ...price('netchng', { hasSign: true }),
  change: ({ netchng }) => netchng,
}

const column = (
  label: ColumnLabel,
  width: number,
  widthInEnglish: number,
  kind: Kind,
  name: string = label,
): QuoteColumn => ({
  name,
  label: STOCK_TABLE_LABELS[label],
  width: $env.isLangEn ? widthInEnglish : width,
  ...kind,
})

export const quoteColumns: readonly QuoteColumn[] = [
  column('Price', 80, 110, comparedPrice('latestPrice')),
  column('Chg', 80, 80, {
    text: ({ pctchng }) => formatPercent(pctchng, { hasSign: true }),
    value: ({ pctchng }) => pctchng,
    change: ({ pctchng }) => pctchng!,
  }),
  column('Chg Amount', 80, 110, netChange, 'ChgAmount'),
  column('Bought', 80, 80, bestPrice('bidPrice')),
  column('Sold', 80, 80, bestPrice('askPrice')),
  column('BuyQuantity', 80, 110, bestSize('bidSize')),
  column('SellQuantity', 80, 110, bestSize('askSize')),
  column('OPEN', 80, 80, comparedPrice('open')),
  column('PRVECLOSE', 80, 110, price('preClose')),
  column('HIGH', 80, 80, comparedPrice('high')),
  column('LOW', 80, 80, comparedPrice('low')),
  column('TURNOVER', 80, 110, money('amount')),
  column('VOL', 80, 80, {
    text: (quote) => volumeText(quote, quote.volume),
    value: (quote) => (isFull(quote) ? quote.volume : undefined),
  }),
  column('TURNOVER(%)', 80, 110, percent('turnoverRate')),
  column('AMPLITUDE', 80, 110, percent('amp')),
  column('P/E(TTM)', 110, 110, ratio('peTTM')),
  column('P/E', 80, 80, ratio('pe'), 'P/E(STATIC)'),
  column('P/B', 80, 80, ratio('pb')),
  column('VOLRATIO', 80, 100, ratio('volumeRatio')),
  column('RATERATIO', 80, 100, {
    text: ({ pos }) => formatPercent(pos?.cittThan),
    value: ({ pos }) => pos?.cittThan,
  }),
  column('MKTCAP', 80, 100, money('mktCap')),
  column('CIRCCAP', 80, 100, money('floatCap')),
  column('TOTALSHARE', 80, 110, count('issuedShare')),
  column('CirculationCapital', 80, 120, count('floatShare')),
]
