import { ref } from 'vue'
import { $bus, type Bus } from '../../core/bus'
import { failureText } from '../../net/httpClient'
import { refreshAllKlineServices } from '../../net/klineService'
import { renewAllQuoteRefreshers } from '../../net/quoteRefresher'
import { initUserInfoByToken } from '../../net/userInfo'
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

/** One after the other: what was known before the quotes came back must not be read after it. */
let reading = Promise.resolve()
const readUser = (options?: { activateToken: boolean }) =>
  (reading = reading.then(() => initUserInfoByToken(options)))

/** Every quote and chart of the window goes on with what this device has now. */
export async function loseRealTimeQuotes() {
  await readUser()
  renewQuotes()
  $bus.$emit('quote-kicked')
}

/** Takes the real-time quotes to this device. */
export function useTakeBack() {
  const loading = ref(false)

  async function takeBack() {
    if (loading.value) return
    loading.value = true
    try {
      await readUser({ activateToken: true })
      $bus.showQuoteDialog = false
      renewQuotes()
      $bus.$emit('quote-level-to-real-time')
    } catch (error) {
      $message(failureText(error))
    } finally {
      loading.value = false
    }
  }

  return { loading, takeBack }
}

function renewQuotes() {
  renewAllQuoteRefreshers()
  refreshAllKlineServices()
}
