import { h, type FunctionalComponent } from 'vue'
import type { RankRow } from '../net/rankRow'
import { amount, ratio, signedPercent, percent } from './rankCells'
import * as ranked from './rankColumns'
import StockTableBase from './StockTableBase.vue'
import { column, sorted, type StockTableColumn } from './stockTableColumn'

interface Columns {
  leftColumns: StockTableColumn<RankRow>[]
  rightColumns: StockTableColumn<RankRow>[]
}
type Table<Props> = FunctionalComponent<Props>

/** A ranked list with these columns. */
function tableOf({ leftColumns, rightColumns }: Columns): Table<{ market: string; code: string }> {
  const Table: Table<{ market: string; code: string }> = ({ market, code }) =>
    h(StockTableBase<RankRow>, { market, code, leftColumns, rightColumns })
  Table.props = ['market', 'code']
  return Table
}

/** Stocks. */
export const StockTableCommon = tableOf({
  leftColumns: [ranked.seq, ranked.symbolColumn, ranked.name],
  rightColumns: [
    ranked.latestPrice,
    sorted(ranked.change),
    ranked.changeAmount,
    column('fiveMinutes', 15, signedPercent('accer5')),
    ranked.volumeColumn,
    ranked.turnover,
    column('HighVolumeofNetInflow', 62, amount('mainInflow')),
    column('TotalNetInflow', 16, amount('netInflow')),
    ranked.turnoverRate,
    ranked.marketValue,
    ranked.amplitude,
    ranked.peRatio,
    column('P/B', 21, ratio('pb')),
    column('DIVYIELD', 61, percent('dividendYield')),
    ranked.volumeRatio,
    column('5DaysChg', 67, signedPercent('pct_chg_5day')),
    column('10DaysChg', 68, signedPercent('pct_chg_10day')),
    column('30DaysChg', 69, signedPercent('pct_chg_30day')),
    column('60DaysChg', 70, signedPercent('pct_chg_60day')),
    column('120DaysChg', 71, signedPercent('pct_chg_120day')),
    column('250DaysChg', 72, signedPercent('pct_chg_250day')),
    column('52WeekChg', 73, signedPercent('pct_chg_1year')),
  ],
})
