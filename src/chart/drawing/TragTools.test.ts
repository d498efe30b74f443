/*
 * Drives the drawing palette as a user would, with pointer and key events on a chart, and reads
 * the results from the outline paths and from the drawings in storage. Each test calls open(),
 * which publishes a drawn chart and mounts the palette beside it, then chooses a tool and presses
 * points. Publishing again stands for a redraw, with other bars, prices or adjustment where a test
 * needs them. Client coordinates and outline coordinates agree here, so a press at 100, 50 can be
 * compared directly with "M100 50".
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { nextTick } from 'vue'
import { $bus } from '../../core/session/bus'
import { findAnswer } from '../../core/input/answerHotKeys'
import { $settingsStore } from '../../core/settings/settings'
import { KLineDirection, KLineType } from '../../net/records/klineTypes'
import { ChartBase, valueScale } from '../../plot'
import { chartOptionsPublisher } from '../chartOptionsPublisher'
import { aBar } from '../testBars'
import { aDrawnChart } from './testChart'
import type { StoredShape } from './storedDrawings'
import TragTools from './TragTools.vue'

/**
 * Vitest moves vi.mock above the imports, so the mock it uses has to be hoisted as well. It agrees
 * by default; a test that wants a refusal rejects once.
 */
const confirm = vi.hoisted(() => vi.fn(() => Promise.resolve('confirm')))
vi.mock('../../ui/dialogs/messageBox', () => ({ $confirm: confirm }))

/**
 * Daily bars from 1 to 28 February 2024: 1e9 is one day in a stamp YYYYMMDD000000000, and 28 of
 * them stay within the month.
 */
const bars = Array.from({ length: 28 }, (_, i) => aBar({ latestTime: 20240201000000000 + i * 1e9 }))
/**
 * Undefined as long as nothing was ever stored for this stock and period, which differs from the
 * empty list that is left after removing everything.
 */
const stored = (stock = 'hk00700', type = KLineType.KT_DAY): StoredShape[] | undefined =>
  JSON.parse($bus.getStorage('kLineDrag') ?? '[]').find(
    (entry: { stock: string; type: number }) => entry.stock === stock && entry.type === type,
  )?.renderList

beforeEach(() => {
  $settingsStore.clearAll()
  $bus.uuid = 'me'
  Element.prototype.setPointerCapture = () => {}
})

/** A chart with its palette, and the hands of its user. */
function open() {
  const host = document.createElement('div')
  const chart = new ChartBase(host, 'pelwyn-chart')
  document.body.append(host)
  // The test DOM has no layout, so the plot gets its place on the screen by hand: 600 by 300,
  // beginning at x 50.
  chart.container.querySelector('rect')!.getBoundingClientRect = () => new DOMRect(50, 0, 600, 300)
  const publish = (part: Parameters<typeof aDrawnChart>[1] = {}) =>
    chartOptionsPublisher.setChartOptions(aDrawnChart(bars, { container: chart.container, ...part }))
  publish()

  const props = { stock: 'hk00700', type: KLineType.KT_DAY, hideDragTools: false }
  const palette = mount(TragTools, { props, attachTo: document.body })
  // The publisher outlives a test and repeats its latest options to each new subscriber, so the
  // chart must be forgotten along with its elements.
  onTestFinished(() => {
    palette.unmount()
    host.remove()
    chartOptionsPublisher.forget('pelwyn-chart')
  })

  const fire = (type: string, x: number, y: number, target: Element = chart.container) =>
    target.dispatchEvent(new PointerEvent(type, { clientX: x, clientY: y, bubbles: true }))
  return {
    publish,
    palette,
    chart,
    fire,
    button: (label: string) => palette.get(`[aria-label="${label}"]`),
    outlines: () => [...host.querySelectorAll('.outline')].map((path) => path.getAttribute('d')),
    // Opens one menu after another until an item bears the label. A label found in none of them
    // fails the test by its name.
    async choose(label: string) {
      for (const drop of palette.findAll('.drag__menu--drop')) {
        await drop.trigger('click')
        const item = palette.findAll('.drag__menu--item').find((one) => one.text() === label)
        if (item) return item.trigger('click')
      }
      throw new Error(label)
    },
    // The whole sequence of a press, then one turn of the event loop, so that promises and Vue's
    // updates are done before anything is compared.
    async click(x: number, y: number) {
      for (const type of ['pointermove', 'pointerdown', 'pointerup', 'click']) fire(type, x, y)
      await new Promise((resolve) => setTimeout(resolve))
    },
    // Pointer capture is only a stub here: the moves are therefore sent straight to the group
    // around the target, and the loss of capture that ends a drag is sent by hand.
    async drag(target: Element, [x, y]: [number, number], ...steps: [number, number][]) {
      fire('pointerdown', x, y, target)
      const graph = target.closest('.focus-outline')!
      for (const [toX, toY] of steps) fire('pointermove', toX, toY, graph)
      graph.dispatchEvent(new Event('lostpointercapture'))
      await nextTick()
    },
  }
}

