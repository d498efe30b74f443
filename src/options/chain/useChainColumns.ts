import { computed, onMounted, ref, shallowRef, type ShallowRef } from 'vue'
import { Scrollable } from '../../ui/scroll/scrollable'
import { useColumnWindow } from '../../ui/table/useColumnWindow'
import { useOptionColumns } from './useOptionColumns'

/** The last column can be moved clear of the bar. */
export const BAR_WIDTH = 10

const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0)

/**
 * The columns of a chain, and those of them that are in view. Both sides, the elements `before` and `after` the
 * strikes, are always as far from these. The first element of each is the track of its scroll bar.
 */
export function useChainColumns(root: Readonly<ShallowRef<HTMLElement | null>>) {
  const columns = useOptionColumns()
  const widths = computed(() => columns.value.map(({ width }) => width))
  /** Stands after the strikes, where a chain always has a side. */
  const main = shallowRef<HTMLElement | null>(null)
  const { firstColumn, lastColumn, scrolledSideways } = useColumnWindow(main, {
    leftWidths: () => [],
    rightWidths: () => widths.value,
  })
  const isMoved = ref(false)

  onMounted(() => {
    const barFadeElement = root.value!
    const panesAt = (place: string) => [...barFadeElement.querySelectorAll<HTMLElement>(`.${place}`)]
    const [[beforeTrack, ...before], [afterTrack, ...after]] = [panesAt('before'), panesAt('after')]
    main.value = after.at(-1)!

    const calls =
      beforeTrack &&
      new Scrollable({
        scrollElements: before,
        barParentElement: beforeTrack,
        barFadeElement,
        isFromRight: true,
        onScroll: ({ scrollLeft }) => puts.scrollTo(scrollLeft),
      })
    const puts = new Scrollable({
      scrollElements: after,
      barParentElement: afterTrack!,
      barFadeElement,
      directionKey: true,
      onScroll({ scrollLeft }) {
        calls?.scrollTo(scrollLeft, true)
        scrolledSideways(scrollLeft)
        isMoved.value = scrollLeft > 0
      },
    })
  })

  return {
    columns,
    drawnColumns: computed(() => columns.value.slice(firstColumn.value, lastColumn.value)),
    /** The first column may be there in part. */
    isMoved,
    /** For the styles: how wide all columns are, and those left out before the drawn ones. */
    columnSizes: computed(() => ({
      '--columns-width': `${sum(widths.value) + BAR_WIDTH}px`,
      '--left-out': `${sum(widths.value.slice(0, firstColumn.value))}px`,
    })),
  }
}
