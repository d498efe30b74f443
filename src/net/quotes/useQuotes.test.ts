import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref, watchEffect } from 'vue'
import { scaled } from '../../core/price'
import type { QuoteRows } from './quoteRefresher'
import type { QuoteRow } from '../records/quoteRow'
import { useQuotes } from './useQuotes'

const { refresher } = vi.hoisted(() => ({
  refresher: {
    ids: [] as string[],
    deliver: (_rows: object) => {},
    setIds: vi.fn((ids: string[]) => void (refresher.ids = ids)),
    renew: vi.fn(),
    destroy: vi.fn(),
  },
}))
vi.mock('./quoteRefresher', () => ({
  QuoteRefresher: class {
    constructor(ids: string[], deliver: (rows: QuoteRows) => void) {
      // A constructor that returns an object makes `new` yield that object, so the composable and
      // the tests hold the same refresher.
      return Object.assign(refresher, { ids, deliver })
    }
  },
}))

const snapshot = (part: Partial<QuoteRow>) => ({ ...part, _fetch_type: 'http' })
const push = (part: Partial<QuoteRow>) => ({ ...part, _fetch_type: 'socket' })

beforeEach(() => void vi.useFakeTimers())

test('a row shows at once, then changes once in a frame, for its own readers, until the screen goes', async () => {
  const ids = ref(['hk1', 'hk2'])
  const scope = effectScope()
  const { quotes } = scope.run(() => useQuotes(ids))!
  const seen: unknown[] = []
  // With a sync flush the effect runs at every change of its row, so `seen` would also show a
  // change too many.
  scope.run(() => watchEffect(() => seen.push(quotes.get('hk1')?.latestPrice), { flush: 'sync' }))

  refresher.deliver({ hk1: snapshot({ latestPrice: scaled(1), name: 'One' }) })
  refresher.deliver({ hk2: snapshot({ latestPrice: scaled(7) }) })
  // Both pushes fall into one frame: 3 is laid over 2 before anything is shown, so 2 never reaches
  // a reader.
  for (const price of [2, 3]) refresher.deliver({ hk1: push({ latestPrice: scaled(price) }) })
  expect(seen).toEqual([undefined, 1])
  vi.advanceTimersToNextFrame()
  refresher.deliver({ hk2: push({ latestPrice: scaled(8) }) })
  vi.advanceTimersToNextFrame()
  expect(seen).toEqual([undefined, 1, 3])
  expect(quotes.get('hk1')).toMatchObject({ latestPrice: scaled(3), name: 'One' })

  // This row still waits for its frame when the scope stops; the frame is cancelled, so 8 stays.
  refresher.deliver({ hk2: push({ latestPrice: scaled(9) }) })
  scope.stop()
  vi.advanceTimersToNextFrame()
  expect(refresher.destroy).toHaveBeenCalledOnce()
  expect(quotes.get('hk2')).toMatchObject({ latestPrice: scaled(8) })
})

test('an extended-hours quote stays until its session ends', () => {
  const scope = effectScope()
  const { quotes } = scope.run(() => useQuotes(['us1']))!
  const sQuote = { latestPrice: scaled(5) }
  const shownAfter = (row: object) => {
    refresher.deliver({ us1: row as QuoteRow })
    vi.advanceTimersToNextFrame()
    return quotes.get('us1')?.sQuote
  }
  expect(shownAfter(snapshot({ msInfo: { status: 31 }, sQuote }))).toEqual(sQuote)
  expect(shownAfter(push({ volume: 1 }))).toEqual(sQuote)
  expect(shownAfter(push({ msInfo: { status: 31 } }))).toEqual(sQuote)
  expect(shownAfter(push({ msInfo: { status: 3 } }))).toBeUndefined()
  expect(shownAfter(snapshot({ msInfo: { status: 32 }, sQuote }))).toEqual(sQuote)
  // A snapshot is the whole row: without `sQuote` it takes the old one away even at status 32,
  // whereas a push without it left it in place.
  expect(shownAfter(snapshot({ msInfo: { status: 32 } }))).toBeUndefined()
  scope.stop()
})

const ONE = { market: 'hk', symbol: '1', name: 'One' }

test('a stock that comes back has its name, but not its old price', async () => {
  const ids = ref(['hk1', 'hk2'])
  const scope = effectScope()
  const { quotes } = scope.run(() => useQuotes(ids))!
  const turnTo = async (...stocks: string[]) => {
    ids.value = stocks
    await nextTick()
    vi.advanceTimersByTime(300)
  }
  refresher.deliver({ hk1: snapshot({ ...ONE, latestPrice: scaled(1000), priceBase: 3 }) })
  vi.advanceTimersToNextFrame()

  await turnTo('hk2')
  expect(refresher.setIds).toHaveBeenLastCalledWith(['hk2'], { ids_bmp: ['hk2'] })
  expect(refresher.renew).toHaveBeenCalledOnce()
  refresher.deliver({ hk1: snapshot({ latestPrice: scaled(1001), priceBase: 3 }) }) // asked for before
  vi.advanceTimersToNextFrame()
  await turnTo('hk1')
  refresher.deliver({ hk1: push({ latestPrice: scaled(2000) }) }) // without the base it would read as 2000
  vi.advanceTimersToNextFrame()
  // `toEqual` passes over undefined fields, so the empty `type1` to `type3` don't count. The push
  // was dropped because the row kept no `_fetch_type`; only a snapshot can start it again.
  expect(quotes.get('hk1')).toEqual(ONE)
  refresher.deliver({ hk1: snapshot({ latestPrice: scaled(2000), priceBase: 3 }) })
  vi.advanceTimersToNextFrame()
  expect(quotes.get('hk1')).toMatchObject({ latestPrice: scaled(2000), priceBase: 3 })
  scope.stop()
})
