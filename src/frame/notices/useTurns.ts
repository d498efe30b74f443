import { useIntervalFn } from '@vueuse/core'
import { computed, ref, type Ref } from 'vue'

const SHOWN_FOR = 5000

/** Each of a list in its turn. While the user points at one it stays. */
export function useTurns<T>(list: Ref<T[]>) {
  const turn = ref(0)
  const isHeld = ref(false)
  const current = computed<T | undefined>(() => list.value[turn.value % list.value.length])

  useIntervalFn(() => {
    if (!isHeld.value) turn.value++
  }, SHOWN_FOR)

  return { current, isHeld }
}
