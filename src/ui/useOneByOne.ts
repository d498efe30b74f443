import { nextTick, onScopeDispose, ref, watch } from 'vue'

/** So many milliseconds of a frame may go into new parts of a screen. */
const SHARE = 50

/** How many of a list may show: a few more in each frame, so that heavy ones do not hold up the window together. */
export function useOneByOne(count: () => number) {
  const shown = ref(0)
  let frame = 0

  async function showMore() {
    const begin = performance.now()
    do {
      shown.value++
      await nextTick()
    } while (shown.value < count() && performance.now() - begin < SHARE)
    next()
  }
  function next() {
    cancelAnimationFrame(frame)
    if (shown.value < count()) frame = requestAnimationFrame(showMore)
  }
  watch(count, next, { immediate: true })
  onScopeDispose(() => cancelAnimationFrame(frame))
  return shown
}
