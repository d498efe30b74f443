import { useIntervalFn } from '@vueuse/core'
import { computed, ref, type Ref } from 'vue'

const SHOWN_FOR = 5000

/** Each of a list in its turn. While the user points at one it stays: `isHeld` tells that. */
export function useTurns<T>(list: Ref<T[]>, isHeld: () => boolean) {
  const turn = ref(0)

  useIntervalFn(() => {
    if (!isHeld()) turn.value++
  }, SHOWN_FOR)

  return computed<T | undefined>(() => list.value[turn.value % list.value.length])
}
