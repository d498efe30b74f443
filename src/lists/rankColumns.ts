import { $env } from '../core/environment/env'
import { formatYmd } from '../core/texts/dates'
import { formatBigNumber, formatBigNumberEn, formatStockPrice } from '../core/texts/formatters'
import { difference } from '../core/price'
import { selfStockDict } from '../core/texts/quoteTexts'
import type { RankRow } from '../net/records/rankRow'
import {
  amount,
  changeOf,
  percent,
  plain,
  price,
  ratio,
  signedPercent,
  signedPrice,
  symbol,
} from './rankCells'
import { column, type Cell } from './stockTableColumn'

/** English names are long. */
const NAME = { width: $env.isLangEn ? 170 : 130 }
/** The server counts no further. */
const MOST_AVAILABLE = 10_000_000

/** Mainland stocks are counted in lots, their industries are not. */
const volume: Cell<RankRow> = {
  format({ volume, trdMarket, kqCode }) {
    if (volume === undefined || kqCode || !['sh', 'sz'].includes(trdMarket)) return formatBigNumber(volume)
    return formatBigNumber(volume / 100) + ($env.isLangEn ? '' : '手')
  },
}
const priceEarnings: Cell<RankRow> = {
  format: (row, ...place) =>
    row.peStatic! < 0 ? selfStockDict.Loss : ratio('peStatic').format(row, ...place),
}
const available: Cell<RankRow> = {
  format: ({ maxAvailable }) =>
    maxAvailable! >= MOST_AVAILABLE ? `>=${formatBigNumber(MOST_AVAILABLE)}` : formatBigNumber(maxAvailable),
}

/** Quantities in the order book are part of real-time quotes. */
const bookSize = (field: 'bidSize' | 'askSize'): Cell<RankRow> => ({
  format: (row) => (row.level === 0 || row.level === 1 ? '--' : formatBigNumberEn(row[field])),
})

/** The row has no field for it. */
const mainlandChange: Cell<RankRow> = {
  format: (row) => formatStockPrice(mainlandDifference(row), { base: row.priceBase, hasSign: true }),
  change: mainlandDifference,
}
function mainlandDifference({ ahLastestPrice, ahPreclose }: RankRow) {
  return difference(ahLastestPrice, ahPreclose)
}

