import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { scaled } from '../../core/price'
import { fakePush } from '../push/fakePush'
import type { PushedQuote } from '../push/quotePush'
import { quoteApi } from '../calls/quoteApi'
import { QuoteRefresher, renewAllQuoteRefreshers, type QuoteOptions, type QuoteRows } from './quoteRefresher'
import { layQuote, type QuoteRow } from '../records/quoteRow'

vi.mock('../push/windowPush', async () => ({ windowPush: (await import('../push/fakePush')).fakePush }))
vi.mock('../calls/quoteApi', () => ({ quoteApi: { quoteDetail: vi.fn() } }))

const questions: {
  ids: string[]
  level: number
  answer(rows: Partial<QuoteRow>): Promise<void>
  fail(): Promise<void>
}[] = []
const toast = vi.fn()
$bus.$on('show-message', toast)

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  questions.length = 0
  toast.mockClear()
  Object.assign($bus, {
    token: 'in',
    hkQuoteLevel: 3,
    usQuoteLevel: 2,
    usaNationQuoteLevel: 0,
    usoQuoteLevel: 0,
  })
  vi.mocked(quoteApi.quoteDetail).mockImplementation(
    ({ ids, level }) =>
      new Promise((resolve, reject) => {
        const settle = async (done: () => void) => {
          done()
          await vi.advanceTimersByTimeAsync(0)
        }
        questions.push({
          ids: ids.map(({ market, symbol }) => market + symbol),
          level: level!,
          answer: (row) => settle(() => resolve({ list: ids.map((id) => ({ ...id, ...row })) })),
          fail: () => settle(() => reject({ code: 500, msg: 'Out of order' })),
        })
      }),
  )
})

async function follow(ids: string[], options?: QuoteOptions) {
  const calls: QuoteRows[] = []
  const refresher = new QuoteRefresher(ids, (rows) => calls.push(rows), options)
  onTestFinished(() => refresher.destroy())
  await vi.advanceTimersByTimeAsync(0)
  return { refresher, calls }
}

function pushQuote(code: string, quoteData: PushedQuote['quoteData'], parts: Partial<PushedQuote> = {}) {
  const topic = `q.rt.v2.hk.${code}.mobile_brf1`
  const quote = { id: { market: 3, code }, quoteData, ...parts }
  fakePush.deliver({ topic, quote: [{ rt: { quote } }] })
}

test.each([
  ['hk00001', { hkQuoteLevel: 3 }, 'q.rt.v2.hk.00001.mobile_brf1'],
  ['hk00001', { hkQuoteLevel: 0 }, 'poll'],
  ['hk00001', { hkQuoteLevel: 1 }, undefined],
  ['usAAAA', { usQuoteLevel: 0 }, 'poll'],
  ['usAAAA', { usQuoteLevel: 2 }, 'q.rt.v2.us.AAAA.mobile_brf1'],
  ['usAAAA', { usQuoteLevel: 0, usaNationQuoteLevel: 1 }, 'q.rt.v2.us.AAAA.mobile_brf1.uscomp'],
  ['usAAAA', { usQuoteLevel: 6 }, undefined],
  ['sgt000001', {}, 'q.rt.v2.sz.000001.mobile_brf1'],
  ['usoptionAAAA', { usoQuoteLevel: 1 }, 'q.rt.v2.usoption.AAAA.mobile_brf1'],
])('%s at %o comes by %s', async (id, levels, feed) => {
  Object.assign($bus, levels)
  const { refresher } = await follow([id])
  expect(refresher.ids_delay.length ? 'poll' : fakePush.topics[0]).toBe(feed)
})

test('stocks without quotes are not asked for', async () => {
  const { calls } = await follow(['hkfHSI', 'usoptionAAAA'])
  expect([questions, fakePush.topics, calls]).toEqual([[], [], []])
  await follow(['hkfHSI']).then(({ calls }) => expect(calls).toEqual([{}]))
})

test('quotes that nobody pushes are polled at their best', async () => {
  await follow(['sgD05', 'hk00001'])
  await questions[0]!.answer({})
  await vi.advanceTimersByTimeAsync(5000)
  expect(questions).toMatchObject([{ ids: ['sgD05', 'hk00001'] }, { ids: ['sgD05'], level: 4 }])
})

test('of many Hong Kong stocks the first 20 have basic quotes, the others come delayed from the start', async () => {
  $bus.hkQuoteLevel = 1
  const hkIds = Array.from({ length: 25 }, (_, i) => `hk000${i + 10}`)
  const [basic, delayed] = [hkIds.slice(0, 20), hkIds.slice(20)]
  const { refresher } = await follow(['usAAAA', ...hkIds])
  for (const { answer } of questions) await answer({})
  await vi.advanceTimersByTimeAsync(5000)
  void refresher.refreshBmpQuotes()
  refresher.renew()
  const snapshot = [
    [4, ['usAAAA', ...basic]],
    [0, delayed],
  ]
  expect(questions.map(({ ids, level }) => [level, ids])).toEqual([
    ...snapshot,
    [0, delayed],
    [4, basic],
    ...snapshot,
  ])
})

