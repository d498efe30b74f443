import { ref } from 'vue'
import type { Bus } from '../../core/bus'
import { failureText } from '../../net/httpClient'
import { changeQuoteRights } from '../../net/userInfo'
import { $message } from '../../ui/toast'

type Levels = Pick<
  Bus,
  | 'hkQuoteLevel'
  | 'hkQuoteLevelHighest'
  | 'usQuoteLevel'
  | 'usQuoteLevelHighest'
  | 'usoQuoteLevel'
  | 'usoQuoteLevelHighest'
  | 'usaThreeQuoteLevel'
  | 'usaThreeQuoteLevelHighest'
>

/** Another device has real-time quotes that this one could have. */
export function areQuotesTaken(levels: Levels): boolean {
  const isBelow = (level = NaN, highest = NaN) => level < highest
  return (
    (levels.hkQuoteLevelHighest === 3 && isBelow(levels.hkQuoteLevel, 3)) ||
    (levels.usQuoteLevelHighest === 2 && isBelow(levels.usQuoteLevel, 2)) ||
    levels.usoQuoteLevel < levels.usoQuoteLevelHighest ||
    levels.usaThreeQuoteLevel < levels.usaThreeQuoteLevelHighest
  )
}

/** Takes the real-time quotes to this device. */
export function useTakeBack() {
  const loading = ref(false)

  async function takeBack() {
    if (loading.value) return
    loading.value = true
    try {
      await changeQuoteRights('quote-level-to-real-time', { activateToken: true })
    } catch (error) {
      $message(failureText(error))
    } finally {
      loading.value = false
    }
  }

  return { loading, takeBack }
}