// Level and upright lines take only one coordinate from the second press: 180, 90 after 100, 50
// ends at 180, 50 or at 100, 90. Arrows of one press have their tip there and a shaft of 30, so
// the rising one runs from y 150 to 120.
it.each<[label: string, outline: string, ...presses: [number, number][]]>([
  ['線段', 'M100 50L180 90', [100, 50], [180, 90]],
  ['豎直線段', 'M100 50L100 90', [100, 50], [180, 90]],
  ['水平線段', 'M100 50L180 50', [100, 50], [180, 90]],
  ['箭頭', 'M100 50L180 50M172 42L180 50L172 58', [100, 50], [180, 50]],
  ['上漲箭頭', 'M200 150L200 120M192 128L200 120L208 128', [200, 120]],
  ['下跌箭頭', 'M200 90L200 120M208 112L200 120L192 112', [200, 120]],
  ['三角形', 'M100 50L180 90L140 20z', [100, 50], [180, 90], [140, 20]],
  ['矩形', 'M180 90H100V50H180z', [180, 90], [100, 50]],
  ['圓', 'M100 80A30 30 0 0 1 160 80A30 30 0 0 1 100 80z', [100, 80], [160, 140]],
])('draws %s by its presses, and stores it with the last', async (label, outline, ...presses) => {
  // Storage stays untouched before each press, the last included, so an unfinished shape is never
  // stored. The palette reports true when the tool is taken up and false when the shape is done.
  const { choose, click, outlines, palette, publish } = open()
  await choose(label)
  for (const [x, y] of presses) {
    expect(stored()).toBeUndefined()
    await click(x, y)
  }
  expect(outlines()).toEqual([outline])
  expect(stored()).toHaveLength(1)
  expect(palette.emitted('draggingHandler')).toEqual([[true], [false]])
  publish()
  expect(outlines()).toEqual([outline])
})

it('keeps the unfinished shape while prices push, and looks at its own chart alone', async () => {
  const { choose, click, outlines, publish } = open()
  await choose('線段')
  publish()
  await click(100, 50)
  publish()
  // Every subscriber hears of every chart, so the palette has to tell its own by the id; these
  // sizes would otherwise shift the second press.
  publish({ chartId: 'another', width: 9000, scaleWidth: 300 })
  await click(180, 90)
  expect(outlines()).toEqual(['M100 50L180 90'])
})

it('keeps what is pressed at its bar and price when the chart moves on below it', async () => {
  const { choose, click, outlines, publish } = open()
  const xOf = (bar: number, start = 0) => Math.round(aDrawnChart(bars, { start }).bands.centre(bar - start))
  await choose('水平線段')
  await click(xOf(9), 150)
  // The view now starts two bars later, so bar 9 stands in place 7. Price 50 was at y 150; on a
  // scale from 0 to 200 over 300 pixels it is at 300 - 50 * 1.5 = 225.
  publish({ start: 2, priceScale: valueScale({ min: 0, max: 200 }, 300, 0) })
  await click(500, 20)
  expect(outlines()).toEqual([`M${xOf(9, 2)} 225L500 225`])
  expect(stored()![0]!.pointList.map(([, price]) => price)).toEqual([50, 50])
})

