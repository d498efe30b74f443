/*
 * Draws charts into an element of the document and checks what the svg then holds and which
 * handlers were called. The tests build a view with daily or minutes, draw it and read the layers
 * back by class name. Unless a test gives its own bars or window, the view shows the last 300 of
 * 500, so index 299 in view is index 499 in the list.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { UsSession } from '../../core/session/usSession'
import { BusinessKLineType, KLineType } from '../../net/records/klineTypes'
import { newestWindow } from '../model/barWindow'
import type { TradeMark } from '../model/tradeMarks'
import { aBar, walk } from '../testBars'
import type { ChartView } from './chartView'
import { KlineRenderer } from './klineRenderer'

const handlers = { onMove: vi.fn(), onHide: vi.fn(), onDblClick: vi.fn(), onDrag: vi.fn() }
const onMarkClick = vi.fn()
let host: HTMLElement
let renderer: KlineRenderer
beforeEach(() => {
  vi.clearAllMocks()
  host = document.body.appendChild(document.createElement('div'))
  renderer = new KlineRenderer(host, 'test', handlers, onMarkClick)
})

const bars = walk(500)
/**
 * The window follows from the bars given, and part is spread last, so a test can replace anything,
 * the window included.
 */
const daily = (part: Partial<ChartView> = {}): ChartView => {
  const list = part.bars ?? bars
  const window = newestWindow(list.length, 300)
  return { type: KLineType.KT_DAY, bars: list, window, day: { market: 'hk' }, lotSize: 1, ...part }
}
const minutes = (part: Partial<ChartView> = {}) => daily({ type: KLineType.TIME_SHARING, ...part })
const draw = (view: ChartView) => renderer.draw(view, 800, 400)
/**
 * The ! only quiets the compiler: a layer that is gone comes back as null, which some tests look
 * for.
 */
const layer = (name: string) => host.querySelector(`.test-${name}`)!
const textsOf = (name: string) => [...layer(name).querySelectorAll('text')].map((text) => text.textContent)
const fire = (type: string, x: number, y: number, init: PointerEventInit = {}) =>
  renderer.chart.svg.dispatchEvent(new PointerEvent(type, { clientX: x, clientY: y, ...init }))

it('draws 300 bars with a path of those that rose and one of those that fell, on whole pixels', () => {
  draw(daily())
  const paths = [...layer('KLine').querySelectorAll('path')].map((path) => path.getAttribute('d')!)
  expect(paths).toHaveLength(2)
  // No full stop is allowed in the path data, so one fractional coordinate fails the test.
  expect(paths.join('')).toMatch(/^[\d\sMhVz-]+$/)
  const candles = paths.join('').match(/M[^M]*h-\d+z/g)
  expect(candles!.length).toBeGreaterThanOrEqual(300)
})

it('has room for the lowest price at the foot of a low chart', () => {
  const technicalIndicators = ['MACD', 'KDJ', 'WR'] as const
  const { partHeights } = renderer.draw(daily({ technicalIndicators }), 600, 240)
  const lowest = Number(layer('KLine').querySelectorAll('text')[1]!.getAttribute('y'))
  expect(lowest).toBeLessThanOrEqual(partHeights[0]!)
})

it('takes away what another kind of chart has drawn', () => {
  draw(daily({ mainIndicator: 'MA', technicalIndicators: ['MACD', 'MAVOL'] }))
  expect(layer('text_MACD')).toBeTruthy()
  draw(minutes())
  for (const name of ['KLine', 'text_MACD', 'text_main']) expect(layer(name)).toBeNull()
  draw(minutes({ bars: [] }))
  expect(layer('line')).toBeNull()
  expect(layer('chart-grid')).toBeTruthy()
})

it('tells an indicator that is 0 from a line that has not begun', () => {
  // Closes run from 10 to 29. The last five average 27 and all twenty 19.5, while sixty are not
  // there, hence the dashes. WR comes to a true 0.
  const rising = Array.from({ length: 20 }, (_, i) => aBar({ close: 10 + i }))
  draw(daily({ bars: rising, mainIndicator: 'MA', technicalIndicators: ['WR'] }))
  const legend = (name: string) =>
    [...host.querySelectorAll(`.test-${name} span`)].map((one) => one.textContent)
  expect(legend('text_WR')).toEqual(['WR', 'WR1: 0.000', 'WR2: 0.000'])
  expect(legend('text_main').slice(1, 4)).toEqual(['MA5: 27.000', 'MA20: 19.500', 'MA60: --'])
})

it('draws points without an average price, and a turnover where there is no volume', () => {
  const points = [10, 11].map((price) => aBar({ price, close: price, avg: NaN, volume: 0, amount: 5e4 }))
  draw(minutes({ bars: points }))
  expect(host.innerHTML).not.toContain('NaN')
  // The span from 10 to 11 gets a tenth on top, so the upper label is 11.1, which is 11% over a
  // base of 10.
  expect(textsOf('scaleY').slice(-2)).toEqual(['11.100', '11.00%'])
  expect(textsOf('scaleY_volumn')).toEqual(['5.00萬'])
})