test('a first snapshot that fails is asked for again, and the user hears of it once', async () => {
  $bus.hkQuoteLevel = 0
  const { calls } = await follow(['hk00001'])
  await questions[0]!.fail()
  await vi.advanceTimersByTimeAsync(5000)
  await questions[1]!.fail()
  await vi.advanceTimersByTimeAsync(5000)
  await questions[2]!.answer({ latestPrice: scaled(10) })
  await vi.advanceTimersByTimeAsync(5000)
  expect(questions.map(({ level }) => level)).toEqual([4, 4, 4, 0])
  expect(toast.mock.calls).toEqual([['Out of order']])
  expect(calls).toMatchObject([{ hk00001: { latestPrice: scaled(10), _fetch_type: 'http' } }])
})

test('an answer does not undo what came since its question', async () => {
  const { refresher, calls } = await follow(['hk00001'])
  pushQuote('00001', { latestPrice: scaled(11) })
  pushQuote('00001', { volume: 500 })
  expect(calls).toEqual([]) // no screen begins with a part of a row
  await questions[0]!.answer({ latestPrice: scaled(10), volume: 400, name: 'One' })
  expect(calls).toMatchObject([
    { hk00001: { latestPrice: scaled(11), volume: 500, name: 'One', _fetch_type: 'http' } },
  ])

  void refresher.refreshQuotes(['hk00001'], 0)
  void refresher.refreshQuotes(['hk00001'])
  await questions[2]!.answer({ latestPrice: scaled(13) })
  await questions[1]!.answer({ latestPrice: scaled(12) })
  expect(calls.map((rows) => rows.hk00001!.latestPrice)).toEqual([11, 13, 13])

  void refresher.refreshQuotes(['hk00001'])
  pushQuote('00001', { stock: { latestPrice: scaled(15) } })
  await questions[3]!.answer({ stock: { latestPrice: scaled(14), volume: 600 } })
  expect(layQuote(undefined, calls.at(-1)!.hk00001!)).toMatchObject({ latestPrice: 15, volume: 600 })
})

test('a new push connection brings a new snapshot, since pushes were missed', async () => {
  await follow(['hk00001'])
  await questions[0]!.answer({})
  fakePush.reconnect()
  await questions[1]!.fail()
  await vi.advanceTimersByTimeAsync(5000)
  await questions[2]!.answer({})
  await vi.advanceTimersByTimeAsync(20_000)
  expect(questions.map(({ level }) => level)).toEqual([4, 4, 4])
  expect(toast).not.toHaveBeenCalled()
})

test('what is pushed is asked for anew each minute: no push tells everything', async () => {
  await follow(['hk00001'])
  await questions[0]!.answer({})
  await vi.advanceTimersByTimeAsync(59_000)
  expect(questions).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(6000)
  expect(questions.slice(1)).toMatchObject([{ ids: ['hk00001'], level: 4 }])
})

test('without a push connection real-time stocks are polled too', async () => {
  $bus.usQuoteLevel = 0
  await follow(['hk00001', 'usAAAA'])
  await questions[0]!.answer({})
  fakePush.isLive = false
  onTestFinished(() => void (fakePush.isLive = true))
  await vi.advanceTimersByTimeAsync(5000)
  expect(questions.slice(1).map(({ level, ids }) => [level, ...ids])).toEqual([
    [0, 'usAAAA'],
    [4, 'hk00001'],
  ])
})

test('changed quote levels move the stocks to other feeds', async () => {
  $bus.hkQuoteLevel = 0
  await follow(['hk00001', 'usAAAA'])
  expect(fakePush.topics).toEqual(['q.rt.v2.us.AAAA.mobile_brf1'])
  Object.assign($bus, { hkQuoteLevel: 3, usaNationQuoteLevel: 1 })
  renewAllQuoteRefreshers()
  expect(fakePush.topics).toEqual(['q.rt.v2.hk.00001.mobile_brf1', 'q.rt.v2.us.AAAA.mobile_brf1.uscomp'])
  expect(questions).toHaveLength(2)
})

test('a destroyed refresher is silent', async () => {
  $bus.hkQuoteLevel = 0
  const { refresher, calls } = await follow(['hk00001', 'usAAAA'])
  refresher.destroy()
  await questions[0]!.answer({})
  await vi.advanceTimersByTimeAsync(20_000)
  renewAllQuoteRefreshers()
  expect([calls, fakePush.topics, questions.length]).toEqual([[], [], 1])
})

test('paced pushes lose no field, and none waits longer than its time', async () => {
  const { calls } = await follow(['hk00001'], { socketThrottle: true })
  await questions[0]!.answer({})
  calls.length = 0
  for (let i = 0; i < 20; i++) {
    pushQuote('00001', i % 2 ? { latestPrice: scaled(i) } : { volume: i })
    await vi.advanceTimersByTimeAsync(7)
  }
  expect(calls).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(10)
  expect(calls.map(({ hk00001 }) => [hk00001!.latestPrice, hk00001!.volume])).toEqual([
    [undefined, 0],
    [19, 18],
  ])
})
