/*
 * Defines the columns that a table of quotes can show: for each a text for the cell, a number to
 * sort by and, where a rise or fall is coloured, a signed change. Small builders make these
 * functions for a field, and `column` adds the name, label and width for the user's language. Text
 * and sort value are worked out separately from the same quote, so a cell can show '--' while its
 * row still has a number to sort by.
 */
import { $env } from '../../core/env'
import { formatBigNumber, formatBigNumberEn, formatPercent, formatStockPrice } from '../../core/formatters'
import { $t, type Text } from '../../core/texts'
import type { QuoteRow } from '../../net/quoteRow'

/**
 * Any field may be missing, so each function of a column has to cope with undefined.
 */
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
  change?(quote: Quote): number
}

/**
 * The names of fields that can hold any number, optional ones included. Fields of another type map
 * to `never` and drop out, so a builder given the name of a text field does not compile.
 */
type Field = keyof { [K in keyof QuoteRow as number extends QuoteRow[K] ? K : never]: 0 }

/** Delayed and basic quotes have no order book, nor volumes. */
const isFull = ({ level, _fetch_type }: Quote) => _fetch_type === 'socket' || level === undefined || level > 1

/**
 * The first level of the order book, or undefined where there is no book or an empty one.
 */
const bestOf = ({ pos }: Quote) => pos?.posData?.[0]

/**
 * Shanghai and Shenzhen volumes are shown in lots, those of other markets as they come.
 */
function volumeText(quote: Quote, size: number | undefined): string {
  if (!isFull(quote)) return '--'
  if (quote.market !== 'sh' && quote.market !== 'sz') return formatBigNumberEn(size)
  // 12,340 shares in units of 100 give 123 lots. `||` also replaces a unit of 0, which would
  // otherwise divide by zero.
  const lots = size === undefined ? undefined : Math.round(size / (quote.trdUnit || 100))
  return formatBigNumber(lots) + (lots === undefined || $env.isLangEn ? '' : '手')
}

type Kind = Omit<QuoteColumn, 'name' | 'label' | 'width'>

/** Scaled values of different stocks are compared at their true size. */
const unscaled = (quote: Quote, value: number | undefined) =>
  value === undefined ? undefined : value / 10 ** (quote.priceBase ?? 0)

/**
 * The formatter gets the raw value along with its base, while sorting needs the division: 12345
 * with a base of 3 sorts as 12.345.
 */
const price = (field: Field, { hasSign = false } = {}): Kind => ({
  text: (quote) => formatStockPrice(quote[field], { base: quote.priceBase, hasSign }),
  value: (quote) => unscaled(quote, quote[field]),
})
const comparedPrice = (field: Field): Kind => ({
  ...price(field),
  // Both prices have the scale of the same stock, so the sign is right without unscaling. If
  // either is missing the result is NaN, neither above nor below zero, and the cell gets no
  // colour.
  change: (quote) => quote[field]! - quote.preClose!,
})
const percent = (field: Field): Kind => ({
  text: (quote) => formatPercent(quote[field]),
  value: (quote) => quote[field],
})
/**
 * These figures have a fixed base of 4 whatever the stock's `priceBase`, so raw values can be
 * compared across stocks.
 */
const ratio = (field: Field): Kind => ({
  text: (quote) => formatStockPrice(quote[field], { base: 4, decimal: 2 }),
  value: (quote) => quote[field],
})
const money = (field: Field): Kind => ({
  text: (quote) => formatBigNumber(quote[field], { base: quote.priceBase }),
  value: (quote) => unscaled(quote, quote[field]),
})
const count = (field: Field): Kind => ({
  text: (quote) => formatBigNumber(quote[field]),
  value: (quote) => quote[field],
})
/**
 * The cell and its colour depend on `shown`, which is undefined for quotes that are not full. The
 * sort value does not: it takes the quote's own field first and then the order book.
 */
const bestPrice = (field: 'bidPrice' | 'askPrice'): Kind => {
  const shown = (quote: Quote) => (isFull(quote) ? bestOf(quote)?.[field] : undefined)
  return {
    text: (quote) => formatStockPrice(shown(quote), { base: quote.priceBase }),
    value: (quote) => unscaled(quote, quote[field] ?? bestOf(quote)?.[field]),
    change: (quote) => shown(quote)! - quote.preClose!,
  }
}
const bestSize = (field: 'bidSize' | 'askSize'): Kind => ({
  text: (quote) => volumeText(quote, bestOf(quote)?.[field]),
  value: (quote) => quote[field] ?? bestOf(quote)?.[field],
})

