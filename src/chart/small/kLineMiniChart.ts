/*
 * Shows up to sixty candles in a small chart. The base class loads the series, cuts it to the
 * newest places and asks getDrawing for marks, colours and the range of prices whenever it draws.
 */
import { $color } from '../../core/theme/color'
import { KLineDirection, KLineType } from '../../net/records/klineTypes'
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

/**
 * Measured against the close before, not the open: opening at 10.5 and closing at 10.2 after 10 is
 * a rise. An unchanged close counts as a fall.
 */
const isRise = ({ close, preClose }: KLineBar) => close > preClose

/** The newest candles of a stock. */
export class KLineMiniChart extends SmallChart {
  constructor(root: HTMLElement, options: KLineMiniChartOptions) {
    const { KLineType: type = KLineType.KT_DAY, direction = KLineDirection.KD_FORWARD } = options
    super(root, options, { type, direction, count: COUNT })
  }

  changeDirection(direction: KLineDirection) {
    this.series = { ...this.series, direction }
    this.start()
  }

  protected override get places() {
    return COUNT
  }

  /**
   * With a single bar the last time is left out, as the first mark tells it already. With 20 bars
   * its text goes to place 20, while the mark itself stays at 60.
   */
  protected override getDrawing(bars: readonly KLineBar[]): Drawing {
    const timeOf = (bar?: KLineBar) => bar && barTime(bar, this.series.type)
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
