import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref, watchEffect } from 'vue'
import type { QuoteRows } from './quoteRefresher'
import { useQuotes } from './useQuotes'

const { refresher } = vi.hoisted(() => ({
  refresher: { deliver: (_rows: object) => {}, setIds: vi.fn(), renew: vi.fn(), destroy: vi.fn() },
}))
vi.mock('./quoteRefresher', () => ({
  BMP_COUNT: 20,
  QuoteRefresher: class {
    constructor(_ids: string[], deliver: (rows: QuoteRows) => void) {
      return Object.assign(refresher, { deliver })
    }
  },
}))

beforeEach(() => void vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame'] }))

test('rows change once in a frame, each for its own readers, until the screen goes', async () => {
  const ids = ref(['hk1', 'hk2'])
  const scope = effectScope()
  const { quotes } = scope.run(() => useQuotes(ids))!
  const seen: unknown[] = []
  scope.run(() => watchEffect(() => seen.push(quotes.get('hk1')?.latestPrice), { flush: 'sync' }))

  refresher.deliver({ hk1: { latestPrice: 1, name: 'One' } })
  refresher.deliver({ hk1: { latestPrice: 2 }, hk2: { latestPrice: 7 } })
  expect(seen).toEqual([undefined])
  vi.advanceTimersToNextFrame()
  refresher.deliver({ hk2: { latestPrice: 8 } })
  vi.advanceTimersToNextFrame()
  expect(seen).toEqual([undefined, 2])
  expect(quotes.get('hk1')).toMatchObject({ latestPrice: 2, name: 'One' })

  ids.value = ['hk2']
  await nextTick()
  expect(refresher.setIds).toHaveBeenCalledWith(['hk2'], { ids_bmp: ['hk2'] })
  expect(refresher.renew).toHaveBeenCalledOnce()

  refresher.deliver({ hk2: { latestPrice: 9 } })
  scope.stop()
  vi.advanceTimersToNextFrame()
  expect(refresher.destroy).toHaveBeenCalledOnce()
  expect(quotes.get('hk2')).toMatchObject({ latestPrice: 8 })
})
