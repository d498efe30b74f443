import { computed, onBeforeUnmount, onMounted, ref, watch, type Ref } from 'vue'

export const ROW_HEIGHT = 30
/** Rows drawn beyond each end of the view, for scrolling that the browser does ahead of the page. */
const SPARE_ROWS = 6
/** Until the table can be measured. */
const FIRST_HEIGHT = 40 * ROW_HEIGHT
/** Pixels from the end at which more rows may be wanted. */
const NEAR = 100

/** The rows of a list that a view of some height shows, from `start` to before `end`, also those shown in part. */
export function rowsInView(count: number, scrollTop: number, height: number) {
  const top = Math.max(0, Math.min(scrollTop, count * ROW_HEIGHT - height))
  return {
    start: Math.floor(top / ROW_HEIGHT),
    end: Math.min(count, Math.ceil((top + height) / ROW_HEIGHT)),
  }
}

interface Options {
  count: () => number
  /** The user is near the last row, or sees it because the rows do not fill the view. */
  onEnd: () => void
}

/** Follows which rows of a scrolling table are in view, and which to draw. The header is as high as a row. */
export function useRowWindow(scroller: Readonly<Ref<HTMLElement | null>>, { count, onEnd }: Options) {
  const scrollTop = ref(0)
  const height = ref(FIRST_HEIGHT)

  const resized = new ResizeObserver(() => {
    const { clientHeight } = scroller.value!
    if (clientHeight) height.value = clientHeight - ROW_HEIGHT // else it is hidden
  })
  onMounted(() => resized.observe(scroller.value!))
  onBeforeUnmount(() => resized.disconnect())

  function checkEnd() {
    if (count() && count() * ROW_HEIGHT - scrollTop.value - height.value < NEAR) onEnd()
  }
  watch([count, height], checkEnd)

  const inView = () => rowsInView(count(), scrollTop.value, height.value)
  const start = computed(() => inView().start)
  const end = computed(() => inView().end)

  return {
    start,
    end,
    firstDrawn: computed(() => Math.max(0, start.value - SPARE_ROWS)),
    lastDrawn: computed(() => Math.min(count(), end.value + SPARE_ROWS)),

    scrolled(top: number) {
      scrollTop.value = top
      checkEnd()
    },

    /** Scrolls as little as shows the whole row. */
    scrollToRow(index: number) {
      const top = index * ROW_HEIGHT
      const element = scroller.value!
      element.scrollTop = Math.max(top + ROW_HEIGHT - height.value, Math.min(element.scrollTop, top))
    },
  }
}
