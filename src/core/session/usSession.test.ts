import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from './bus'
import { $settingsStore } from '../settings/settings'
import { getUsPrePostFlag, getUsSession, initPreAfterSession, UsSession } from './usSession'

const { FULL, INTRADAY, PRE, AFTER } = UsSession

it.each([
  ['2024-07-01T07:59:59Z', INTRADAY, AFTER], // 03:59 in New York
  ['2024-07-01T08:00:00Z', PRE, PRE],
  ['2024-07-01T13:30:00Z', INTRADAY, INTRADAY],
  ['2024-07-01T20:00:00Z', AFTER, AFTER],
  ['2024-07-02T00:00:00Z', INTRADAY, AFTER],
  ['2024-01-02T14:29:59Z', PRE, PRE], // 09:29 there in winter
  ['2024-01-02T14:30:00Z', INTRADAY, INTRADAY],
])('knows the US session at %s', (instant, forCharts, other) => {
  const now = new Date(instant)
  expect([getUsSession(1, now), getUsSession(2, now)]).toEqual([forCharts, other])
})

it('tells extended hours by the market state of a US quote', () => {
  expect(getUsPrePostFlag({ status: 31 }, 'us')).toBe('before')
  expect(getUsPrePostFlag({ status: 32 }, 'us')).toBe('after')
  expect(getUsPrePostFlag({ status: 32 }, 'hk')).toBe(false)
  expect(getUsPrePostFlag(undefined, 'us')).toBe(false)
})

beforeEach(() => void vi.useFakeTimers({ now: new Date('2024-07-01T09:00:00Z') }))
afterEach(() => {
  vi.useRealTimers()
  $settingsStore.clearAll()
})

it.each([
  ['no real-time quotes', 0, FULL, FULL, [INTRADAY, INTRADAY]],
  ['nothing chosen yet', 2, undefined, undefined, [PRE, INTRADAY]],
  ['all sessions chosen', 2, FULL, INTRADAY, [FULL, INTRADAY]],
  ['a session chosen that may be over', 2, AFTER, AFTER, [PRE, AFTER]],
])('sets the sessions of the charts: %s', (_, level, one, five, sessions) => {
  $bus.usQuoteLevel = level
  if (one !== undefined) $settingsStore.put('preAfterSession1', one)
  if (five !== undefined) $settingsStore.put('preAfterSession5', five)
  initPreAfterSession()
  expect([$bus.preAfterSession1, $bus.preAfterSession5]).toEqual(sessions)
})