it('names each price of a cheap stock once, where it is', () => {
  draw(daily({ bars: [aBar({ close: 0.011 }), aBar({ close: 0.012 })] }))
  expect(textsOf('scaleY')).toEqual(['0.011', '0.012'])
})

it('shades the extended hours of a US day', () => {
  const shades = () => layer('chart-grid').querySelector('path')!.getAttribute('d')
  const day = { market: 'us', session: UsSession.FULL }
  draw(minutes({ day, hasExtendedHours: true }))
  expect(shades()!.match(/M/g)).toHaveLength(2)
  draw(minutes({ day }))
  expect(shades()).toBe('')

  // Each session has a point for its first and one for its last minute. The first of these two days ends at 17:00.
  const bars = [783, 963].flatMap((length, i) =>
    Array.from({ length }, () => aBar({ latestTime: (20261127 + i) * 1e9 })),
  )
  const window = newestWindow(bars.length, bars.length)
  const type = KLineType.TIME_SHARING_DAY5
  draw(minutes({ day, hasExtendedHours: true, type, bars, window, halfDays: [true, false] }))
  // Both widths are of the first day. Its 783 points are 331 before the open, 211 of a half day
  // and 241 after the close; the second day has 391 in the middle, which makes 963.
  const [early, late] = [...shades()!.matchAll(/h([\d.]+)/g)].map(([, width]) => Number(width))
  expect(early! / late!).toBeCloseTo(331 / 241, 5)
  const [, closes] = [...shades()!.matchAll(/M([\d.]+)/g)].map(([, x]) => Number(x))
  // The plot is 700 wide, 800 less 50 on either side, for five days of 963 points. The first close
  // is 542 points in: 542 * 700 / 4815 is about 79 pixels.
  expect(closes! - 50).toBeCloseTo(((331 + 211) * 700) / (5 * 963), 0)
})

it('draws grid lines of whole pixels of the screen, at any zoom', () => {
  const widths = [0.9, 1, 1.25, 2.5].map((zoom) => {
    vi.stubGlobal('devicePixelRatio', zoom)
    draw(daily())
    // Width times zoom gives pixels of the screen. At 2.5 two whole pixels are wanted, a width of
    // 0.8; at 0.9 one pixel, a width of about 1.11.
    return zoom * Number(layer('chart-grid').querySelector('path + path')!.getAttribute('stroke-width'))
  })
  vi.unstubAllGlobals()
  expect(widths).toEqual([1, 1, 1, 2])
})

it('gives each of five days the room of its minutes', () => {
  const day = { market: 'us', session: UsSession.INTRADAY }
  const lengths = [391, 391, 211, 391, 100]
  // A minute is 1e5 in latestTime. The largest step, 390 * 1e5, stays below 1e9, so the digits of
  // the date do not change.
  const bars = lengths.flatMap((length, i) =>
    Array.from({ length }, (_, minute) => aBar({ latestTime: (20260105 + i) * 1e9 + minute * 1e5 })),
  )
  const window = newestWindow(bars.length, bars.length)
  draw(minutes({ type: KLineType.TIME_SHARING_DAY5, bars, day, window }))
  const places = [...layer('scaleX').querySelectorAll('text')].map((text) => Number(text.getAttribute('x')))
  const perMinute = 700 / (5 * 391)
  // In minutes. The third day begins at 782 and has 211: 782 + 105.5 = 887.5. The last begins at
  // 1384 and gets room for 391 although only 100 have come: 1384 + 195.5 = 1579.5.
  const middles = [195.5, 586.5, 887.5, 1188.5, 1579.5]
  places.forEach((place, i) => expect(Math.abs(place - 50 - middles[i]! * perMinute)).toBeLessThan(2))
})

it('leaves out times that a narrow chart has no room for', () => {
  const bars = [aBar({ latestTime: 20260102093000000 })]
  const labels = (width: number) => {
    renderer.draw(minutes({ bars }), width, 400)
    return textsOf('scaleX')
  }
  expect(labels(400)).toEqual(['09:30', '12:00/13:00', '16:00'])
  expect(labels(200)).toEqual(['09:30', '16:00'])
})

it('tells of the bar under the pointer, after a click, and of its new price', () => {
  // A copy, as its newest bar is replaced below and other tests share the original.
  const list = [...bars]
  draw(daily({ bars: list }))
  fire('pointermove', 799, 100)
  expect(handlers.onMove).not.toHaveBeenCalled()
  fire('click', 799, 100)
  expect(handlers.onMove).toHaveBeenLastCalledWith(list.at(-1), expect.anything(), 299)

  list[499] = aBar({ close: 123 })
  draw(daily({ bars: list }))
  expect(handlers.onMove).toHaveBeenLastCalledWith(list[499], expect.anything(), 299)
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft' }))
  expect(handlers.onMove).toHaveBeenLastCalledWith(list[498], expect.anything(), 298)
  fire('click', 799, 100)
  expect(handlers.onHide).toHaveBeenCalledOnce()
})

