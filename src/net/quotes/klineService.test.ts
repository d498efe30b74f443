import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { UsSession } from '../../core/session/usSession'
import type { SeriesOptions } from './klineSeries'
import { KlineService, refreshAllKlineServices } from './klineService'
import { KLineDirection, KLineType, type KlinePoint, type KlineSeries } from '../records/klineTypes'
import { fakePush } from '../push/fakePush'
import { quoteApi } from '../calls/quoteApi'

vi.mock('../push/windowPush', async () => ({ windowPush: (await import('../push/fakePush')).fakePush }))
vi.mock('../calls/quoteApi', () => ({ quoteApi: { getKlineData: vi.fn(), timeSharingV31: vi.fn() } }))

const { TIME_SHARING, TIME_SHARING_DAY5, KT_DAY, KT_MIN5 } = KLineType
const aPoint = (time: string, part: Partial<KlinePoint> = {}): KlinePoint => ({
  latestTime: Number(`202605${time}`.padEnd(17, '0')),
  ...part,
})
const aDay = (...points: KlinePoint[]) => ({
  days: 1,
  priceBase: 3,
  data: [{ list: [{ type: 3, list: points }] }],
})

/** The loads under way. */
let answers: { answer(reply: object): Promise<void>; fail(): Promise<void> }[]

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  Object.assign($bus, { hkQuoteLevel: 3, usQuoteLevel: 2, usaNationQuoteLevel: 0, usoQuoteLevel: 0 })
  answers = []
  const load = () =>
    new Promise<never>((resolve, reject) => {
      const settled = () => vi.advanceTimersByTimeAsync(0).then(() => {})
      answers.push({
        answer: (reply) => (resolve(reply as never), settled()),
        fail: () => (reject({ msg: 'Out of order' }), settled()),
      })
    })
  vi.mocked(quoteApi.getKlineData).mockReset().mockImplementation(load)
  vi.mocked(quoteApi.timeSharingV31).mockReset().mockImplementation(load)
})

function follow(stockId: string, options: SeriesOptions) {
  const shown: (KlineSeries | null)[] = []
  const service = new KlineService()
  onTestFinished(() => service.destroy())
  const start = (id: string) =>
    service.start(id, (series) => shown.push(structuredClone(series[options.type]!)), options)
  start(stockId)
  /** How each series came, and its times of day. */
  const times = () =>
    shown.map((series) => [
      series?._fetch_type,
      ...(series?.list.map(({ latestTime }) => String(latestTime).slice(6, 12)) ?? []),
    ])
  return { service, start, shown, times }
}

const pushPoint = (data: KlinePoint, topic = 'q.ts.v2.hk.00001') =>
  fakePush.deliver({ topic, quote: [{ ts: { data, priceBase: 3 } }] })

test.each<[string, SeriesOptions, object, string[]]>([
  ['hk00001', { type: TIME_SHARING }, {}, ['q.ts.v2.hk.00001']],
  ['hk00001', { type: TIME_SHARING, greyMarket: 2 }, {}, ['q.ts.v2.hk.00001.futu']],
  ['usA', { type: TIME_SHARING_DAY5 }, {}, ['q.ts.v2.us.A', 'q.tspre.v2.us.A', 'q.tsafter.v2.us.A']],
  ['usA', { type: TIME_SHARING, session: UsSession.PRE }, {}, ['q.tspre.v2.us.A']],
  ['usA', { type: KT_MIN5 }, { usaNationQuoteLevel: 1 }, ['q.kl.v2.us.A.m5.none.uscomp']],
  ['sh600000', { type: KT_DAY, direction: KLineDirection.KD_FORWARD }, {}, ['q.kl.v2.sh.600000.d.fw']],
  ['usoptionA', { type: KT_DAY }, { usoQuoteLevel: 1 }, ['q.kl.v2.usoption.A.d.none']],
  ['usA', { type: KT_DAY }, { usQuoteLevel: 6 }, []],
])('%s with %o at %o follows %o', (stockId, options, levels, topics) => {
  Object.assign($bus, levels)
  const { service } = follow(stockId, options)
  expect(fakePush.topics).toEqual(topics)
  service.cancelSubscribe()
  expect(fakePush.topics).toEqual([])
})

test('a series without a quote right is no series', () => {
  expect(follow('usoptionA', { type: KT_DAY }).shown).toEqual([null])
  expect(follow('us.DJI', { type: KT_DAY }).shown).toEqual([null])
  expect([answers, fakePush.topics]).toEqual([[], []])
})

