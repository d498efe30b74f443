/*
 * Follows the list of recent stocks through adding, a restart, a change of user and the end of its
 * storage time.
 */
import { expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { addRecentStocks, loadRecentStocks } from './recentStocks'

it('remembers the last 200 stocks of each user for a week', () => {
  vi.useFakeTimers()
  $bus.uuid = 'one'
  addRecentStocks('hk00700', 'hk00005')
  // The repeated stock moves to the front instead of appearing twice, and the malformed id is
  // dropped.
  addRecentStocks('hk00700', 'hkundefined')
  expect($bus.recentStockList).toEqual(['hk00700', 'hk00005'])
  // 199 new ids and 2 old ones make 201, so the oldest, hk00005, falls out.
  addRecentStocks(...Array.from({ length: 199 }, (_, i) => `us${i}`))
  expect($bus.recentStockList).toHaveLength(200)
  expect($bus.recentStockList.at(-1)).toBe('hk00700')

  const afterRestart = (uuid: string) => {
    Object.assign($bus, { uuid, recentStockList: [] })
    loadRecentStocks()
    return $bus.recentStockList.length
  }
  expect([afterRestart('other'), afterRestart('one')]).toEqual([0, 200])
  vi.advanceTimersByTime(7 * 86_400_000 + 1)
  expect(afterRestart('one')).toBe(0)
})