// The circle is complete with its second press. The third click and the double click still belong
// to the same gesture, and must not bubble up to the chart's svg.
it('keeps the presses from the chart, also when a double click ends the shape', async () => {
  const { chart, choose, click, fire } = open()
  const onChart = vi.fn()
  for (const type of ['click', 'dblclick']) chart.svg.addEventListener(type, onChart)
  await choose('圓')
  await click(100, 50)
  await click(180, 90)
  await click(180, 90)
  fire('dblclick', 180, 90)
  expect(onChart).not.toHaveBeenCalled()
})

it('stores a moved shape alone: others keep their points, also those that another window has added', async () => {
  const { choose, click, chart, drag, outlines, publish } = open()
  await choose('線段')
  await click(100, 50)
  await click(180, 90)
  const first = stored()![0]!
  // Its first point lies years before the loaded bars, so saving it anew from the screen would
  // spoil it. Writing to storage directly plays the part of another window.
  const other: StoredShape = { ...first, pointList: [['2020-01-01 00:00:00', 1], first.pointList[1]!] }
  const elsewhere = { stock: 'us.DJI', type: 7, renderList: [other] }
  $bus.putStorage(
    'kLineDrag',
    JSON.stringify([elsewhere, { stock: 'hk00700', type: 7, renderList: [other, first] }]),
  )

  const graph = chart.container.querySelector('.focus-outline')!
  // The first step moves both ends by 10 and -10. The second, at y 900, is far below the plot and
  // must leave the shape where it was.
  await drag(graph.querySelector('.grip')!, [140, 70], [150, 60], [150, 900])
  expect(outlines()).toEqual(['M110 40L190 80'])
  expect(stored()).toEqual([other, { ...first, pointList: expect.not.arrayContaining([first.pointList[0]]) }])
  expect(stored('us.DJI')).toEqual([other])

  // Pulling a handle moves that end alone. The other window's drawing appears only with the next
  // publishing.
  await drag(graph.querySelectorAll('.handles circle')[1]!, [190, 80], [200, 200])
  publish()
  expect(outlines()).toEqual(['M110 40L200 200', expect.stringContaining('L180 90')])
})

it('keeps a level line level when prices need another scale while the user pulls its end', async () => {
  const { choose, click, chart, fire, outlines, publish } = open()
  await choose('水平線段')
  await click(100, 150)
  await click(180, 150)

  const graph = chart.container.querySelector('.focus-outline')!
  fire('pointerdown', 180, 150, graph.querySelectorAll('.handles circle')[1])
  // The pointer also goes down by 10, but a level line takes only the new x: its price stays 50,
  // which the new scale puts at 225.
  fire('pointermove', 190, 160, graph)
  publish({ priceScale: valueScale({ min: 0, max: 200 }, 300, 0) })
  expect(outlines()).toEqual(['M100 225L190 225'])
  graph.dispatchEvent(new Event('lostpointercapture'))
  await nextTick()
  expect(stored()![0]!.pointList.map(([, price]) => price)).toEqual([50, 50])
})

it('goes on drawing until the pointer is chosen, and shows another period its own drawings', async () => {
  const { button, choose, click, outlines, palette, publish } = open()
  await button('連續畫線').trigger('click')
  await choose('上漲箭頭')
  await click(100, 50)
  await click(200, 50)
  await button('選擇').trigger('click')
  await click(300, 50)
  expect(outlines()).toHaveLength(2)

  await palette.setProps({ type: KLineType.KT_WEEK })
  expect(outlines()).toEqual([])
  publish()
  expect(outlines()).toEqual([])
  await palette.setProps({ type: KLineType.KT_DAY })
  publish()
  expect(outlines()).toHaveLength(2)
})

