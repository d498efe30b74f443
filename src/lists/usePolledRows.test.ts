/*
 * Drives `usePolledRows` with fake timers and a server whose answers the tests give by hand.
 * `open` collects the questions, each with its own `answer` and `fail`, so a test can settle them
 * late, out of order or not at all. Time moves only when a test advances it, so the number of
 * questions after a pause shows whether another round was planned.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, effectScope, h, KeepAlive, ref } from 'vue'
import { usePolledRows, type RowsAnswer } from './usePolledRows'

type Row = { trdMarket: string; secuCode: string; chsNameAbbr: string }

const rowsOf = (symbols: string) =>
  [...symbols].map((secuCode): Row => ({ trdMarket: 'us', secuCode, chsNameAbbr: secuCode }))

function open() {
  const questions: {
    from: number
    count: number
    answer(symbols: string, total?: number): Promise<unknown>
    fail(): Promise<unknown>
  }[] = []
  const onNewList = vi.fn()
  const scope = effectScope()
  // A scope of its own stands in for a component, so that a test can end it with `scope.stop()`.
  const list = scope.run(() =>
    usePolledRows<Row>(
      ({ from, count }) =>
        new Promise<RowsAnswer<Row>>((resolve, reject) => {
          // Advancing by nothing lets the waiting promise handlers run, so the rows are up to date
          // once this is awaited.
          const settle = (act: () => void) => (act(), vi.advanceTimersByTimeAsync(0))
          questions.push({
            from,
            count,
            answer: (symbols, total = symbols.length) =>
              settle(() => resolve({ rows: rowsOf(symbols), from, total, isDelayed: false })),
            fail: () => settle(() => reject(new Error('offline'))),
          })
        }),
      { onNewList },
    ),
  )!
  list.restart()
  const shown = () => list.rows.value.map((row) => row?.secuCode ?? '.').join('')
  return { ...list, questions, onNewList, scope, shown }
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())
/** Until the next question: the pause, and a frame. */
const pause = () => vi.advanceTimersByTimeAsync(3020)

it('loads what is in view, and asks for that again', async () => {
  const { questions, see, shown, onNewList } = open()
  expect(questions[0]).toMatchObject({ from: 0, count: 41 })
  await questions[0]!.answer('abc', 100)
  expect(shown()).toBe('abc'.padEnd(100, '.'))

  see(300, 305) // only passes by
  // Another jump, which cancels the wait for row 300. After 50 ms at rest the question spans 60 -
  // 20 to 65 + 20: from 40, count 45.
  see(60, 65)
  await vi.advanceTimersByTimeAsync(50)
  // Five rows further still counts as reading. With 10 to spare the view needs 55 to 90, but only
  // 40 to 85 is covered, so 45 to 100 is asked for without waiting for rest.
  see(65, 80)
  expect(questions.slice(1)).toMatchObject([
    { from: 40, count: 45 },
    { from: 45, count: 55 },
  ])
  await questions[2]!.answer('xa', 100)
  // One stock has come down from the top.
  expect(shown()).toBe('.bc'.padEnd(45, '.') + 'xa'.padEnd(55, '.'))
  // This question is older than the one already settled, so its answer is dropped.
  await questions[1]!.answer('zz', 100)
  expect(shown()).not.toContain('z')

  await pause()
  expect(questions[3]).toMatchObject({ from: 45, count: 55 })
  await questions[3]!.fail()
  expect(shown()).toContain('xa')
  await pause()
  expect(questions).toHaveLength(5)
  expect(onNewList).toHaveBeenCalledOnce()
})

it('drops answers about another list or order, and asks no more when the screen has gone', async () => {
  const { questions, restart, shown, isOutdated, onNewList, scope } = open()
  await questions[0]!.answer('abc')
  restart({ keepsRows: true })
  expect([shown(), isOutdated.value]).toEqual(['abc', true])
  restart()
  expect(shown()).toBe('')
  // The second restart has outdated this question too: its rows are not taken, and it plans no
  // further round.
  await questions[1]!.answer('cba')
  await pause()
  expect([shown(), questions.length]).toEqual(['', 3])
  await questions[2]!.answer('xyz')
  expect([shown(), onNewList.mock.calls.length]).toEqual(['xyz', 2])

  await pause()
  scope.stop()
  await questions[3]!.answer('abc')
  await pause()
  expect([shown(), questions.length]).toEqual(['xyz', 4])
})

it('leaves a list alone that begins without rows, but not one that has lost them, or has not come', async () => {
  const { questions, restart, shown, isLoading } = open()
  await questions[0]!.fail()
  expect(isLoading.value).toBe(true)
  await pause()
  // A first answer with total 0 ends the polling, whereas the failure before it did not.
  await questions[1]!.answer('')
  await pause()
  expect([isLoading.value, questions.length]).toEqual([false, 2])

  restart()
  await questions[2]!.answer('abc')
  await pause()
  // This list had rows before, so the empty answer clears them but still plans another round.
  await questions[3]!.answer('')
  expect(shown()).toBe('')
  await pause()
  expect(questions).toHaveLength(5)
})

it('asks for nothing while the page is kept for later, and at once when the user comes back', async () => {
  let list!: ReturnType<typeof open>
  const Page = defineComponent(() => {
    // Opened during setup, so that the list belongs to the component that `KeepAlive` puts aside.
    list = open()
    return () => ''
  })
  const isShown = ref(true)
  const host = mount(() => h(KeepAlive, () => (isShown.value ? h(Page) : undefined)))
  await list.questions[0]!.answer('abc')
  isShown.value = false
  await pause()
  await pause()
  expect(list.questions).toHaveLength(1)
  isShown.value = true
  await vi.advanceTimersByTimeAsync(0)
  expect(list.questions).toHaveLength(2)
  host.unmount()
})
