/*
 * Defines the columns of an option chain and how each turns a quote into text and colour. Small
 * factories make formatters for prices, percentages, sizes and sensitivities, and column joins one
 * of them with a label and a width. The list is built once on loading, with the language of that
 * moment. The catalogue and the default choice both derive from it, and ContractRow calls
 * formatter and colourOf for each drawn cell.
 */
import { $env } from '../../core/environment/env'
import {
  formatBigNumber,
  formatBigNumberEn,
  formatPercent,
  formatStockPrice,
  numberOf,
  riseFallClass,
} from '../../core/texts/formatters'
import { difference, moneyOf, scaled, type Scaled } from '../../core/price'
import { $t, type Text } from '../../core/texts/texts'
import type { OptionQuote } from '../../net/records/optionChain'

/** A column of option chains. It shows one contract; without one, or without a quote, all its cells are "--". */
export interface UsOptionColumn {
  /** Its label in simplified Chinese, by which the user's choice is stored. */
  name: string
  label: string
  /**
   * In pixels. useChainColumns adds these up to place and scroll the columns.
   */
  width: number
  /** `stockPrice`: of the underlying, in dollars; NaN while it is unknown. */
  formatter(quote: OptionQuote, stockPrice: number): string
  /** Above zero the cell has the colour of a rise, below that of a fall. */
  change?(quote: OptionQuote): number | Scaled | undefined
  /** Where the hosted edition offers an order at this price. */
  key?: 'askPrice' | 'bidPrice'
}

/**
 * Names of the fields that can hold a Value. The test runs from Value to the field's type, so
 * optional fields pass too; the 0 is a dummy, as only the keys are used.
 */
type FieldOf<Value> = keyof {
  [K in keyof OptionQuote as Value extends OptionQuote[K] ? K : never]: 0
}

/**
 * Scales by the contract's own priceBase: 1234 at base 2 becomes "12.340".
 */
const price =
  (field: FieldOf<Scaled>, hasSign = false) =>
  (quote: OptionQuote) =>
    formatStockPrice(quote[field], { base: quote.priceBase, hasSign })
const percent = (field: FieldOf<number>) => (quote: OptionQuote) => formatPercent(quote[field])
const size = (field: FieldOf<number>) => (quote: OptionQuote) => formatBigNumberEn(quote[field])
/**
 * These have a fixed base of 4, whatever the priceBase: -2500 becomes "-0.250".
 */
const sensitivity = (field: FieldOf<number>) => (quote: OptionQuote) =>
  formatStockPrice(quote[field], { base: 4 })
/**
 * Digits are neither scaled nor shortened: 12345 stays "12345".
 */
const asReceived = (field: FieldOf<number>) => (quote: OptionQuote) =>
  Number.isNaN(numberOf(quote[field])) ? '--' : String(quote[field])

function markPrice({ bidPrice, askPrice, priceBase }: OptionQuote) {
  // The mean stays in scaled units and may be a fraction: 100 and 201 give 150.5, at base 2
  // "1.505". If either price is missing it is NaN, shown as "--".
  const middle = (numberOf(bidPrice) + numberOf(askPrice)) / 2
  return formatStockPrice(scaled(middle), { base: priceBase })
}

/** The break-even point is a price of the stock, not of the option. */
function toBreakEven({ breakEvenPointMid, priceBase }: OptionQuote, stockPrice: number) {
  // In dollars, to match stockPrice.
  const breakEven = moneyOf(breakEvenPointMid, priceBase)
  // A share of the stock price, where the divisor 0.01 makes percents of a fraction: (200 - 180) /
  // 200 = 0.1 gives "10.00%". It is negative while the stock is below the break-even point, for
  // calls and puts alike.
  return formatPercent((stockPrice - breakEven) / stockPrice, { divisor: 0.01 })
}

type Kind = Pick<UsOptionColumn, 'formatter' | 'change' | 'key'>

/**
 * ContractRow sets no inline width for such cells, so the styles must give them the same 80
 * pixels.
 */
export const DEFAULT_WIDTH = 80

/**
 * A bare function serves as the formatter of a column without colour or key. The name is the first
 * text in any language, so changing that text orphans stored choices.
 */
