import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { loginToken, storeFinishedToken, storeNextLogin } from '../../core/session/loginToken'
import { logOut } from './logOut'
import { tradeApi } from '../trade/tradeApi'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  ['an account to which he was turning before', -1, ''],
  ['a login that he has begun elsewhere since', 1, 'next'],
])('leaves at once, though the broker is slow; then comes %s', async (_, meantAfter, token) => {
  vi.spyOn(location, 'replace').mockImplementation(() => {})
  vi.spyOn(tradeApi, 'logout').mockReturnValue(new Promise(() => {}))
  storeFinishedToken('first')
  const end = logOut()
  expect(loginToken()).toBe('')
  storeNextLogin('next', Date.now() + meantAfter)
  await vi.advanceTimersByTimeAsync(2000)
  await end
  expect(loginToken()).toBe(token)
})