/**
 * `width` serves both Chinese scripts. `Kind` leaves out name, label and width, so spreading it
 * last is not meant to replace them.
 */
const column = (
  name: string,
  label: Text,
  width: number,
  widthInEnglish: number,
  kind: Kind,
): QuoteColumn => ({
  name,
  label: $t(label),
  width: $env.isLangEn ? widthInEnglish : width,
  ...kind,
})

/**
 * `stockSortItem` refers to 'Price', 'Chg' and 'ChgAmount', so renaming one of these means
 * changing it there too.
 */
export const quoteColumns: readonly QuoteColumn[] = [
  column('Price', ['最新价', '最新價', 'Price'], 80, 110, comparedPrice('latestPrice')),
  column('Chg', ['涨跌幅', '升跌幅', 'Chg'], 80, 80, {
    text: ({ pctchng }) => formatPercent(pctchng, { hasSign: true }),
    value: ({ pctchng }) => pctchng,
    change: ({ pctchng }) => pctchng!,
  }),
  column('ChgAmount', ['涨跌额', '升跌額', 'Chg Amount'], 80, 110, {
    ...price('netchng', { hasSign: true }),
    // The net change carries its own sign, so unlike `comparedPrice` it needs no previous close.
    change: ({ netchng }) => netchng!,
  }),
  column('Bought', ['买入价', '買入價', 'Bought'], 80, 80, bestPrice('bidPrice')),
  column('Sold', ['卖出价', '賣出價', 'Sold'], 80, 80, bestPrice('askPrice')),
  column('BuyQuantity', ['买量', '買量', 'Buy Volume'], 80, 110, bestSize('bidSize')),
  column('SellQuantity', ['卖量', '賣量', 'Sell Volume'], 80, 110, bestSize('askSize')),
  column('OPEN', ['今开', '今開', 'OPEN'], 80, 80, comparedPrice('open')),
  column('PRVECLOSE', ['昨收', '昨收', 'PRVE CLOSE'], 80, 110, price('preClose')),
  column('HIGH', ['最高', '最高', 'HIGH'], 80, 80, comparedPrice('high')),
  column('LOW', ['最低', '最低', 'LOW'], 80, 80, comparedPrice('low')),
  column('TURNOVER', ['成交额', '成交額', 'TURNOVER'], 80, 110, money('amount')),
  column('VOL', ['成交量', '成交量', 'VOL'], 80, 80, {
    // The text may be in lots, but sorting uses the plain volume, so rows of different markets are
    // not compared in different units.
    text: (quote) => volumeText(quote, quote.volume),
    value: ({ volume }) => volume,
  }),
  column('TURNOVER(%)', ['换手率', '換手率', 'TURNOVER(%)'], 80, 110, percent('turnoverRate')),
  column('AMPLITUDE', ['振幅', '振幅', 'AMPLITUDE'], 80, 110, percent('amp')),
  column('P/E(TTM)', ['市盈率(TTM)', '市盈率(TTM)', 'P/E(TTM)'], 110, 110, ratio('peTTM')),
  column('P/E(STATIC)', ['市盈率', '市盈率', 'P/E'], 80, 80, ratio('pe')),
  column('P/B', ['市净率', '市淨率', 'P/B'], 80, 80, ratio('pb')),
  column('VOLRATIO', ['量比', '量比', 'VOL RATIO'], 80, 100, ratio('volumeRatio')),
  column('RATERATIO', ['委比', '委比', 'RATE RATIO'], 80, 100, {
    text: ({ pos }) => formatPercent(pos?.cittThan),
    value: ({ pos }) => pos?.cittThan,
  }),
  column('MKTCAP', ['总市值', '總市值', 'MKT CAP'], 80, 100, money('mktCap')),
  column('CIRCCAP', ['流通值', '流通值', 'CIRC.CAP'], 80, 100, money('floatCap')),
  column('TOTALSHARE', ['总股本', '總股本', 'SHARES OUT'], 80, 110, count('issuedShare')),
  column('CirculationCapital', ['流通股本', '流通股本', 'Tradable Equity'], 80, 120, count('floatShare')),
]
