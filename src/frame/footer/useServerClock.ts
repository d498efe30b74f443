import { onScopeDispose, ref } from 'vue'
import { $bus } from '../../core/bus'
import { $settingsStore } from '../../core/settings'
import { tradeApi } from '../../net/tradeApi'

const TICK = 500
const CORRECTION = 600_000

/** Keeps `serverTime` of the session while the footer lives, and tells which of its last two blocks show. */
export function useServerClock() {
  const serverTimeShow = ref(false)
  const marketStatus = ref(false)
  /** When this page began, by the server's clock. The machine's own may be set meanwhile, or be set wrong. */
  let origin = performance.timeOrigin
  let lastShift = shift()
  let timers: ReturnType<typeof setInterval>[] | undefined = []

  async function correct() {
    const time = await tradeApi.getSystemServerTime({}).then(Number, () => NaN)
    if (time) origin = time - performance.now()
  }

  function tick() {
    $bus.serverTime = origin + performance.now()
    // Some systems stop this count while they sleep.
    if (Math.abs(shift() - lastShift) > 1000) void correct()
    lastShift = shift()
    const settings = $settingsStore.get('settingsStatus') // of now: the settings window writes it
    serverTimeShow.value = settings.serverTimeShow ?? true
    marketStatus.value = settings.marketStatus ?? true
  }

  void correct().then(() => {
    if (!timers) return
    tick()
    timers = [setInterval(tick, TICK), setInterval(correct, CORRECTION)]
    window.addEventListener('focus', correct)
  })
  onScopeDispose(() => {
    timers?.forEach(clearInterval)
    timers = undefined
    window.removeEventListener('focus', correct)
  })

  return { serverTimeShow, marketStatus }
}

/** Moves when somebody sets the machine's clock, and when it wakes up. */
const shift = () => Date.now() - performance.now()
