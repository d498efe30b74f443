import { useResizeObserver } from '@vueuse/core'
import { computed, ref, type Ref } from 'vue'

/** Pixels beyond each side of the view in which cells have their texts too. */
const SPARE_WIDTH = 200

/** The columns between two distances from the first one, from `first` to before `last`, also those shown in part. */
export function columnsBetween(widths: readonly number[], from: number, to: number) {
  let first = 0
  let last = 0
  let end = 0
  for (const width of widths) {
    if (end < to) last++
    end += width
    if (end <= from) first++
  }
  return { first, last }
}

interface Options {
  leftWidths: () => readonly number[]
  rightWidths: () => readonly number[]
}

/** Follows which of the columns that scroll sideways are in view. */
export function useColumnWindow(
  scroller: Readonly<Ref<HTMLElement | null>>,
  { leftWidths, rightWidths }: Options,
) {
  const scrollLeft = ref(0)
  /** Until the table can be measured, all columns count. */
  const width = ref(Infinity)

  useResizeObserver(scroller, () => (width.value = scroller.value!.clientWidth || Infinity))

  const inView = computed(() => {
    const beside = leftWidths().reduce((sum, one) => sum + one, 0)
    const end = scrollLeft.value + width.value - beside
    return columnsBetween(rightWidths(), scrollLeft.value - SPARE_WIDTH, end + SPARE_WIDTH)
  })
  return {
    firstColumn: computed(() => inView.value.first),
    lastColumn: computed(() => inView.value.last),
    scrolledSideways: (left: number) => void (scrollLeft.value = left),
  }
}
