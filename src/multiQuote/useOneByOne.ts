import { onScopeDispose, ref, watch } from 'vue'

/** How many of a list may show: one more in each frame, so that heavy ones do not hold up the window together. */
export function useOneByOne(count: () => number) {
  const shown = ref(0)
  let frame = 0
  watch(
    [count, shown],
    () => {
      cancelAnimationFrame(frame)
      if (shown.value < count()) frame = requestAnimationFrame(() => shown.value++)
    },
    { immediate: true },
  )
  onScopeDispose(() => cancelAnimationFrame(frame))
  return shown
}
