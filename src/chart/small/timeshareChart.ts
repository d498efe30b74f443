import { $color } from '../../core/color'
import { UsSession } from '../../core/usSession'
import { quoteApi } from '../../net/quoteApi'
import { initLine, type Range, type TimeMark } from '../../plot'
import type { KLineBar } from '../model/klineBar'
import { lineRange } from '../model/priceRange'
import { SmallChart } from './smallChart'
import type { Drawing } from './smallChartView'
import { getXAxisInfo } from './tradingSessions'

/** The prices of a trading day, minute by minute. */
export class TimeshareChart extends SmallChart {
  // Set while the base is still being made: a field of its own would lose the value again.
  declare timeshareDays: 1 | 5

  protected override _beforeInit() {
    this.timeshareDays = 1
  }

  protected override async fetchData() {
    const { market, symbol, timeshareDays: days, level } = this
    const answer = quoteApi.timeSharingV31({ market, symbol, days, level, session: UsSession.INTRADAY })
    await this.take(
      answer.then(({ data, ...reply }) => {
        const parts = (data ?? []).flatMap(({ list }) => list.slice(0, 1))
        const type = parts[0]?.type
        if (!getXAxisInfo(market, type)) throw new Error(`No trading day of type ${type}`)
        return { ...reply, days, type, list: parts.flatMap(({ list }) => list) }
      }),
    )
  }

  protected override _listen_realtime() {
    this.follow(`q.ts.v2.${this.market}.${this.symbol}`, 'ts')
  }

  protected get xAxisInfo() {
    return getXAxisInfo(this.market, this.data?.type)!
  }

  protected override get places() {
    return this.xAxisInfo.timeCount * this.timeshareDays
  }

  protected getTimeMarks(_bars: readonly KLineBar[]): TimeMark[] {
    const { timeCount, midIndex, startStr, midStr, endStr } = this.xAxisInfo
    const middle = midIndex < 0 ? [] : [{ place: midIndex, text: midStr }]
    return [{ place: 0, text: startStr }, ...middle, { place: timeCount, text: endStr }]
  }

  protected override getDrawing(bars: readonly KLineBar[]): Drawing {
    const last = bars.at(-1)
    return {
      marks: this.getTimeMarks(bars),
      base: last?.preClose,
      latestColor: $color.MQ_KLINE_1_COLOR,
      prices: () => priceRange(bars, this.market),
      colorOf: ({ price }, i) => moveColor(price, bars[i - 1]?.price),
      drawPrices(chart, scale, pane) {
        const line = { scale, isInner: true }
        const averages = bars.map(({ avg }) => avg)
        initLine(chart, { ...line, layer: 'average', data: averages, stroke: $color.MQ_KLINE_1_COLOR })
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
  const room = base ? 0.1 * Math.max(max - base, base - min) : 0
  return { min: min - room, max: max + room }
}

function moveColor(price: number, before = -Infinity): string {
  return price > before ? $color.riseColor : price < before ? $color.fallColor : $color.fontWhite3
}
