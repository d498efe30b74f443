/*
 * Checks which quotes count as late, and what remains when an answer lacks a list. `open` runs
 * `useRankings` in an effect scope with a faked `rankList`, asking for the industries first and
 * then the US stocks.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import type { ListMarket } from '../../lists'
import { quoteApi } from '../../net/calls/quoteApi'
import { useRankings } from './useRankings'

/**
 * The level is 0 unless `levels` replaces it, and `showLevel` is absent unless given.
 */
const entry = (rankCode: string, levels = {}) => ({
  level: 0,
  ...levels,
  data: { rankCode, list: [], total: 0 },
})

function open(market: ListMarket, ...list: ReturnType<typeof entry>[]) {
  const rankList = vi.spyOn(quoteApi, 'rankList').mockResolvedValue({ list })
  const query = { count: 5, sorttype: 1, sortdirection: 1 } as const
  const scope = effectScope()
  const rankings = scope.run(() =>
    useRankings(market, [
      { ...query, code: 'INDUSTRY_ALL' },
      { ...query, code: 'US_ALL' },
    ]),
  )!
  return { ...rankings, rankList, scope }
}

// For the US `showLevel` decides, for other markets `level` does. So 'sg' with level 0 is late
// whatever its `showLevel`, and with level 4 it is not.
it.each<[ListMarket, object, boolean]>([
  ['us', { showLevel: 1001 }, false],
  ['us', { showLevel: 0 }, true],
  ['sg', { showLevel: 1001 }, true],
  ['sg', { level: 4, showLevel: 0 }, false],
])('tells whether quotes of %s with %o are late', async (market, levels, isDelayed) => {
  // Answered in the opposite order to the request, to show that lists are matched by code and not
  // by place.
  const { answer, scope } = open(market, entry('US_ALL', levels), entry('INDUSTRY_ALL', levels))
  await flushPromises()
  expect(answer.value).toMatchObject([
    { rankCode: 'INDUSTRY_ALL', isDelayed },
    { rankCode: 'US_ALL', isDelayed },
  ])
  scope.stop()
})

it('keeps what it has when a list is missing from the next answer', async () => {
  const { answer, reload, rankList, scope } = open('us', entry('INDUSTRY_ALL'), entry('US_ALL'))
  await flushPromises()
  const before = answer.value
  rankList.mockResolvedValue({ list: [entry('US_ALL')] })
  await reload()
  expect(before).toHaveLength(2)
  // The missing list makes the whole request fail, so the very same array stays, not a half
  // renewed one.
  expect(answer.value).toBe(before)
  scope.stop()
})
