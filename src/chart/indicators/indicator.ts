import type { KLineBar } from '../model/klineBar'

/** Values of an indicator at one bar: one for each line, then whatever the next bar builds on. */
export type IndicatorRow = readonly number[]

export interface Indicator<
  Params extends readonly number[] = readonly number[],
  Row extends IndicatorRow = IndicatorRow,
> {
  defaults: Params
  /** The values follow from the bars alone, and so are worked out for those in view only. */
  isLocal?: true
  /** How many parameters are numbers of bars: all, if not told. */
  periods?: number
  /** Each value builds on the one before: only after several periods it no longer shows with which bar they began. */
  isSmoothed?: true
  /** Names of the lines. Their order gives them their colours. */
  lines(params: readonly number[]): readonly string[]
  /** The values at bar `i`. Those of all bars before it are in `rows`. */
  value(bars: readonly KLineBar[], i: number, params: Params, rows: readonly Row[]): Row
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
  private readonly rows: IndicatorRow[] = []
  /** What the values are of: how many bars, the oldest of them, and the newest two. */
  private known: { count: number; ends: readonly (KLineBar | undefined)[] } = { count: 0, ends: [] }
  readonly lines: readonly string[]
  private readonly params: readonly number[]

  constructor(
    private readonly indicator: Indicator,
    params: readonly number[] = [],
  ) {
    this.params = completeParams(indicator, params)
    this.lines = indicator.lines(this.params)
  }

  /** The values of the bars from `start` up to, not including, `end`. */
  valuesOf(bars: readonly KLineBar[], start = 0, end = bars.length): readonly IndicatorRow[] {
    const { indicator, params, rows } = this
    this.forgetChanged(bars)
    for (let i = indicator.isLocal ? start : rows.length; i < end; i++)
      rows[i] ??= indicator.value(bars, i, params, rows)
    return rows.slice(start, end)
  }

  /** While prices come in, only the newest bar is replaced. Whatever else differs begins anew. */
  private forgetChanged(bars: readonly KLineBar[]) {
    const { count, ends } = this.known
    const [oldest, beforeNewest, newest] = ends
    if (bars[0] !== oldest || bars[count - 2] !== beforeNewest) this.rows.length = 0
    else if (bars[count - 1] !== newest) this.rows.length = Math.min(this.rows.length, count - 1)
    this.known = { count: bars.length, ends: [bars[0], bars.at(-2), bars.at(-1)] }
  }
}
