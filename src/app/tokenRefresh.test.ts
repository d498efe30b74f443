import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { $settingsStore } from '../core/settings/settings'
import { tradeApi } from '../net/trade/tradeApi'
import { keepTokenFresh } from './tokenRefresh'

const HOUR = 3_600_000

const refresh = vi.spyOn(tradeApi, 'refreshToken')

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_000 })
  refresh.mockReset().mockResolvedValue({ token: 'new' })
  $bus.token = 'old'
  $settingsStore.putSecret('secret-auth', 'old')
})
afterEach(() => void vi.useRealTimers())

it.each([
  { age: undefined, token: 'new' },
  { age: 5 * HOUR, token: 'old' },
  { age: 25 * HOUR, token: 'new' },
])('holds $token ten seconds after the start, the last refresh being $age ms old', async ({ age, token }) => {
  if (age) $settingsStore.put('refresh-token-time', Date.now() - age)
  else $settingsStore.remove('refresh-token-time')
  keepTokenFresh()
  await vi.advanceTimersByTimeAsync(10_000)
  expect($bus.token).toBe(token)
})

it.each(['', 'of another user'])(
  'does not bring back a session after which another window holds "%s"',
  async (now) => {
    $settingsStore.remove('refresh-token-time')
    refresh.mockImplementation(async () => {
      $settingsStore.putSecret('secret-auth', now)
      return { token: 'new' }
    })
    keepTokenFresh()
    await vi.advanceTimersByTimeAsync(10_000)
    expect(refresh).toHaveBeenCalledOnce()
    expect($settingsStore.getSecret('secret-auth')).toBe(now)
  },
)
