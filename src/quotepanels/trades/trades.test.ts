/*
 * Checks the live list of trades, the history that scrolls back from it, and the small functions
 * that write topics, volumes and marks. The network is played by hand: requests wait in answers
 * until a test resolves them, and pushes go straight to the handler that was given to the mocked
 * useTopics. The composables run in an effect scope, which is stopped after each test so that
 * their watchers end with it.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, reactive, shallowRef, type EffectScope } from 'vue'
import { $bus } from '../../core/session/bus'
import { scaled } from '../../core/price'
import type { QuotePush, Tick } from '../../net/push/quotePush'
import { quoteApi } from '../../net/calls/quoteApi'
import type { TickPage } from '../../net/calls/stockTrades'
import { useTopics } from '../../net/quotes/useTopics'
import { countText, getBWidthRate } from './statistics'
import { filterSize, filterTrdType, topicsOf, type TickSource } from './ticks'
import { useTickHistory, useTicks } from './useTicks'

vi.mock('../../net/quotes/useTopics', () => ({ useTopics: vi.fn() }))

/**
 * Numbers of this size are stored in steps of 4, so ids 4 and 5 end up with the same time. The
 * order of such neighbours then rests on the id, and so does telling them apart.
 */
const aTick = (id: number): Tick => ({
  id,
  time: 20261231100000000 + id,
  price: scaled(1),
  volume: 1,
  direction: 1,
})
const ticksDownFrom = (id: number, length: number) => Array.from({ length }, (_, n) => aTick(id - n))
const idsOf = (ticks: readonly Tick[]) => ticks.map(({ id }) => id)

let scope: EffectScope
/**
 * Keyed by symbol and session, so 'A1' is stock A in session 1. A repeated request replaces the
 * resolver before it.
 */
const answers: Record<string, (page: TickPage) => void> = {}
beforeEach(() => {
  scope = effectScope()
  vi.useFakeTimers()
  Object.assign($bus, { usaNationQuoteLevel: 0 })
  vi.spyOn(quoteApi, 'tickV31').mockImplementation(
    ({ id, session }) => new Promise((resolve) => (answers[id.symbol + session] = resolve)),
  )
})
afterEach(() => {
  scope.stop()
  vi.restoreAllMocks()
  vi.useRealTimers()
})

/**
 * Calls the handler of the latest subscription, the second argument of useTopics.
 */
const pushTick = (tick: Tick) =>
  vi.mocked(useTopics).mock.lastCall![1]({ topic: '', quote: [{ tk: { data: tick } }] } satisfies QuotePush)

it('joins what was pushed with the first page, and never mixes stocks or parts of the day', async () => {
  const source = reactive<TickSource>({ stockId: 'usA', session: 1 })
  // Each read gives a new object with the same content, so a new object alone must not count as a
  // change of source.
  const { ticks } = scope.run(() => useTicks(() => ({ ...source })))!
  // The push arrives before the first page, which also holds trade 5; it must appear once.
  pushTick(aTick(5))
  answers.A1!({ list: ticksDownFrom(5, 3) })
  await flushPromises()
  expect(idsOf(ticks.value)).toEqual([5, 4, 3])
  pushTick(aTick(6))
  // Pushed trades are not expected at once, only after this wait.
  vi.advanceTimersByTime(200)
  expect(idsOf(ticks.value)).toEqual([6, 5, 4, 3])
  // A later page holds for all up to its newest, and a push may tell of one that it has.
  void vi.mocked(useTopics).mock.lastCall![2]!.onRenew!()
  answers.A1!({ list: ticksDownFrom(9, 5) })
  await flushPromises()
  pushTick(aTick(9))
  vi.advanceTimersByTime(200)
  // Trades 4 and 3 are older than the renewed page and are gone, while 9, which came by both ways,
  // stands once.
  expect(idsOf(ticks.value)).toEqual([9, 8, 7, 6, 5])

  // The list has to empty at once, without waiting for a flush, or old trades would show under the
  // new session.
  source.session = 0
  expect(ticks.value).toEqual([])
  source.stockId = 'usB'
  // Answers the request for A after the source has moved on to B, so it must be ignored.
  answers.A0!({ list: ticksDownFrom(9, 2) })
  await flushPromises()
  expect(ticks.value).toEqual([])
  answers.B0!({ list: [aTick(2)] })
  await flushPromises()
  expect(idsOf(ticks.value)).toEqual([2])
})

