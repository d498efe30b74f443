import { useDocumentVisibility } from '@vueuse/core'
import { computed, getCurrentInstance, onActivated, onDeactivated, onScopeDispose, ref, watch } from 'vue'

/**
 * Returns how to plan the next call of `begin`, in so many milliseconds; without a number there is none. While nobody
 * can see the screen it waits, and then comes as soon as somebody does.
 */
export function useNextRound(begin: () => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined
  /** Its time came while nobody could see the screen. */
  let isDue = false
  let isOver = false
  const isSeen = useIsSeen()

  function plan(delay?: number) {
    clearTimeout(timer)
    isDue = false
    if (delay !== undefined && !isOver)
      timer = setTimeout(() => (isSeen.value ? begin() : (isDue = true)), delay)
  }
  watch(isSeen, () => {
    if (!isDue) return
    isDue = false
    begin()
  })
  onScopeDispose(() => {
    plan()
    isOver = true
  })
  return plan
}

/** The page is not hidden, nor is the screen kept for later. */
function useIsSeen() {
  const visibility = useDocumentVisibility()
  const isKept = ref(false)
  if (getCurrentInstance()) {
    onDeactivated(() => (isKept.value = true))
    onActivated(() => (isKept.value = false))
  }
  return computed(() => visibility.value === 'visible' && !isKept.value)
}
