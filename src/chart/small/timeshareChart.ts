/*
 * Turns the minutes of a trading day into a price line with its area, an average line, time marks
 * and volume colours. The trading hours set both the number of places and the marks, while the
 * last bar's previous close is the base for changes and for the price range.
 */
import { $color } from '../../core/theme/color'
import { minutesOf } from '../../core/texts/dates'
import { UsSession } from '../../core/session/usSession'
import { KLineType } from '../../net/records/klineTypes'
import { initLine, type Range, type TimeMark } from '../../plot'
import { hoursOfKind, minutesIn, pauseIn } from '../../quote'
import type { KLineBar } from '../model/klineBar'
import { lineRange } from '../model/priceRange'
import { SmallChart, type SmallChartOptions } from './smallChart'
import type { Drawing } from './smallChartView'

/** The prices of a trading day, minute by minute. */
export class TimeshareChart extends SmallChart {
  constructor(root: HTMLElement, options: SmallChartOptions, type = KLineType.TIME_SHARING) {
    super(root, options, { type, session: UsSession.INTRADAY })
  }

  /**
   * Worked out at each reading, since the kind of day is known only once data has come.
   */
  protected get hours() {
    return hoursOfKind(this.market, this.data?.dayKind)
  }

  protected override get places() {
    return minutesIn(this.hours)
  }

  protected getTimeMarks(_bars: readonly KLineBar[]): TimeMark[] {
    const { hours, places } = this
    const [opens] = hours.stretches[0]
    const closes = hours.stretches.at(-1)![1]
    const pause = pauseIn(hours)
    const middle = pause?.[0] ?? hours.hour
    // Counted in clock minutes from the opening: 11:30 after 9:30 gives place 120, with the text
    // 11:30/13:00. Without a pause or a middle hour there are just two marks.
    const middleMark = middle && {
      place: minutesOf(middle) - minutesOf(opens),
      text: pause?.join('/') ?? middle,
    }
    return [{ place: 0, text: opens }, ...(middleMark ? [middleMark] : []), { place: places, text: closes }]
  }

  protected override getDrawing(bars: readonly KLineBar[]): Drawing {
    const last = bars.at(-1)
    return {
      marks: this.getTimeMarks(bars),
      base: last?.preClose,
      latestColor: $color.timeChartAverage,
      prices: () => priceRange(bars, this.market),
      // The first bar has none before it and takes the colour of a rise, through the default of
      // moveColor.
      colorOf: ({ price }, i) => moveColor(price, bars[i - 1]?.price),
      drawPrices(chart, scale, pane) {
        const line = { scale, isInner: true }
        const averages = bars.map(({ avg }) => avg)
        initLine(chart, { ...line, layer: 'average', data: averages, stroke: $color.timeChartAverage })
        initLine(chart, {
          ...line,
          layer: 'price',
          data: bars.map(({ price }) => price),
          stroke: $color.timeChartPrice,
          area: { color: $color.blueOpacity(0.15), bottom: pane.end },
          base: last?.preClose,
        })
      },
    }
  }
}

/** With room for a tenth of the farthest way from yesterday's close. */
function priceRange(bars: readonly KLineBar[], market: string): Range {
  const base = bars.at(-1)?.preClose
  const { min, max } = lineRange(bars, market, base)
  // For a range of 990 to 1010 around 1000 the room is 1, giving 989 to 1011. Without a base no
  // room is added.
  const room = base ? 0.1 * Math.max(max - base, base - min) : 0
  return { min: min - room, max: max + room }
}

function moveColor(price: number, before = -Infinity): string {
  return price > before ? $color.riseColor : price < before ? $color.fallColor : $color.fontWhite3
}
