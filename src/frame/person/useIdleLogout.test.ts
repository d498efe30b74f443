/*
 * Checks that a click restarts the idle timer, that logging out happens at exactly 1,800,000 ms,
 * and that a stopped scope logs nobody out.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { $bus } from '../../core/session/bus'
import { onClickAnywhere, tellClicks } from '../../core/windows/clicks'
import { useIdleLogout } from './useIdleLogout'

const { logOut } = vi.hoisted(() => ({ logOut: vi.fn() }))
vi.mock('../../net/user/logOut', () => ({ logOut }))

it('counts half an hour from the last click, in whichever window', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  $bus.token = 'token'
  tellClicks()
  const scope = effectScope()
  scope.run(useIdleLogout)
  // Resolves only when the click has been heard, so time moves on after the timer was restarted.
  const click = () =>
    new Promise<void>((heard) => {
      const end = onClickAnywhere(() => heard(end()))
      document.body.click()
    })

  vi.advanceTimersByTime(1_799_000)
  await click()
  vi.advanceTimersByTime(1_799_000)
  expect(logOut).not.toHaveBeenCalled()
  // 1,799,000 ms have passed since the click; these 1,000 complete the half hour.
  vi.advanceTimersByTime(1_000)
  expect(logOut).toHaveBeenCalledOnce()

  await click()
  scope.stop()
  vi.advanceTimersByTime(1_800_000)
  expect(logOut).toHaveBeenCalledOnce()
})
