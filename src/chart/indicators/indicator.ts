import type { KLineBar } from '../model/klineBar'

/** Values of an indicator at one bar: one for each line, then whatever the next bar builds on. */
export type IndicatorRow = readonly number[]

export interface Indicator {
  defaults: readonly number[]
  /** How many parameters are numbers of bars: all, if not told. */
  periods?: number
  /** Names of the lines. Their order gives them their colours. */
  lines(params: readonly number[]): readonly string[]
  /** The values at bar `i`. Those of all bars before it are in `rows`. */
  value(
    bars: readonly KLineBar[],
    i: number,
    params: readonly number[],
    rows: readonly IndicatorRow[],
  ): IndicatorRow
}

/** What users typed, as the calculations can take it. */
function completeParams({ defaults, periods = defaults.length }: Indicator, params: readonly number[]) {
  return defaults.map((usual, i) => {
    const value = params[i] ?? usual
    return i < periods ? Math.max(1, Math.trunc(value)) : value
  })
}

/** The values of an indicator for a chart's bars. A new price costs one value, however many bars there are. */
export class IndicatorSeries {
  readonly rows: IndicatorRow[] = []
  /** The oldest bar and the newest two that the values are of. */
  private known: readonly (KLineBar | undefined)[] = []
  readonly lines: readonly string[]
  private readonly params: readonly number[]

  constructor(
    private readonly indicator: Indicator,
    params: readonly number[] = [],
  ) {
    this.params = completeParams(indicator, params)
    this.lines = indicator.lines(this.params)
  }

  /** While prices come in, only the newest bar is replaced. Whatever else differs begins anew. */
  update(bars: readonly KLineBar[]): readonly IndicatorRow[] {
    const { indicator, params, rows } = this
    const [oldest, beforeNewest, newest] = this.known
    const count = rows.length
    if (bars[0] !== oldest || bars[count - 2] !== beforeNewest) rows.length = 0
    else if (bars[count - 1] !== newest) rows.length = count - 1

    for (let i = rows.length; i < bars.length; i++) rows.push(indicator.value(bars, i, params, rows))
    this.known = [bars[0], bars.at(-2), bars.at(-1)]
    return rows
  }
}
