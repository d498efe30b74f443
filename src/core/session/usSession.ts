import { $bus } from './bus'
import { toNewYorkTime } from '../newYorkTime'
import { $settingsStore } from '../settings/settings'

/** Trading sessions of the US market, by the numbers that the quote service and the settings use. */
export enum UsSession {
  /** All sessions of the day together. */
  FULL = 0,
  INTRADAY = 1,
  PRE = 2,
  AFTER = 3,
}

/**
 * The session that a New York clock is in. By night it is the regular one for kind 1, which charts follow,
 * and the last extended one for any other.
 */
export function getUsSession(kind = 1, now: Date | number = Date.now()): UsSession {
  const clock = toNewYorkTime(now)
  const time = clock.getHours() + clock.getMinutes() / 60
  if (time < 4 || time >= 20) return kind === 1 ? UsSession.INTRADAY : UsSession.AFTER
  if (time < 9.5) return UsSession.PRE
  return time < 16 ? UsSession.INTRADAY : UsSession.AFTER
}

/** Sets the sessions of the one-day and five-day charts once the user's quote rights are known. */
export function initPreAfterSession() {
  $bus.isUsSessionChosen = false
  if (!$bus.isUsRealTime) {
    $bus.preAfterSession1 = $bus.preAfterSession5 = UsSession.INTRADAY
    return
  }
  // Of yesterday's choices only "all sessions" still means the same today.
  const wantsAll = $settingsStore.get('preAfterSession1') === UsSession.FULL
  $bus.isUsSessionChosen = wantsAll
  $bus.preAfterSession1 = wantsAll ? UsSession.FULL : getUsSession()
  $bus.preAfterSession5 = $settingsStore.get('preAfterSession5')
}

/** Whether a quote's market state is that of US extended hours, and which. */
export function getUsPrePostFlag(
  msInfo: { status?: number } | null | undefined,
  market: string,
): 'before' | 'after' | false {
  if (market !== 'us') return false
  return msInfo?.status === 31 ? 'before' : msInfo?.status === 32 && 'after'
}
