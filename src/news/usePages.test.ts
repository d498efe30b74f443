import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import type { NewsRecord } from '../net/newsApi'
import { PAGE_SIZE, usePages } from './usePages'

const settle = () => new Promise((resolve) => setTimeout(resolve))

it('asks for a page at a time, again after a failure, and at once after a page that leaves nothing to scroll', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  const answers = [PAGE_SIZE, 'fails', 3, 0]
  const load = vi.fn(async (held: NewsRecord[]) => {
    const answer = answers.shift()
    if (typeof answer !== 'number') throw { msg: '' }
    return Array.from({ length: answer }, (_, i) => ({ newsid: String(held.length + i) }))
  })
  const { list, state, next } = effectScope().run(() => usePages(load))!
  void next() // the first page is on its way
  await settle()
  expect([list.value.length, state.value]).toEqual([PAGE_SIZE, 'waiting'])
  void next()
  await settle()
  expect([list.value.length, state.value]).toEqual([PAGE_SIZE, 'failed'])
  void next()
  await settle()
  expect([list.value.at(-1)!.newsid, state.value]).toEqual([String(PAGE_SIZE + 2), 'complete'])
  void next()
  expect(load).toHaveBeenCalledTimes(4)
})

it('ends with a page that has nothing new, however often it comes', async () => {
  const load = vi.fn(async () => [{ newsid: '1', release_time: load.mock.calls.length }, { newsid: '2' }])
  const { list, state } = effectScope().run(() => usePages(load))!
  await settle()
  expect([list.value.length, state.value]).toEqual([2, 'complete'])
  expect(load).toHaveBeenCalledTimes(2)
})
