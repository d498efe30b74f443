import { expect, it, vi } from 'vitest'
import { effectScope, ref, watch } from 'vue'
import { usePages } from './usePages'

const settle = () => new Promise((resolve) => setTimeout(resolve))
const options = { keyOf: String, pageSize: 20 }
type Use = typeof usePages<number>
const open: Use = (load, options) => effectScope().run(() => usePages(load, options))!

it('asks for a page at a time, again after a failure, and at once after a page that leaves nothing to scroll', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const answers = [20, 'fails', 3, 0]
  const load = vi.fn(async (held: number[]) => {
    const answer = answers.shift()
    if (typeof answer !== 'number') throw { msg: '' }
    return Array.from({ length: answer }, (_, i) => held.length + i)
  })
  const { list, state, next } = open(load, options)
  void next() // the first page is on its way
  await settle()
  expect([list.value.length, state.value]).toEqual([20, 'waiting'])
  void next()
  await settle()
  expect([list.value.length, state.value]).toEqual([20, 'failed'])
  void next()
  await settle()
  expect([list.value.at(-1), state.value]).toEqual([22, 'complete'])
  void next()
  expect(load).toHaveBeenCalledTimes(4)
})

it('ends with a page that has nothing new, however often it comes', async () => {
  const load = vi.fn(async () => [1, 2])
  const { list, state } = open(load, options)
  await settle()
  expect([list.value.length, state.value]).toEqual([2, 'complete'])
  expect(load).toHaveBeenCalledTimes(2)
})

it('renews what it holds in its place, unless the user goes on meanwhile', async () => {
  let day = 100
  const { list, next, renew } = open(
    async (held) => Array.from({ length: 20 }, (_, i) => day + held.length + i),
    options,
  )
  await settle()
  await next()
  day = 200
  await renew()
  expect([list.value.length, list.value[0], list.value.at(-1)]).toEqual([40, 200, 239])
  day = 300
  await Promise.all([renew(), next()])
  expect([list.value.length, list.value[0]]).toEqual([60, 200])
})

it('asks again by itself for a page that failed, and shows the failure until it has come', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const answers = [[1], undefined, undefined, [2]]
  const load = vi.fn(async () => answers.shift() ?? Promise.reject({ msg: '' }))
  const { list, state, next } = open(load, { ...options, pageSize: 1 })
  await vi.advanceTimersByTimeAsync(0)
  void next()
  await vi.advanceTimersByTimeAsync(0)
  const states = [state.value]
  watch(state, (now) => states.push(now), { flush: 'sync' })
  await vi.advanceTimersByTimeAsync(10_000)
  expect([list.value, states]).toEqual([
    [1, 2],
    ['failed', 'waiting'],
  ])
  vi.useRealTimers()
})

it('adds the news at intervals until its screen goes, without a question about those it holds', async () => {
  vi.useFakeTimers()
  let newest = 1000
  const load = vi.fn(async (held: number[]) =>
    Array.from({ length: 20 }, (_, i) => (held.at(-1) ?? newest + 1) - 1 - i),
  )
  const scope = effectScope()
  const { list, next } = scope.run(() => usePages(load, { ...options, every: 60_000 }))!
  await vi.advanceTimersByTimeAsync(0)
  await next()
  await vi.advanceTimersByTimeAsync(59_000)
  newest = 1002
  expect([list.value[0], load.mock.calls.length]).toEqual([1000, 2])
  await vi.advanceTimersByTimeAsync(1000)
  expect([list.value[0], list.value.at(-1), list.value.length, load.mock.calls.length]).toEqual([
    1002, 963, 40, 3,
  ])
  scope.stop()
  const { length } = load.mock.calls
  await vi.advanceTimersByTimeAsync(300_000)
  expect(load).toHaveBeenCalledTimes(length)
  vi.useRealTimers()
})

it('begins anew with another question, and drops what still comes for the one before', async () => {
  const answers: ((rows: number[]) => void)[] = []
  const about = ref('Monday')
  const { list } = open(() => new Promise((resolve) => answers.push(resolve)), {
    ...options,
    pageSize: 1,
    about: () => about.value,
  })
  answers[0]!([1])
  await settle()
  expect(list.value).toEqual([1])
  about.value = 'Tuesday'
  about.value = 'Friday'
  expect(list.value).toEqual([])
  answers[2]!([5])
  answers[1]!([2])
  await settle()
  expect(list.value).toEqual([5])
})

const orders = [0, 3].flatMap((held) =>
  [1, 9].flatMap((news) => (['shift', 'pop'] as const).map((take) => ({ held, news, take }))),
)
it.each(orders)(
  'misses no record when $news new ones come while others are on their way ($held held, $take)',
  async ({ held, news, take }) => {
    let newest = 10
    const answers: (() => void)[] = []
    const load = (shown: number[]) =>
      new Promise<number[]>((resolve) => {
        const end = shown.at(-1) ?? newest + 1
        const page = Array.from({ length: Math.min(3, end - 1) }, (_, i) => end - 1 - i)
        answers.push(() => resolve(page))
      })
    const { list, state, next, addNews } = open(load, { ...options, pageSize: 3 })
    const answerAll = async () => {
      for (; answers.length; await settle()) answers[take]()!()
    }
    if (held) await answerAll()
    void addNews()
    newest += news
    void next()
    void addNews()
    await answerAll()
    for (; state.value !== 'complete'; await answerAll()) void next()
    expect(list.value).toEqual(Array.from({ length: newest }, (_, i) => newest - i))
  },
)

it('leaves the screen in peace while there is nothing to show', async () => {
  vi.useFakeTimers()
  const scope = effectScope()
  const load = vi.fn(async () => [])
  const { state } = scope.run(() => usePages(load, { ...options, every: 60_000 }))!
  await vi.advanceTimersByTimeAsync(0)
  const changed = vi.fn()
  watch(state, changed, { flush: 'sync' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect([load.mock.calls.length, changed.mock.calls]).toEqual([2, []])
  scope.stop()
  vi.useRealTimers()
})

it('soon asks again for a page that fails while news are on their way', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const scope = effectScope()
  const load = vi.fn(async (): Promise<number[]> => [1])
  const { state, next } = scope.run(() => usePages(load, { ...options, pageSize: 1, every: 60_000 }))!
  await vi.advanceTimersByTimeAsync(59_999)
  let bringNews!: (page: number[]) => void
  load.mockReturnValueOnce(new Promise((resolve) => (bringNews = resolve))).mockRejectedValueOnce({ msg: '' })
  await vi.advanceTimersByTimeAsync(1)
  void next()
  await vi.advanceTimersByTimeAsync(0)
  bringNews([1])
  await vi.advanceTimersByTimeAsync(1000)
  expect(state.value).toBe('complete')
  scope.stop()
  vi.useRealTimers()
})
