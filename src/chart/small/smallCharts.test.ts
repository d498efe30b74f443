/*
 * Drives the small charts through their public methods and reads the result from the SVG and the
 * box texts, with faked pushes, replies, element size and clock. Before each test the quote
 * levels, the store, the root and a two-minute reply are set anew. A test opens a chart, lets the
 * reply settle, and then pushes, waits or switches stock. The chart under test is kept in a shared
 * variable so that it is ended after the test, whatever the outcome.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { useNoticeStore } from '../../core/session/notice'
import { refreshAllKlineServices } from '../../net/quotes/klineService'
import { KLineDirection, KLineType, type KlinePoint } from '../../net/records/klineTypes'
import { fakePush } from '../../net/push/fakePush'
import { quoteApi } from '../../net/calls/quoteApi'
import { FiveDayTimeshareChart } from './fiveDayTimeshareChart'
import { KLineMiniChart, type KLineMiniChartOptions } from './kLineMiniChart'
import type { SmallChart, SmallChartOptions } from './smallChart'
import { TimeshareChart } from './timeshareChart'

// Vitest lifts this above the imports, so the fake is fetched inside the factory. Charts and tests
// then share one fakePush, whose topics and deliver the tests use.
vi.mock('../../net/push/windowPush', async () => ({
  windowPush: (await import('../../net/push/fakePush')).fakePush,
}))
vi.mock('../../net/calls/quoteApi', () => ({ quoteApi: { timeSharingV31: vi.fn(), getKlineData: vi.fn() } }))

/** Every element is as large as a chart in a grid. */
class FakeObserver {
  constructor(private readonly callback: (entries: object[]) => void) {}
  /**
   * Calls back at once, so a chart has its size as soon as it observes, without any layout.
   */
  observe() {
    this.callback([{ contentRect: { width: 400, height: 276 } }])
  }
  disconnect() {}
}

/**
 * The time is a clock reading as a number: 930 gives 20260102093000000, which is 09:30 on 2
 * January 2026. Prices are whole hundredths under priceBase 2, so 1010 is 10.10, with a change of
 * 10 and a rate of 100, or 1.00%.
 */
const minute = (time: number, price: number): KlinePoint => ({
  latestTime: 202601020000e5 + time * 1e5,
  price,
  avg: price,
  preClose: 1000,
  netchng: price - 1000,
  pctchng: (price - 1000) * 10,
  volume: 500,
  amount: 500 * price,
})
/**
 * Each list becomes one day with a single stretch of the given type; type 1 stands for a grey
 * market day below.
 */
const days = (type: number, ...lists: KlinePoint[][]) => ({
  priceBase: 2,
  level: 4,
  showLevel: 4,
  data: lists.map((list) => ({ list: [{ type, list }] })),
})
const day = (...list: KlinePoint[]) => days(0, list)

let chart: SmallChart | undefined
let root: HTMLElement
const answers = vi.mocked(quoteApi.timeSharingV31)
/**
 * Moves the faked clock by nothing, which still lets promises that are already resolved run their
 * callbacks.
 */
const settle = () => vi.advanceTimersByTimeAsync(0)

async function open(options: Partial<SmallChartOptions> = {}) {
  chart = new TimeshareChart(root, { market: 'hk', symbol: '00001', ...options })
  await settle()
  return chart
}
const textsOf = (layer: string) =>
  [...root.querySelectorAll(`[class$=-${layer}] text`)].map((text) => text.textContent)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.stubGlobal('ResizeObserver', FakeObserver)
  setActivePinia(createPinia())
  // The bus is one object for the whole file, so levels that a test changes are put back here
  // before the next one.
  Object.assign($bus, {
    hkQuoteLevel: 3,
    usQuoteLevel: 2,
    hsQuoteLevel: 2,
    usaThreeQuoteLevel: 0,
    usoQuoteLevel: 1,
  })
  root = document.createElement('div')
  document.body.append(root)
  answers.mockResolvedValue(day(minute(930, 1000), minute(931, 1010)))
})
afterEach(() => {
  // Must also bear a chart that its test has already destroyed, as one below does.
  chart?.destroy()
  root.remove()
})

