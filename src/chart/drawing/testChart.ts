/*
 * Builds the options of a chart without drawing one, for tests that only need its scales. The bars
 * from start to end become the data in view, and the bands are laid out to match.
 */
import { KLineDirection } from '../../net/records/klineTypes'
import { bandScale, svgElement, valueScale } from '../../plot'
import type { ChartRenderOptions } from '../chartOptionsPublisher'
import type { KLineBar } from '../model/klineBar'

const LEFT = 50
const WIDTH = 600

interface Part extends Partial<ChartRenderOptions> {
  start?: number
  end?: number
}

/** A chart of 650 by 300 pixels with prices from 0 to 100. */
export function aDrawnChart(bars: readonly KLineBar[], { start = 0, end = bars.length, ...part }: Part = {}) {
  const data = bars.slice(start, end)
  // With 31 bars and an xCount of 332 the bands fill only 600 * 31 / 332, about 56 pixels.
  const { xCount = data.length } = part
  const options: ChartRenderOptions = {
    chartId: 'pelwyn-chart',
    container: svgElement('g'),
    data,
    bars,
    width: LEFT + WIDTH,
    height: 300,
    scaleWidth: LEFT,
    scaleRight: 0,
    xCount,
    startY: 0,
    partHeights: [300],
    bands: bandScale(data.length, { left: LEFT, width: (WIDTH * data.length) / xCount }),
    priceScale: valueScale({ min: 0, max: 100 }, 300, 0),
    direction: KLineDirection.KD_FORWARD,
    ...part,
  }
  return options
}
