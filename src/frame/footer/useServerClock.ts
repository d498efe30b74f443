import { onScopeDispose, ref, watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { $settingsStore } from '../../core/settings/settings'
import { tradeApi } from '../../net/trade/tradeApi'
import { useAnswer } from '../../net/asking/useAnswer'

const TICK = 500
const CORRECTION = 600_000

/** Keeps `serverTime` of the session while the footer lives, and tells which of its last two blocks show. */
export function useServerClock() {
  const serverTimeShow = ref(false)
  const marketStatus = ref(false)
  /** When this page began, by the server's clock. The machine's own may be set meanwhile, or be set wrong. */
  const {
    answer: origin,
    isLoading,
    reload: correct,
  } = useAnswer(
    () => 'time',
    async () => {
      const time = Number(await tradeApi.getSystemServerTime({}))
      if (!time) throw new Error('No time')
      return time - performance.now()
    },
    { every: CORRECTION },
  )
  let lastShift = shift()

  function tick() {
    $bus.serverTime = (origin.value ?? performance.timeOrigin) + performance.now()
    // Some systems stop this count while they sleep.
    if (Math.abs(shift() - lastShift) > 1000) void correct()
    lastShift = shift()
    const settings = $settingsStore.get('settingsStatus') // of now: the settings window writes it
    serverTimeShow.value = settings.serverTimeShow ?? true
    marketStatus.value = settings.marketStatus ?? true
  }

  let timer: ReturnType<typeof setInterval> | undefined
  watch(
    isLoading,
    () => {
      tick()
      timer = setInterval(tick, TICK)
      window.addEventListener('focus', correct)
    },
    { once: true },
  )
  onScopeDispose(() => {
    clearInterval(timer)
    window.removeEventListener('focus', correct)
  })

  return { serverTimeShow, marketStatus }
}

/** Moves when somebody sets the machine's clock, and when it wakes up. */
const shift = () => Date.now() - performance.now()