/** Everything that ranked lists show of a stock, an industry or a concept. */
export const rankColumns = {
  Seq: column<RankRow>('Seq', undefined, { format: (_, index) => index + 1 }, { width: 48 }),
  Symbol: column('Symbol', 9, symbol, { width: 90 }),
  HKStockSymbol: column('HKStockSymbol', 9, symbol),
  Stock: column('Stock', 86, plain('chsNameAbbr'), NAME),
  Name: column('Name', 86, plain('chsNameAbbr'), NAME),

  Price: column(
    'Price',
    2,
    price('latestPrice', (row) => difference(row.latestPrice, row.prevClose)),
  ),
  Chg: column('Chg', 1, signedPercent('pctChng')),
  'Chg Amount': column('Chg Amount', 12, signedPrice('netChng')),
  HighestPrice: column(
    'HighestPrice',
    undefined,
    signedPrice('highPrice', (row) => difference(row.highPrice, row.prevClose)),
  ),
  LowestPrice: column(
    'LowestPrice',
    undefined,
    signedPrice('lowPrice', (row) => difference(row.lowPrice, row.prevClose)),
  ),
  fiveMinutes: column('fiveMinutes', 15, signedPercent('accer5')),
  VOL: column('VOL', 4, volume),
  TURNOVER: column('TURNOVER', 5, amount('turnover')),
  HighVolumeofNetInflow: column('HighVolumeofNetInflow', 62, amount('mainInflow')),
  TotalNetInflow: column('TotalNetInflow', 16, amount('netInflow')),
  'TURNOVER(%)': column('TURNOVER(%)', 10, percent('turnoverRate')),
  MKTCAP: column('MKTCAP', 20, amount('totalMarketValue')),
  AMPLITUDE: column('AMPLITUDE', 14, percent('amplitude')),
  'P/E': column('P/E', 11, priceEarnings),
  'P/B': column('P/B', 21, ratio('pb')),
  DIVYIELD: column('DIVYIELD', 61, percent('dividendYield')),
  VOLRATIO: column('VOLRATIO', 40, ratio('volRatio')),
  '5DaysChg': column('5DaysChg', 67, signedPercent('pct_chg_5day')),
  '10DaysChg': column('10DaysChg', 68, signedPercent('pct_chg_10day')),
  '30DaysChg': column('30DaysChg', 69, signedPercent('pct_chg_30day')),
  '60DaysChg': column('60DaysChg', 70, signedPercent('pct_chg_60day')),
  '120DaysChg': column('120DaysChg', 71, signedPercent('pct_chg_120day')),
  '250DaysChg': column('250DaysChg', 72, signedPercent('pct_chg_250day')),
  '52WeekChg': column('52WeekChg', 73, signedPercent('pct_chg_1year')),

  MarginRatio: column('MarginRatio', 65, percent('marginRatio', -2)),
  ShortSellingMarginRatio: column('ShortSellingMarginRatio', 90, percent('shortRate', -4)),
  ShortIntRate: column('ShortIntRate', 91, percent('feeRate', -4)),
  ShortPoolQuantity: column('ShortPoolQuantity', 92, available),
  gearingRatio: column<RankRow>('gearingRatio', 74, {
    format: ({ gearingRatio }) => (gearingRatio === undefined ? '--' : `${gearingRatio}X`),
  }),
  MinMarginFunds: column('MinMarginFunds', 66, amount('bail')),

  Bought: column('Bought', 77, price('bid')),
  Sold: column('Sold', 79, price('ask')),
  BuyQuantity: column('BuyQuantity', 78, bookSize('bidSize')),
  SellQuantity: column('SellQuantity', 81, bookSize('askSize')),
  currency: column('currency', 82, plain('currency')),
  MATURITY: column<RankRow>('MATURITY', 83, { format: ({ expiryDate }) => formatYmd(expiryDate) }),

  HStock: column('Stock', undefined, plain('hNameAbbr'), NAME),
  AStockSymbol: column('AStockSymbol', undefined, plain('ahCode')),
  AStockPrice: column('Price', undefined, price('ahLastestPrice', mainlandDifference), {
    name: 'ahLastestPrice',
  }),
  AStockChg: column('Chg', undefined, signedPercent('ahPctchng'), { name: 'ahPctchng' }),
  'AStockChg Amount': column('Chg Amount', undefined, mainlandChange, { name: 'ahNetchng' }),
  PREMIUMHA: column('PREMIUMHA', 12, { ...signedPercent('ahPriceSpreadRate'), change: undefined }),

  hkStockPrice: column('hkStockPrice', undefined, price('latestPrice', changeOf('pctChng'))),
  adrcode: column('adrcode', undefined, plain('adrCode')),
  ADRConversionPrice: column(
    'ADRConversionPrice',
    undefined,
    price('adrExchangePrice', changeOf('adrPctchng')),
  ),
  ADRchg: column('ADRchg', undefined, signedPercent('adrPctchng')),
  vsHShare: column('vsHShare', undefined, signedPrice('adrPriceSpread')),
  'vsHShare%': column('vsHShare%', undefined, signedPercent('adrPriceSpreadRate')),

  TopRising: column<RankRow>(
    'TopRising',
    undefined,
    { format: ({ leadStock }) => leadStock?.chsNameAbbr ?? '--' },
    NAME,
  ),
  Up: column('Up', undefined, plain('rise')),
  FlatHome: column('FlatHome', undefined, plain('draw')),
  Down: column('Down', undefined, plain('fall')),
  IndustryNetInflow: column('TotalNetInflow', 63, amount('netInflow')),
}