it('stays at its bar while prices come in, and steps from bar to bar, where several share a pixel', () => {
  const points = walk(1655)
  // 1655 points on a chart 800 wide are more than two to a pixel, so a bar worked back from the
  // pointer's x could be a neighbour. The index itself has to be kept.
  const view = minutes({ type: KLineType.TIME_SHARING_DAY5, bars: points, window: newestWindow(1655, 1655) })
  const indexNow = () => handlers.onMove.mock.lastCall![2] as number
  const press = (key: string) => window.dispatchEvent(new KeyboardEvent('keydown', { key }))
  draw(view)
  fire('click', 400, 100)
  const first = indexNow()
  for (let i = 0; i < 5; i++) draw(view)
  expect(indexNow()).toBe(first)
  for (let i = 0; i < 5; i++) press('ArrowRight')
  expect(indexNow()).toBe(first + 5)

  // Leaving hides the cross-hair but keeps its place, and an arrow key goes on from there. A click
  // then ends it, and keys do nothing.
  fire('pointerleave', 400, 500)
  expect(handlers.onHide).toHaveBeenCalledOnce()
  press('ArrowLeft')
  expect(indexNow()).toBe(first + 4)
  fire('click', 400, 100)
  handlers.onMove.mockClear()
  press('ArrowLeft')
  expect(handlers.onMove).not.toHaveBeenCalled()
})

it('is pulled with the button held, which is no click', () => {
  draw(daily())
  fire('pointerdown', 400, 100, { buttons: 1 })
  fire('pointermove', 390, 100, { buttons: 1 })
  fire('pointermove', 410, 100, { buttons: 1 })
  fire('click', 410, 100)
  // Each step is told from the last position, not from where the button went down: 390 - 400 =
  // -10, then 410 - 390 = 20.
  expect(handlers.onDrag.mock.calls).toEqual([[-10], [20]])
  expect(handlers.onMove).not.toHaveBeenCalled()
})

it('marks the bars in which the user traded, and tells of a mark that is clicked', () => {
  const fill = { tradeTime: '2026-01-02 10:00:00', price: 100, volume: 100 }
  const at = (i: number, part: Partial<TradeMark>): TradeMark => {
    return { latestTime: bars[i]!.latestTime, bought: [], sold: [], ...part }
  }
  const tradeMarks = [
    at(1, { bought: [fill] }), // out of view
    at(300, { bought: [fill] }),
    at(400, { sold: [fill] }),
    at(450, { bought: [fill], sold: [fill] }),
  ]
  const businessKlines = [BusinessKLineType.BKLT_TRANSACTION_POINT]
  draw(daily({ businessKlines, tradeMarks }))
  // The view begins at bar 200, so the mark at bar 1 is missing and the first text belongs to
  // tradeMarks[1]. A bar with both buying and selling gets a T.
  expect(textsOf('Line_BKLT_2')).toEqual(['B', 'S', 'T'])
  layer('Line_BKLT_2')
    .querySelector('text')!
    .dispatchEvent(new MouseEvent('click', { bubbles: true }))
  expect(onMarkClick).toHaveBeenCalledExactlyOnceWith(tradeMarks[1])
  expect(handlers.onMove).not.toHaveBeenCalled()
  fire('pointerdown', 400, 100)
  fire('pointermove', 390, 100)
  layer('Line_BKLT_2')
    .querySelector('text')!
    .dispatchEvent(new MouseEvent('click', { bubbles: true }))
  expect(onMarkClick).toHaveBeenCalledOnce()

  // The lowest price is told beside the mark below its bar.
  const lowest = () => Number(layer('KLine').querySelectorAll('text')[1]!.getAttribute('x'))
  // On equal lows the later bar wins. indexOf turns it into a place in the whole list, which at()
  // expects.
  const place = bars.indexOf(bars.slice(200).reduce((one, other) => (other.low <= one.low ? other : one)))
  const before = lowest()
  draw(daily({ businessKlines, tradeMarks: [at(place, { bought: [fill] })] }))
  expect(Math.abs(lowest() - before)).toBeGreaterThan(15)
  // The layer stays, but empty: if it were gone, textsOf would throw on null.
  draw(daily({ businessKlines, tradeMarks: [] }))
  expect(textsOf('Line_BKLT_2')).toEqual([])
})

it('leaves no listener behind', () => {
  draw(daily())
  fire('click', 400, 100)
  renderer.destroy()
  // The click above has called onMove already, and only calls after destroy may count.
  handlers.onMove.mockClear()
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft' }))
  expect(handlers.onMove).not.toHaveBeenCalled()
  expect(host.childElementCount).toBe(0)
})
