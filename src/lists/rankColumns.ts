import { $env } from '../core/env'
import { formatBigNumber } from '../core/formatters'
import { selfStockDict } from '../core/quoteTexts'
import type { RankRow } from '../net/rankRow'
import { amount, percent, plain, price, ratio, signedPercent, signedPrice, symbol } from './rankCells'
import { column, type Cell } from './stockTableColumn'

/** Mainland stocks are counted in lots. */
const volume: Cell<RankRow> = {
  format({ volume, trdMarket }) {
    if (volume === undefined || !['sh', 'sz'].includes(trdMarket)) return formatBigNumber(volume)
    return formatBigNumber(volume / 100) + ($env.isLangEn ? '' : '手')
  },
}
const priceEarnings: Cell<RankRow> = {
  format: (row, ...place) =>
    row.peStatic! < 0 ? selfStockDict.Loss : ratio('peStatic').format(row, ...place),
}

/** The columns that several ranked lists have. */
export const seq = column<RankRow>('Seq', undefined, { format: (_, index) => index + 1 }, { width: 48 })
export const symbolColumn = column('Symbol', 9, symbol('secuCode'), { width: 90 })
export const name = column('Name', 86, plain('chsNameAbbr'), { width: 130 })
export const latestPrice = column(
  'Price',
  2,
  price('latestPrice', (row) => row.latestPrice! - row.prevClose!),
)
export const change = column('Chg', 1, signedPercent('pctChng'))
export const changeAmount = column('Chg Amount', 12, signedPrice('netChng'))
export const volumeColumn = column('VOL', 4, volume)
export const turnover = column('TURNOVER', 5, amount('turnover'))
export const turnoverRate = column('TURNOVER(%)', 10, percent('turnoverRate'))
export const marketValue = column('MKTCAP', 20, amount('totalMarketValue'))
export const amplitude = column('AMPLITUDE', 14, percent('amplitude'))
export const peRatio = column('P/E', 11, priceEarnings)
export const volumeRatio = column('VOLRATIO', 40, ratio('volRatio'))
