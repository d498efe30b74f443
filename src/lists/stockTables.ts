import { h, type FunctionalComponent } from 'vue'
import { rankColumns } from './rankColumns'
import StockTableBase from './StockTableBase.vue'

type Name = keyof typeof rankColumns

interface Columns {
  left: Name[]
  right: Name[]
  /** The list begins with the highest values of this column. */
  sort?: Name
  /** By which the user can sort. Without them: by all that can be sorted by at all. */
  sortable?: Name[]
}

function columnsOf({ left, right, sort, sortable }: Columns) {
  const pick = (names: Name[]) =>
    names.map((name) => ({
      ...rankColumns[name],
      ...(name === sort && { sort: -1 as const }),
      ...(sortable && !sortable.includes(name) && { sorttype: undefined }),
    }))
  return { leftColumns: pick(left), rightColumns: pick(right) }
}

type MarketTable = FunctionalComponent<{ market: string; code: string }>

/** A ranked list with the columns for its code. */
function tableOf(columnsFor: (code: string) => ReturnType<typeof columnsOf>): MarketTable {
  const table: MarketTable = ({ market, code }) => h(StockTableBase, { market, code, ...columnsFor(code) })
  table.props = ['market', 'code']
  return table
}

const common = columnsOf({
  left: ['Seq', 'Symbol', 'Name'],
  right: [
    'Price',
    'Chg',
    'Chg Amount',
    'fiveMinutes',
    'VOL',
    'TURNOVER',
    'HighVolumeofNetInflow',
    'TotalNetInflow',
    'TURNOVER(%)',
    'MKTCAP',
    'AMPLITUDE',
    'P/E',
    'P/B',
    'DIVYIELD',
    'VOLRATIO',
    '5DaysChg',
    '10DaysChg',
    '30DaysChg',
    '60DaysChg',
    '120DaysChg',
    '250DaysChg',
    '52WeekChg',
  ],
  sort: 'Chg',
})
export const StockTableCommon = tableOf(() => common)

const tradable = (sort: Name, ...terms: Name[]) =>
  columnsOf({
    left: ['Seq', 'Symbol', 'Stock'],
    right: [
      'Price',
      'Chg',
      'Chg Amount',
      ...terms,
      'VOL',
      'TURNOVER',
      'TURNOVER(%)',
      'MKTCAP',
      'AMPLITUDE',
      'P/E',
      'VOLRATIO',
    ],
    sort,
  })
const lendable = tradable(
  'ShortSellingMarginRatio',
  'ShortSellingMarginRatio',
  'ShortIntRate',
  'ShortPoolQuantity',
)
const marginable = tradable('MarginRatio', 'MarginRatio')
const dayMargin = tradable('MinMarginFunds', 'gearingRatio', 'MinMarginFunds')

/** Stocks that secure a loan, or that can be borrowed. */
export const StockTableHkFinancing = tableOf((code) => (code === 'SHORTSELLING_ALL' ? lendable : marginable))

/** Stocks that can be bought on credit until the end of the day. */
export const StockTableHkDayMargin = tableOf(() => dayMargin)

const twins = columnsOf({
  left: ['Seq', 'HStock', 'HKStockSymbol'],
  right: [
    'Price',
    'Chg',
    'Chg Amount',
    'AStockSymbol',
    'AStockPrice',
    'AStockChg',
    'AStockChg Amount',
    'PREMIUMHA',
  ],
  sort: 'PREMIUMHA',
  sortable: ['PREMIUMHA'],
})
/** Companies that are listed in Hong Kong and on the mainland. */
export const StockTableAh: FunctionalComponent<{ code: string }> = ({ code }) =>
  h(StockTableBase, { market: 'hk', code, ...twins, rightColumnSort: false })
StockTableAh.props = ['code']

const receipts = columnsOf({
  left: ['Seq', 'HKStockSymbol', 'Name'],
  right: [
    'hkStockPrice',
    'Chg',
    'Chg Amount',
    'adrcode',
    'ADRConversionPrice',
    'ADRchg',
    'vsHShare',
    'vsHShare%',
  ],
  sortable: ['HKStockSymbol', 'Name'],
})
/** Hong Kong stocks beside their depositary receipts in the US. */
export const StockTableHkAdr = tableOf(() => receipts)

const sectors = columnsOf({
  left: ['Seq', 'Symbol', 'Name'],
  right: [
    'Price',
    'Chg',
    'Chg Amount',
    'HighestPrice',
    'LowestPrice',
    'TopRising',
    'Up',
    'FlatHome',
    'Down',
    'VOL',
    'TURNOVER',
    'AMPLITUDE',
    'HighVolumeofNetInflow',
    'IndustryNetInflow',
    'TURNOVER(%)',
  ],
  sort: 'Chg',
  sortable: ['Symbol', 'Name', 'Chg', 'IndustryNetInflow'],
})
/** Industries or concepts. */
export const StockTableAllIndustry = tableOf(() => sectors)

const certificates = columnsOf({
  left: ['Seq', 'Symbol', 'Name'],
  right: [
    'Price',
    'Chg',
    'Chg Amount',
    'VOL',
    'TURNOVER',
    'Bought',
    'Sold',
    'BuyQuantity',
    'SellQuantity',
    'currency',
    'MATURITY',
  ],
  sort: 'Chg',
})
/** Singapore's daily leverage certificates. */
export const SgStockTableDlcs = tableOf(() => certificates)
