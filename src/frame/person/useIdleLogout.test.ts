import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { $bus } from '../../core/bus'
import { useIdleLogout } from './useIdleLogout'

const { logOut } = vi.hoisted(() => ({ logOut: vi.fn() }))
vi.mock('../../net/logOut', () => ({ logOut }))

it('counts half an hour from the last click', () => {
  vi.useFakeTimers()
  $bus.token = 'token'
  const scope = effectScope()
  scope.run(useIdleLogout)

  vi.advanceTimersByTime(1_799_000)
  document.body.click()
  vi.advanceTimersByTime(1_799_000)
  expect(logOut).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1_000)
  expect(logOut).toHaveBeenCalledOnce()

  document.body.click()
  scope.stop()
  vi.advanceTimersByTime(1_800_000)
  expect(logOut).toHaveBeenCalledOnce()
})