// The last column counts loads within 30 seconds, the first included: polling makes seven more, a
// push feed or a market without one makes one more, and quotes on request stay at one.
test.each<[string, Partial<typeof $bus>, Partial<SmallChartOptions>, number, string, number]>([
  ['in real time', {}, {}, 4, 'pushed', 2],
  ['delayed', { hkQuoteLevel: 0 }, {}, 0, 'polled', 8],
  ['basic', { hkQuoteLevel: 1 }, {}, 1, 'on request', 1],
  ['delayed by choice', { hkQuoteLevel: 1 }, { bmpIsDelay: true }, 0, 'polled', 8],
  ['without a feed', {}, { market: 'sg' }, 4, 'reloaded', 2],
])('follows quotes %s', async (_, levels, options, level, way, loads) => {
  Object.assign($bus, levels)
  await open(options)
  expect(answers).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ level, days: 1 }))
  expect(fakePush.topics).toEqual(way === 'pushed' ? ['q.ts.v2.hk.00001'] : [])
  expect(Object.keys(useNoticeStore().bmpRefreshers)).toEqual(way === 'on request' ? [chart!.id] : [])
  await vi.advanceTimersByTimeAsync(30_000)
  expect(answers).toHaveBeenCalledTimes(loads)
})

it('draws the day with prices, changes and volumes, and each push', async () => {
  const onData = vi.fn()
  await open({ market: 'sz', onData })
  expect(textsOf('times')).toEqual(['9:30', '11:30/13:00', '15:00'])
  // A line in the middle, at yesterday's close.
  const below = ['9.890', '-1.10%', '9.945', '-0.55%', '10.000', '0.00%']
  // The farthest price, 1010, is 10 from the close of 1000. A tenth more room makes the pane run
  // from 989 to 1011, so the lowest label reads 9.890 and -1.10%.
  expect(textsOf('prices').slice(0, 6)).toEqual(below)
  expect(textsOf('volumes')).toEqual(['0', '5手'])

  // Has the time of the last loaded minute, so it replaces that point. At 1020 the way is 20 and
  // the room 2, which puts the top at 1022, or 2.20%.
  fakePush.deliver({ topic: 'q.ts.v2.sz.00001', quote: [{ ts: { data: minute(931, 1020), priceBase: 2 } }] })
  await vi.advanceTimersByTimeAsync(300)
  expect(textsOf('prices').at(-1)).toBe('2.20%')
  expect(onData.mock.calls.map(([point, , isDelay]) => [point.price, isDelay])).toEqual([
    [1010, false],
    [1020, false],
  ])
})

it('has no place for what comes after the last minute', async () => {
  // As many points as the day has places. The times only need to rise: some, such as 1099, are no
  // clock times.
  const greyMarket = Array.from({ length: 136 }, (_, i) => minute(1000 + i, 1000 + i))
  answers.mockResolvedValue(days(1, greyMarket))
  await open()
  const before = textsOf('prices')
  fakePush.deliver({ topic: 'q.ts.v2.hk.00001', quote: [{ ts: { data: minute(1136, 2000), priceBase: 2 } }] })
  await vi.advanceTimersByTimeAsync(300)
  // A price of 2000 would have stretched the scale, so unchanged labels show that the point was
  // dropped.
  expect(textsOf('prices')).toEqual(before)
})

it('names each of five days below its beginning, where there is room', async () => {
  const dates = [24, 25, 28, 29, 30].map((date) => ({
    ...minute(930, 1000),
    latestTime: (20261200 + date) * 1e9,
  }))
  // The first day has 40 points and the others 391. By count alone it would get about 10 of the
  // 400 pixels, too few for its label.
  answers.mockResolvedValue(days(0, ...dates.map((point, i) => Array<KlinePoint>(i ? 391 : 40).fill(point))))
  chart = new FiveDayTimeshareChart(root, { market: 'us', symbol: 'AAPL' })
  await settle()
  expect(textsOf('times')).toEqual(['12-24', '12-25', '12-28', '12-29', '12-30'])
  const [first, second] = [...root.querySelectorAll('[class$=-times] text')].map((text) =>
    Number(text.getAttribute('x')),
  )
  expect(second! - first!).toBeGreaterThan(40)
})

it('shows the turnover of a stock without volumes as money', async () => {
  // 5,000,000 hundredths are 50,000, hence 5.00萬 below, without the unit of lots.
  const point = { ...minute(930, 1000), volume: 0, amount: 5_000_000 }
  answers.mockResolvedValue(day(point))
  await open({ market: 'sh' })
  expect(textsOf('volumes')).toEqual(['0', '5.00萬'])
})