it('goes back through the day without a gap or a trade told twice, one page at a time', async () => {
  // The first page shares 10 and 9 with the live list, the second goes on at 6, and the empty one
  // marks the end.
  const pages = [ticksDownFrom(10, 4), ticksDownFrom(6, 4), []]
  const ask = vi
    .spyOn(quoteApi, 'tickV31')
    .mockImplementation(async () => ({ list: pages.shift(), nextPageCtx: { seq: 1, from: 2, session: 3 } }))
  const live = ticksDownFrom(11, 3)
  const history = scope.run(() =>
    useTickHistory(
      () => ({ stockId: 'hk1', session: 1 }),
      () => live,
    ),
  )!
  // The second call comes while the first is still running; together they bring both pages.
  void history.loadMore()
  await history.loadMore()
  await flushPromises()
  expect(idsOf(history.list.value)).toEqual([11, 10, 9, 8, 7, 6, 5, 4, 3])
  await history.loadMore()
  expect(history.isEnd.value).toBe(true)
  await history.loadMore()
  // Two pages and the empty one: once the end is known, loadMore asks no more.
  expect(ask).toHaveBeenCalledTimes(3)
  history.follow()
  // Following gives back the live array itself, not a copy.
  expect(history.list.value).toBe(live)
})

it('stands still where the user reads, and goes on from there however many trades have come since', async () => {
  vi.spyOn(quoteApi, 'tickV31').mockImplementation(async ({ pageCtx }) => {
    // The first request carries seq 0 and so starts at 20; later ones go on where the page before
    // ended.
    const newest = pageCtx!.seq || 20
    return { list: ticksDownFrom(newest, 4), nextPageCtx: { seq: newest - 4, from: 0, session: 1 } }
  })
  const live = shallowRef(ticksDownFrom(9, 3))
  const history = scope.run(() =>
    useTickHistory(
      () => ({ stockId: 'hk1', session: 1 }),
      () => live.value,
    ),
  )!
  history.hold()
  live.value = ticksDownFrom(20, 3)
  expect(idsOf(history.list.value)).toEqual([9, 8, 7])
  // The pages from 20, 16 and 12 hold nothing older than the held 7, so a single call has to go on
  // to the page 8 to 5. Only 6 and 5 are added, and the newer trades stay out.
  await history.loadMore()
  expect(idsOf(history.list.value)).toEqual([9, 8, 7, 6, 5])
})

it('listens to the right trades', () => {
  Object.assign($bus, { usaNationQuoteLevel: 1 })
  // Cuts out the kind word, and gives undefined if the stock or the suffix is not as expected.
  const kindsOf = (session: number) =>
    topicsOf({ stockId: 'usA', session }).map((topic) => /^q\.(\w+)\.v2\.us\.A\.uscomp$/.exec(topic)?.[1])
  expect([0, 1, 2, 3].map(kindsOf)).toEqual([['tk', 'tkpre', 'tkafter'], ['tk'], ['tkpre'], ['tkafter']])
  // Options take neither the session nor the suffix, though the bus still has usaNationQuoteLevel
  // 1.
  expect(topicsOf({ stockId: 'usoptionA1', session: 2 })).toEqual(['q.tk.v2.usoption.A1'])
})

it('writes volumes, counts and marks as the markets do', () => {
  expect([filterSize(12_300, 'sh'), filterSize(12_300, 'hk')]).toEqual(['123手', '12.3K'])
  expect([9999, 12_345, 0, undefined].map(countText)).toEqual(['9999', '1.23萬', '0', '--'])
  // From 201 on the code is a place in a row of letters: 219 is place 18, Z, and 220 the digit 0
  // after it. Unlisted codes give an empty text.
  expect([4, 201, 219, 220, 225, 200, undefined].map(filterTrdType)).toEqual([
    'P',
    'B',
    'Z',
    '0',
    '9',
    '',
    '',
  ])
})

it('gives the busiest price a whole bar', () => {
  const row = { tradePrice: scaled(1), rate: 1 }
  // Both rows are measured by 200, so the other row's 50 fills a quarter although it is all that
  // row has.
  const [busiest, other] = getBWidthRate([
    { ...row, bidSize: 150, askSize: 50, bothSize: 0, volume: 200 },
    { ...row, bidSize: 0, askSize: 50, bothSize: 0, volume: 50 },
  ])
  expect(busiest!.widths.map(({ width }) => width)).toEqual(['75.00%', '25.00%', '0'])
  expect(other!.widths.map(({ width }) => width)).toEqual(['0', '25.00%', '0'])
})