test.each([
  ['delayed series', 0, true],
  ['series without a push connection', 3, false],
])('%s are polled, and all are reloaded', async (_, hkQuoteLevel, isLive) => {
  $bus.hkQuoteLevel = hkQuoteLevel
  fakePush.isLive = isLive
  onTestFinished(() => void (fakePush.isLive = true))
  const { times } = follow('hk00001', { type: KT_DAY, count: 300 })
  for (let time = 0; time <= 30; time += 5) {
    for (const { answer } of answers.splice(0)) await answer({ list: [aPoint('01')] })
    await vi.advanceTimersByTimeAsync(5000)
  }
  expect(times().map(([kind]) => kind)).toEqual(['init', 'delay', 'delay', 'delay', 'delay', 'delay', 'http'])
})

test('pushes move the last point or add one, and show at most every 300 ms', async () => {
  const { shown, times } = follow('hk00001', { type: TIME_SHARING })
  pushPoint(aPoint('040932', { price: 3 })) // not in the answer yet
  await answers[0]!.answer(aDay(aPoint('040930', { price: 1 }), aPoint('040931', { price: 2 })))
  pushPoint(aPoint('040932', { price: 4, volume: 100 }))
  pushPoint(aPoint('040932', { price: 5, volume: undefined }))
  pushPoint(aPoint('040933', { price: 6 }))
  await vi.advanceTimersByTimeAsync(300)
  expect(times()).toEqual([
    ['init', '040930', '040931', '040932'],
    ['socket', '040930', '040931', '040932'],
    ['socket', '040930', '040931', '040932', '040933'],
  ])
  expect(shown[2]!.list[2]).toMatchObject({ price: 5, volume: 100, priceBase: 3 })
})

test.each([
  [1, TIME_SHARING],
  [5, TIME_SHARING_DAY5],
])('a new day begins a new series of %i', async (days, type) => {
  const { times } = follow('hk00001', { type })
  await answers[0]!.answer({ ...aDay(aPoint('041600')), days })
  pushPoint(aPoint('050930'))
  pushPoint(aPoint('050930'))
  expect(answers).toHaveLength(2)
  await answers[1]!.answer({ ...aDay(aPoint('050930')), days })
  expect(times()).toEqual([
    ['init', '041600'],
    ['init', '050930'],
  ])
})

test('after a load without points the next one begins anew', async () => {
  const { times } = follow('hk00001', { type: KT_DAY })
  await answers[0]!.fail()
  for (const list of [[aPoint('04')], undefined, [aPoint('04')]]) {
    await vi.advanceTimersByTimeAsync(30_000)
    await answers.at(-1)!.answer({ list })
  }
  expect(times()).toEqual([[undefined], ['init', '040000'], [undefined], ['init', '040000']])
})

test('a chart outlives a reload that fails', async () => {
  const { times } = follow('hk00001', { type: TIME_SHARING })
  await answers[0]!.answer(aDay(aPoint('040930')))
  await vi.advanceTimersByTimeAsync(30_000)
  await answers[1]!.fail()
  pushPoint(aPoint('040931'))
  await vi.advanceTimersByTimeAsync(30_000)
  await answers[2]!.answer(aDay(aPoint('040930'), aPoint('040931')))
  expect(times()).toEqual([
    ['init', '040930'],
    ['socket', '040930', '040931'],
    ['http', '040930', '040931'],
  ])
})

test('a quote right that goes takes the series along, and what was asked before', async () => {
  $bus.usoQuoteLevel = 1
  const { shown } = follow('usoptionA', { type: KT_DAY })
  $bus.usoQuoteLevel = 0
  refreshAllKlineServices()
  await answers[0]!.answer({ list: [aPoint('04')] })
  expect(shown).toEqual([null])
})

test('an answer that comes too late is dropped', async () => {
  const { start, times } = follow('hk00001', { type: KT_DAY })
  start('hk00002')
  await vi.advanceTimersByTimeAsync(30_000)
  await answers[2]!.answer({ list: [aPoint('06')] })
  await answers[1]!.answer({ list: [aPoint('05')] })
  await answers[0]!.answer({ list: [aPoint('04')] })
  start('')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(times()).toEqual([['init', '060000']])
  expect(answers).toHaveLength(3)
})

test('changed quote levels move a chart to another feed', async () => {
  $bus.hkQuoteLevel = 0
  follow('hk00001', { type: KT_DAY })
  await answers[0]!.answer({ list: [aPoint('04')] })
  $bus.hkQuoteLevel = 3
  refreshAllKlineServices()
  await answers[1]!.answer({ list: [aPoint('04')] })
  await vi.advanceTimersByTimeAsync(20_000)
  expect([fakePush.topics, answers.length]).toEqual([['q.kl.v2.hk.00001.d.none'], 2])
})
