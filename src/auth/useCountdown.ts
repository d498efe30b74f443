import { onScopeDispose, ref } from 'vue'

/** Whole seconds until a code may be asked for again; 0: now. */
export function useCountdown() {
  const secondsLeft = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function stop() {
    clearInterval(timer)
    secondsLeft.value = 0
  }

  function start(seconds = 60) {
    clearInterval(timer)
    secondsLeft.value = seconds
    timer = setInterval(() => {
      if (--secondsLeft.value <= 0) stop()
    }, 1000)
  }

  onScopeDispose(stop)
  return { secondsLeft, start, stop }
}
