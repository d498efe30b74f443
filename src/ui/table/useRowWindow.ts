import { useResizeObserver } from '@vueuse/core'
import { computed, ref, watch, type Ref } from 'vue'

export const ROW_HEIGHT = 30
/** Rows drawn beyond each end of the view, for scrolling that the browser does ahead of the page. */
const SPARE_ROWS = 6
/** Until the list can be measured. */
const FIRST_HEIGHT = 1200
/** Pixels from the end at which more rows may be wanted. */
const NEAR = 100

/**
 * The rows of a list that a view of some height shows, from `start` to before `end`, also those shown in part. `room`:
 * below the last one.
 */
export function rowsInView(
  count: number,
  scrollTop: number,
  height: number,
  rowHeight = ROW_HEIGHT,
  room = 0,
) {
  const top = Math.max(0, Math.min(scrollTop, count * rowHeight + room - height))
  return {
    start: Math.floor(top / rowHeight),
    end: Math.min(count, Math.ceil((top + height) / rowHeight)),
  }
}

interface Options {
  count: () => number
  /** The user is near the last row, or sees it because the rows do not fill the view. */
  onEnd?: () => void
  rowHeight?: number
  /** What stays in place above the rows. */
  headerHeight?: number
  /** What may cover the lowest of them. */
  barHeight?: number
}

/** Follows which rows of a scrolling list are in view, and which to draw. */
export function useRowWindow(
  scroller: Readonly<Ref<HTMLElement | null>>,
  { count, onEnd, rowHeight = ROW_HEIGHT, headerHeight = 0, barHeight = 0 }: Options,
) {
  const scrollTop = ref(0)
  const height = ref(FIRST_HEIGHT)
  /** Stays drawn wherever the list scrolls, as the user drags it. */
  const heldRow = ref<number>()

  useResizeObserver(scroller, () => {
    const { clientHeight } = scroller.value!
    if (clientHeight) height.value = clientHeight - headerHeight // else it is hidden
  })

  function checkEnd() {
    if (count() && count() * rowHeight - scrollTop.value - height.value < NEAR) onEnd?.()
  }
  watch([count, height], checkEnd)

  const inView = () => rowsInView(count(), scrollTop.value, height.value, rowHeight, barHeight)
  const start = computed(() => inView().start)
  const end = computed(() => inView().end)

  return {
    start,
    end,
    firstDrawn: computed(() => Math.max(0, Math.min(start.value - SPARE_ROWS, heldRow.value ?? Infinity))),
    lastDrawn: computed(() => Math.min(count(), Math.max(end.value + SPARE_ROWS, (heldRow.value ?? 0) + 1))),
    heldRow,

    scrolled(top: number) {
      scrollTop.value = top
      checkEnd()
    },

    /** So many rows fit into the view. */
    pageSize: () => Math.max(1, Math.floor((height.value - barHeight) / rowHeight)),

    /** Scrolls as little as shows the whole row. */
    scrollToRow(index: number) {
      const top = index * rowHeight
      const element = scroller.value!
      element.scrollTop = Math.max(
        top + rowHeight + barHeight - height.value,
        Math.min(element.scrollTop, top),
      )
    },
  }
}
