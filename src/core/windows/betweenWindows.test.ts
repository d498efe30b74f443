/*
 * Loads the module twice as two windows that share one stubbed lock manager.
 */
import { expect, it, vi } from 'vitest'

it('has one of several windows tell of each deal, also of the next that reads the same', async () => {
  vi.useFakeTimers()
  const held = new Set<string>()
  vi.stubGlobal('navigator', {
    locks: {
      // Any object will do: it makes `areLocksShared` true.
      query: async () => ({}),
      async request(name: string, _options: object, step: (lock: object | null) => unknown) {
        if (held.has(name)) return step(null)
        held.add(name)
        await step({ name })
        held.delete(name)
      },
    },
  })
  const openWindow = () => (vi.resetModules(), import('./betweenWindows'))
  const [one, other] = [await openWindow(), await openWindow()]
  const tellers = async () => [await one.isFirst('deal', 2000), await other.isFirst('deal', 2000)]
  expect(await tellers()).toEqual([true, false])
  // The first window still has the name in `own`, so it is told yes without asking for the lock.
  expect(await tellers()).toEqual([true, false])

  // Ends the wait that holds the lock.
  await vi.advanceTimersByTimeAsync(2000)
  expect(await other.isFirst('deal', 2000)).toBe(true)
})
