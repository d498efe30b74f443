/*
 * Defines the columns of warrant lists: the server's code for sorting, how a cell reads its field
 * and, for some, what colours it. Small factories turn the name of a field into a cell, and
 * `column` adds label, width and colour class. Code 0 is a real one, for the price, while
 * undefined marks a column that the user cannot sort by.
 */
import { formatYmd } from '../core/texts/dates'
import { formatBigNumber, formatPercent, formatStockPrice } from '../core/texts/formatters'
import type { WarrantField, WarrantRow } from '../net/records/warrantRow'
import { delayMark } from '../quote'
import { column, type Cell } from './stockTableColumn'

/**
 * Fixes the type of the row, so that `column` can infer it from the cells that the factories make.
 */
type WarrantCell = Cell<WarrantRow>

/** The list gives money and ratios in ten-thousandths. */
const SCALE = { base: 4 }

/**
 * Only the sign counts, for the colour. The price takes its colour from `price_change`: at -500 it
 * shows as fallen, though the price itself is above zero.
 */
const changeOf = (field: WarrantField) => (row: WarrantRow) => row[field]

const money = (field: WarrantField): WarrantCell => ({
  format: (row) => formatStockPrice(row[field], SCALE),
})
/**
 * Like `money`, but with two decimals: 52500 stands for 5.25.
 */
const ratio = (field: WarrantField): WarrantCell => ({
  format: (row) => formatStockPrice(row[field], { ...SCALE, decimal: 2 }),
})
/**
 * Passes no base, so the default of `formatPercent` applies. A field on another scale needs a
 * format of its own, as `outstanding_ratio` has.
 */
const percent = (field: WarrantField, { hasSign = false } = {}): WarrantCell => ({
  format: (row) => formatPercent(row[field], { hasSign }),
})

/** Everything that lists of warrants show. */
export const warrantColumns = {
  Seq: column<WarrantRow>('Seq', undefined, { format: (_, index) => index + 1 }, { width: 48 }),
  Symbol: column<WarrantRow>(
    'Symbol',
    27,
    { format: ({ code }, _index, isDelayed) => [code, ...(isDelayed ? [delayMark()] : [])] },
    { width: 90 },
  ),
  Name: column<WarrantRow>('Name', 26, { format: ({ name }) => name }, { width: 150 }),

  Price: column('Price', 0, { ...money('latest_price'), change: changeOf('price_change') }),
  Chg: column('Chg', 1, {
    ...percent('price_change_rate', { hasSign: true }),
    change: changeOf('price_change_rate'),
  }),
  ProfitScore: column<WarrantRow>('ProfitScore', 21, { format: ({ score }) => score }),
  'Chg Amount': column('Chg Amount', 2, {
    // Written out because `money` cannot ask for a sign. `changeOf` supplies the type of the row
    // here; a column with nothing but an inline format has to name it.
    format: (row) => formatStockPrice(row.price_change, { ...SCALE, hasSign: true }),
    change: changeOf('price_change'),
  }),
  Strike: column('Strike', 10, money('strike_price')),
  VOL: column<WarrantRow>(
    'VOL',
    3,
    { format: ({ volume }) => formatBigNumber(volume, { unit: '股' }) },
    { width: 100 },
  ),
  TURNOVER: column<WarrantRow>('TURNOVER', 4, { format: ({ turnover }) => formatBigNumber(turnover, SCALE) }),
  MATURITY: column<WarrantRow>('MATURITY', 5, { format: (row) => formatYmd(row.expire_date) }),
  PREMIUM: column('PREMIUM', 6, percent('premium')),
  'O/S': column<WarrantRow>('O/S', 7, {
    format: (row) => formatPercent(row.outstanding_ratio, { base: 2 }),
  }),
  Moneyness: column('Moneyness', 11, percent('moneyness', { hasSign: true })),
  'IV(%)': column('IV(%)', 12, ratio('implied_volatility')),
  EffectiveGearing: column('EffectiveGearing', 13, ratio('effective_leverage')),
  CallLevel: column('CallLevel', 14, money('call_price')),
  SpotVSCall: column('SpotVSCall', 15, percent('to_call_price', { hasSign: true })),
  Gearing: column('Gearing', 8, ratio('leverage_ratio')),
  ConversionRatio: column('ConversionRatio', 9, ratio('exchange_ratio')),
}

/** What lists of inline warrants show besides: the price of the underlying must end between two limits. */
export const inlineWarrantColumns = {
  LowStrike: column('LowStrike', 17, money('price_floor')),
  UpStrike: column('UpStrike', 16, money('price_ceiling')),
  TOLOWSTRIKE: column('TOLOWSTRIKE', 19, percent('to_price_floor')),
  TOUPSTRIKE: column('TOUPSTRIKE', 18, percent('to_price_ceiling')),
}