it('deletes the drawing that has the focus, unless it is locked', async () => {
  const { button, chart, choose, click, outlines } = open()
  // Returns false when the palette has prevented the key's default action. That is expected under
  // the lock too, where the key is taken but deletes nothing.
  const deleteFirst = () => {
    const event = new KeyboardEvent('keydown', { key: 'Delete', bubbles: true, cancelable: true })
    return chart.container.querySelector('.focus-outline')!.dispatchEvent(event)
  }
  for (const x of [100, 200]) {
    await choose('上漲箭頭')
    await click(x, 50)
  }
  const [, second] = outlines()
  await button('鎖定').trigger('click')
  expect(deleteFirst()).toBe(false)
  expect(outlines()).toHaveLength(2)
  await button('解鎖').trigger('click')
  expect(deleteFirst()).toBe(false)
  expect(outlines()).toEqual([second])
  expect(stored()).toHaveLength(1)
})

it('drops the line just begun by Escape, then the tool', async () => {
  const { choose, click, outlines, palette } = open()
  const escape = () => findAnswer('SHORTCUT_ESC_BACK')?.()
  await choose('線段')
  await click(100, 50)
  escape()
  // The tool is still active: its outline remains without a path, waiting for a first press. Only
  // the second Escape puts the tool away and withdraws the answer to the key.
  expect(outlines()).toEqual([null])
  expect(palette.emitted('draggingHandler')).toEqual([[true]])
  escape()
  await nextTick()
  expect(outlines()).toEqual([])
  expect(palette.emitted('draggingHandler')).toEqual([[true], [false]])
  expect(findAnswer('SHORTCUT_ESC_BACK')).toBeUndefined()
})

it('shows drawings at prices of their own adjustment alone, and removes no others', async () => {
  const { button, choose, click, outlines, publish } = open()
  await choose('上漲箭頭')
  await click(100, 50)
  publish({ direction: KLineDirection.KD_NONE })
  expect(outlines()).toEqual([])
  // Clearing reaches only drawings of the adjustment on show, so the arrow is back once the first
  // adjustment returns.
  await button('清除').trigger('click')
  await nextTick()
  publish()
  expect(outlines()).toHaveLength(1)
})

it('shows the drawings around one that has lost its points', async () => {
  const { choose, click, outlines, publish } = open()
  await choose('上漲箭頭')
  await click(100, 50)
  const [arrow] = stored()!
  const renderList = [{ ...arrow, pointList: [] }, arrow]
  $bus.putStorage('kLineDrag', JSON.stringify([{ stock: 'hk00700', type: 7, renderList }]))
  publish()
  expect(outlines()).toHaveLength(1)
})

it('locks, hides and removes', async () => {
  const { button, chart, choose, click, drag, outlines, palette, publish } = open()
  await choose('線段')
  await click(100, 50)
  await click(180, 90)
  await button('鎖定').trigger('click')
  await drag(chart.container.querySelector('.grip')!, [140, 70], [150, 60])
  expect(outlines()).toEqual(['M100 50L180 90'])

  const display = () => chart.container.querySelector<SVGElement>('.focus-outline')!.style.display
  await button('隱藏').trigger('click')
  publish()
  expect(display()).toBe('none')
  // Hiding must outlast a change of the bars in view as well as a visit to another stock, after
  // which the drawings are built anew.
  publish({ data: bars.slice(1) })
  await palette.setProps({ stock: 'hk00001' })
  await palette.setProps({ stock: 'hk00700' })
  publish()
  expect(display()).toBe('none')
  await button('顯示').trigger('click')
  expect(display()).toBe('')

  confirm.mockRejectedValueOnce('cancel')
  await button('清除').trigger('click')
  expect(outlines()).toHaveLength(1)
  await button('清除').trigger('click')
  // Removal waits for the user's consent, which comes as a promise. The entry itself stays in
  // storage with an empty list.
  await vi.waitFor(() => expect(outlines()).toEqual([]))
  expect(stored()).toEqual([])
  expect(palette.find('[aria-label="解锁"]').exists()).toBe(false)
})
