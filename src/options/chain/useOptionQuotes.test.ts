/*
 * Drives useOptionQuotes inside an effect scope, with a fake push channel and fake timers. Quotes
 * go in through hold, follow decides which topics are subscribed, and delivered pushes show in the
 * map once the throttled draw has run.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { scaled } from '../../core/price'
import { fakePush } from '../../net/push/fakePush'
import { optionQuoteTopic, useOptionQuotes } from './useOptionQuotes'

vi.mock('../../net/push/windowPush', async () => ({
  windowPush: (await import('../../net/push/fakePush')).fakePush,
}))
// Both throttles wait on timers, so the tests move the clock themselves.
beforeEach(() => void vi.useFakeTimers())

const push = (code: string, quoteData: object) =>
  fakePush.deliver({
    topic: optionQuoteTopic(code),
    quote: [{ rt: { quote: { id: { market: 12, code }, quoteData } } }],
  })

it('keeps the quotes of the contracts in view live, and draws them at most every 300 ms', () => {
  const scope = effectScope()
  const { quotes, hold, follow, clear } = scope.run(() => useOptionQuotes())!
  hold(['A', 'B', 'C'].map((code) => ({ code, priceBase: 2, latestPrice: scaled(100), delta: 1 })))
  // A code that was never held gets no topic, since follow filters by the quotes at hand.
  follow(['A', 'B', 'unknown'])
  expect(fakePush.topics).toEqual(['A', 'B'].map(optionQuoteTopic))

  push('A', { latestPrice: 101, option: { delta: 5 } })
  push('A', { latestPrice: 102 })
  push('B', { latestPrice: 201 })
  // B's push waits for the next draw, so the map still shows the held 100.
  expect(quotes.get('B')).toMatchObject({ latestPrice: 100 })
  vi.advanceTimersByTime(300)
  expect(quotes.get('A')).toMatchObject({ priceBase: 2, latestPrice: 102, delta: 5 })
  // The push for B named only a price, so delta stays 1 from the held quote.
  expect(quotes.get('B')).toMatchObject({ latestPrice: 201, delta: 1 })

  // Scrolled on twice: only where the user has come to counts.
  follow(['B'])
  // Both calls fall within the 500 ms begun by the first follow, so B is never subscribed alone.
  follow(['C'])
  vi.advanceTimersByTime(500)
  expect(fakePush.topics).toEqual([optionQuoteTopic('C')])

  // What comes for the chain of another stock finds nothing to change.
  clear()
  push('C', { latestPrice: 300 })
  vi.advanceTimersByTime(300)
  expect(quotes.size).toBe(0)

  scope.stop()
  expect(fakePush.topics).toEqual([])
})

it('keeps what was pushed while a chain was on its way', async () => {
  const scope = effectScope()
  const { quotes, load, hold, follow } = scope.run(() => useOptionQuotes())!
  const old = { code: 'A', priceBase: 2, latestPrice: scaled(100), delta: 1 }
  hold([old])
  follow(['A'])
  // Pushes that arrive during the question are merged over its answer: price 101 replaces the
  // answered 100, volume 7 is added, and delta 2 stays because no push named it.
  const { quotes: loaded } = await load(async () => {
    push('A', { latestPrice: 101 })
    push('A', { volume: 7 })
    return { quotes: [{ ...old, delta: 2 }] }
  })
  hold(loaded)
  expect(quotes.get('A')).toMatchObject({ latestPrice: 101, volume: 7, delta: 2 })
  scope.stop()
})
