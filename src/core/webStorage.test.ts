/*
 * Tests how typed entries are written, read back, expired and cleared, with the clock fixed so
 * that expiry times are exact.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { webStorage } from './webStorage'

beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }))
afterEach(() => {
  vi.useRealTimers()
  localStorage.clear()
})

it.each([5, true, 'a@b 中', { list: [1, 'x'] }])('gives back %j as it was', (value) => {
  webStorage.put('key', value)
  expect(webStorage.get('key')).toEqual(value)
})

it('lets an entry expire', () => {
  webStorage.put('key', 5, 2)
  // 1700000000000 plus two days of 86400000 each.
  expect(localStorage.getItem('key')).toBe('number@5@1700172800000')
  // The extra millisecond counts: an entry is still valid at the very moment of its expiry.
  vi.advanceTimersByTime(2 * 86_400_000 + 1)
  expect(webStorage.get('key')).toBeUndefined()
  expect(localStorage.getItem('key')).toBeNull()
})

it('reads a damaged entry as nothing, and clears no entries but its own', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  // Decodes to a lone brace, which JSON.parse rejects; the form still matches, so `clear` deletes
  // it.
  localStorage.setItem('damaged', 'object@%7B')
  localStorage.setItem('settings.langType', '{"value":"1","time":null}')
  expect(webStorage.get('damaged')).toBeUndefined()
  expect(log).toHaveBeenCalledOnce()
  webStorage.clear()
  expect(Object.keys(localStorage)).toEqual(['settings.langType'])
})
