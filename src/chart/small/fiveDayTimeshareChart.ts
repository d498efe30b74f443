import { KLineType } from '../../net/records/klineTypes'
import type { TimeMark } from '../../plot'
import type { KLineBar } from '../model/klineBar'
import type { SmallChartOptions } from './smallChart'
import { TimeshareChart } from './timeshareChart'

/** The prices of five trading days, minute by minute. */
export class FiveDayTimeshareChart extends TimeshareChart {
  constructor(root: HTMLElement, options: SmallChartOptions) {
    super(root, options, KLineType.TIME_SHARING_DAY5)
  }

  protected override get places() {
    return 5 * super.places
  }

  /** Each day begins where its first point is: some days are shorter than others. */
  protected override getTimeMarks(bars: readonly KLineBar[]): TimeMark[] {
    const days = bars.map(({ latestTime }) => String(latestTime).slice(4, 8))
    const starts = days.flatMap((day, place) =>
      day === days[place - 1] ? [] : [{ place, text: `${day.slice(0, 2)}-${day.slice(2)}` }],
    )
    return [...starts, { place: this.places }]
  }
}