it('takes no data of the stock before, and none after its end', async () => {
  const onData = vi.fn()
  // Holds the resolvers in the order of the requests, so that replies can be given late or out of
  // turn.
  const waiting: ((reply: ReturnType<typeof day>) => void)[] = []
  answers.mockImplementation(() => new Promise((resolve) => waiting.push(resolve)))
  await open({ onData })
  chart!.changeStock('hk', '00002')
  waiting[1]!(day(minute(930, 2000)))
  await settle()
  waiting[0]!(day(minute(930, 1000)))
  await settle()
  expect(onData.mock.calls.map(([{ price }]) => price)).toEqual([2000])
  expect(fakePush.topics).toEqual(['q.ts.v2.hk.00002'])

  // The third request is still open when the chart ends. Neither its reply nor another change of
  // stock may reach onData, subscribe or load again, so the count stays at three.
  chart!.changeStock('hk', '00003')
  chart!.destroy()
  waiting[2]!(day(minute(930, 3000)))
  chart!.changeStock('hk', '00004')
  await vi.advanceTimersByTimeAsync(30_000)
  expect(onData).toHaveBeenCalledOnce()
  expect(fakePush.topics).toEqual([])
  expect(answers).toHaveBeenCalledTimes(3)
})

it('offers another try after a failed load, and goes on by itself when the service is back', async () => {
  answers.mockRejectedValueOnce({ msg: '' })
  await open()
  expect(root.textContent).toBe('加載失敗, 點擊重試')
  root.querySelector('button')!.click()
  await settle()
  expect(textsOf('times')).toHaveLength(3)

  // Only this one load fails. Nobody clicks this time, so the marks can come back only through the
  // chart's own repeat within five seconds.
  answers.mockRejectedValueOnce({ msg: '' })
  chart!.changeStock('hk', '00002')
  await vi.advanceTimersByTimeAsync(5000)
  expect(textsOf('times')).toHaveLength(3)
})

it('asks nothing without the quote right, and begins when it comes', async () => {
  // An index of the US market, which hangs on usaThreeQuoteLevel, set to 0 before each test.
  await open({ market: 'us', symbol: '.SPX' })
  expect(root.textContent).toBe('暫無權限')
  expect(answers).not.toHaveBeenCalled()
  $bus.usaThreeQuoteLevel = 1
  refreshAllKlineServices()
  await settle()
  expect(textsOf('times')).toHaveLength(3)
})

it('draws candles of its period and adjustment', async () => {
  const bar = (latestTime: number, close: number) => ({
    latestTime,
    open: 900,
    high: 1200,
    low: 800,
    close,
    preClose: 1000,
  })
  const bars = vi.mocked(quoteApi.getKlineData)
  // The first bar closes at its previous close of 1000 and the second above it, so the two differ
  // in colour and are drawn in separate paths.
  bars.mockResolvedValue({ priceBase: 2, list: [bar(20260105093000000, 1000), bar(20260106093000000, 1001)] })
  const options: KLineMiniChartOptions = { market: 'hk', symbol: '00001', KLineType: KLineType.KT_DAY }
  const candles = (chart = new KLineMiniChart(root, options))
  await settle()
  expect(fakePush.topics).toEqual(['q.kl.v2.hk.00001.d.fw'])
  expect(textsOf('times')).toEqual(['2026-01-05', '2026-01-06'])
  // One that closes where the last did has the colour of a fall.
  const paths = [...root.querySelectorAll('[class$=-price] path')].map((path) => path.getAttribute('d')!)
  expect(paths.map((path) => path.match(/z/g)!.length)).toEqual([3, 3])

  // The new request and the new topic are expected at once, without settling in between.
  candles.changeDirection(KLineDirection.KD_NONE)
  expect(bars).toHaveBeenLastCalledWith(expect.objectContaining({ direction: 0, count: 60 }))
  expect(fakePush.topics).toEqual(['q.kl.v2.hk.00001.d.none'])
})

it('tells of the point under the pointer after a click', async () => {
  await open()
  const svg = root.querySelector('svg')!
  // Far to the right of both points, so the box tells of the last one, 09:31.
  svg.dispatchEvent(new MouseEvent('click', { clientX: 300, clientY: 50, bubbles: true }))
  expect(root.querySelector('.small-chart-tip')!.textContent).toContain(
    '2026-01-02 09:31價格10.100升跌額+0.100',
  )
  document.body.click()
  expect(root.querySelector('.small-chart-tip')).toBeNull()
})
