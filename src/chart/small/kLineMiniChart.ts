import { $color } from '../../core/color'
import { KLINE_DIRECTION_TOPIC, KLINE_PERIOD_TOPIC, KLineDirection, KLineType } from '../../net/klineTypes'
import { quoteApi } from '../../net/quoteApi'
import { widen } from '../../plot'
import { initKLine } from '../layers/initKLine'
import { barTime, type KLineBar } from '../model/klineBar'
import { candleRange } from '../model/priceRange'
import { SmallChart, type SmallChartOptions } from './smallChart'
import type { Drawing } from './smallChartView'

export interface KLineMiniChartOptions extends SmallChartOptions {
  KLineType?: KLineType
  direction?: KLineDirection
}

const COUNT = 60
const QUARTER = COUNT / 4

const isRise = ({ close, preClose }: KLineBar) => close > preClose

/** The newest candles of a stock. */
export class KLineMiniChart extends SmallChart {
  // Set while the base is still being made: fields of their own would lose the values again.
  declare KLineType: KLineType
  declare direction: KLineDirection

  protected override _beforeInit(options: KLineMiniChartOptions) {
    this.KLineType = options.KLineType ?? KLineType.KT_DAY
    this.direction = options.direction ?? KLineDirection.KD_FORWARD
  }

  async changeDirection(direction: KLineDirection) {
    this.direction = direction
    await this._init()
  }

  protected override async fetchData() {
    const { market, symbol, level, direction, KLineType: type } = this
    const answer = quoteApi.getKlineData({ market, symbol, count: COUNT, direction, level, type })
    await this.take(answer.then((reply) => ({ ...reply, list: reply.list ?? [] })))
  }

  protected override _listen_realtime() {
    const series = `${KLINE_PERIOD_TOPIC[this.KLineType]}.${KLINE_DIRECTION_TOPIC[this.direction]}`
    this.follow(`q.kl.v2.${this.market}.${this.symbol}.${series}`, 'kl')
  }

  protected override get places() {
    return COUNT
  }

  protected override getDrawing(bars: readonly KLineBar[]): Drawing {
    const timeOf = (bar?: KLineBar) => bar && barTime(bar, this.KLineType)
    return {
      marks: [
        { place: 0, text: timeOf(bars[0]) },
        { place: QUARTER },
        { place: 2 * QUARTER },
        { place: 3 * QUARTER },
        { place: COUNT, text: timeOf(bars.slice(1).at(-1)), textPlace: bars.length },
      ],
      latestColor: $color.yellow,
      // With room for a tenth of what lies between two lines.
      prices: (splits) => widen(candleRange(bars), 0.1 / (splits + 1)),
      colorOf: (bar) => (isRise(bar) ? $color.riseColor : $color.fallColor),
      drawPrices(chart, scale) {
        initKLine(chart, { layer: 'price', data: bars, scale, isRise, hideExtremes: true })
      },
    }
  }
}
