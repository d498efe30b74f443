/*
 * Drives usePages with an ask whose promises the test settles by hand, so that answers can come
 * late, fail or arrive after the subject has changed. The asked array keeps the requests in order,
 * and reply answers one by its position and waits for what follows from it. Each test has its own
 * effect scope, stopped afterwards so that no watcher outlives it.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import type { AnalysisPage, PageRef } from '../../net/records/analysisRecords'
import { usePages } from './usePages'

type Page = AnalysisPage<{ day: number }>
let scope = effectScope()
beforeEach(() => (scope = effectScope()))
afterEach(() => scope.stop())

/** Requests stay open until the test answers them. */
function open(subject = ref('A')) {
  const asked: { about: string; page: PageRef; answer: (page: Page) => void; fail: () => void }[] = []
  const ask = (about: string, page: PageRef) =>
    new Promise<Page>((answer, fail) => asked.push({ about, page, answer, fail: () => fail({ msg: 'no' }) }))
  const pages = scope.run(() => usePages(() => subject.value, ask))!
  // The position of the request doubles as the price base, so a row shows which answer it came
  // from.
  const reply = async (which: number, days: number[], nextPageRef?: number) => {
    asked[which]!.answer({
      list: days.map((day) => ({ day })),
      hasMore: !!nextPageRef,
      nextPageRef,
      priceBase: which,
    })
    await flushPromises()
  }
  return { subject, asked, reply, pages, days: () => pages.rows.value.map(({ day }) => day) }
}

it('adds each older page once, with its own price base, until there are no more', async () => {
  const { asked, reply, pages, days } = open()
  await reply(0, [9, 8], 7)
  void pages.loadOlder()
  // This call comes while the first is still open and must not ask for page 7 again.
  void pages.loadOlder()
  expect(asked.map(({ page }) => page)).toEqual([null, 7])
  await reply(1, [7, 6])
  expect(days()).toEqual([9, 8, 7, 6])
  expect(pages.rows.value.map(({ priceBase }) => priceBase)).toEqual([0, 0, 1, 1])
  void pages.loadOlder()
  expect(asked).toHaveLength(2)
})

it('soon asks for a page again that has failed', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { asked, reply, pages, days } = open()
  await reply(0, [9], 8)
  void pages.loadOlder()
  asked[1]!.fail()
  // The retry hangs on a timer, and its request is the third, at position 2.
  await vi.advanceTimersByTimeAsync(1000)
  await reply(2, [8])
  expect(days()).toEqual([9, 8])
  vi.useRealTimers()
})

it('begins anew with another subject, whatever is still under way', async () => {
  const { subject, asked, reply, pages, days } = open()
  await reply(0, [9], 8)
  void pages.loadOlder()
  subject.value = 'B'
  // The old rows must be gone at once, before anything is awaited.
  expect(days()).toEqual([])
  // Position 1 is A's older page, answered too late; its day 8 must not turn up among B's rows.
  await reply(1, [8])
  await reply(2, [5], 4)
  void pages.loadOlder()
  expect(asked.at(-1)).toMatchObject({ about: 'B', page: 4 })
  expect(days()).toEqual([5])
})