const column = (
  label: Text,
  kind: Kind | Kind['formatter'],
  [width, widthInEnglish] = [DEFAULT_WIDTH, DEFAULT_WIDTH],
): UsOptionColumn => ({
  name: label[0],
  label: $t(label),
  width: $env.isLangEn ? widthInEnglish : width,
  ...(typeof kind === 'function' ? { formatter: kind } : kind),
})

/**
 * The order here is also the default order, and names must differ, since the catalogue keeps only
 * the last of equal ones.
 */
const columns = [
  column(['最新价', '最新價', 'Price'], {
    formatter: price('latestPrice'),
    // The colour follows the day's change, not the price shown.
    change: (quote) => quote.netchng,
  }),
  column(['涨跌幅', '升跌幅', 'Chg(%)'], {
    formatter: ({ pctchng }) => formatPercent(pctchng, { hasSign: true }),
    change: (quote) => quote.pctchng,
  }),
  column(['买一价', '買一價', 'Bid Price'], { formatter: price('bidPrice'), key: 'bidPrice' }),
  column(['买一量', '買一量', 'Bid Volume'], size('bidVolume')),
  column(['卖一价', '賣一價', 'Ask Price'], { formatter: price('askPrice'), key: 'askPrice' }),
  column(['卖一量', '賣一量', 'Ask Volume'], size('askVolume')),
  column(
    ['涨跌额', '升跌額', 'Chg'],
    { formatter: price('netchng', true), change: (quote) => quote.netchng },
    [80, 110],
  ),
  column(['成交量', '成交量', 'VOL'], size('volume')),
  column(['成交额', '成交額', 'Amount'], ({ amount, priceBase }) =>
    formatBigNumber(amount, { base: priceBase }),
  ),
  column(['总未平仓', '總未平倉', 'Open Interest'], asReceived('openInt'), [80, 90]),
  column(['隐含波动率', '隱含波動率', 'Implied volatility'], percent('impliedVolatility'), [80, 110]),
  column(['溢价', '溢價', 'Premium'], percent('premium')),
  column(['Delta'], sensitivity('delta')),
  column(['Gamma'], sensitivity('gamma')),
  column(['Vega'], sensitivity('vega')),
  column(['Theta'], sensitivity('theta')),
  column(['Rho'], sensitivity('rho')),
  column(['最高价', '最高價', 'High'], price('highPrice')),
  column(['最低价', '最低價', 'Low'], price('lowPrice')),
  column(['中间价', '中間價', 'Mid Price'], {
    formatter: price('midPrice'),
    // Latest price less its change is the close before, against which the mid price is coloured:
    // 200 - (210 - 15) = 5, a rise.
    change: ({ midPrice, latestPrice, netchng }) => difference(midPrice, difference(latestPrice, netchng)),
  }),
  column(['昨收价', '昨收價', 'PREV CLOSE'], price('preClose')),
  column(['内在价值', '內在價值', 'Intrinsic Value'], price('inValue'), [80, 90]),
  column(['时间价值', '時間價值', 'Time Value'], price('timeValue')),
  column(['盈亏平衡点', '盈虧平衡點', 'BEP'], price('breakEvenPointMid')),
  column(['到盈亏平衡点', '到盈虧平衡點', '% to BEP'], toBreakEven, [110, 140]),
  column(['标记价', '標記價', 'Mark Price'], markPrice),
  column(['合约规模', '合約規模', 'Contract Size'], asReceived('contractSize'), [80, 90]),
  column(['合约乘数', '合約乘數', 'Contract Multiplier'], asReceived('multiplier'), [110, 140]),
]

export const usOptionColumnCatalogue: ReadonlyMap<string, UsOptionColumn> = new Map(
  columns.map((column) => [column.name, column]),
)

export const DEFAULT_US_OPTION_COLUMNS: readonly string[] = columns.map(({ name }) => name)

export const strikeLabel = $t(['行权价', '行權價', 'STRIKE'])

/**
 * A column without change gives undefined, hence no colour. As change is called detached from its
 * column, it can't use this.
 */
export const colourOf = ({ change }: UsOptionColumn, quote: OptionQuote) => riseFallClass(change?.(quote))
