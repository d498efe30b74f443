import { computed, onMounted, type ShallowRef } from 'vue'
import { Scrollable } from '../../ui/scroll/scrollable'
import { useRowWindow } from '../../ui/table/useRowWindow'
import type { ChainGroup, OptionChainRow } from './chainRows'
import { BAR_WIDTH } from './useChainColumns'

/** Bars and strikes are equally high. */
export const LINE_HEIGHT = 24
const LINES_AT_ONCE = 5

type Element = Readonly<ShallowRef<HTMLElement | null>>
interface Elements {
  root: Element
  scroller: Element
  /** Of the vertical scroll bar. */
  track: Element
}

/** The strikes of a chain from top to bottom, and those of them that are in view. */
export function useChainLines({ root, scroller, track }: Elements, groups: () => readonly ChainGroup[]) {
  /** The bar of an expiry has no row. */
  const lines = computed(() =>
    groups().flatMap(({ key, expiry, rows }) => [
      ...(expiry ? [undefined] : []),
      ...rows.map((row) => ({ row, key: `${key} ${row.call || row.put || String(row.strikePrice)}` })),
    ]),
  )
  const { start, end, firstDrawn, lastDrawn, scrolled, scrollToRow } = useRowWindow(scroller, {
    count: () => lines.value.length,
    rowHeight: LINE_HEIGHT,
    barHeight: BAR_WIDTH,
  })
  /** While the user scrolls, several lines come at a time. */
  const first = computed(() => Math.floor(firstDrawn.value / LINES_AT_ONCE) * LINES_AT_ONCE)
  const last = computed(() => Math.ceil(lastDrawn.value / LINES_AT_ONCE) * LINES_AT_ONCE)

  onMounted(
    () =>
      new Scrollable({
        scrollElements: [scroller.value!],
        barParentElement: track.value!,
        barFadeElement: root.value!,
        direction: 'vertical',
        mouseWheel: true,
        directionKey: true,
        onScroll: ({ scrollLeft }) => scrolled(scrollLeft),
      }),
  )

  return {
    lines,
    drawn: computed(() =>
      lines.value
        .slice(first.value, last.value)
        .flatMap((line, offset) => (line ? [{ ...line, top: (first.value + offset) * LINE_HEIGHT }] : [])),
    ),
    rowsInView: computed(() =>
      lines.value.slice(start.value, end.value).flatMap((line) => (line ? [line.row] : [])),
    ),
    scrollToLine: scrollToRow,

    /** Brings the first such strike into the middle of the view, or the end where there is none. */
    showInMiddle(isWanted: (row: OptionChainRow) => boolean) {
      const place = lines.value.findIndex((line) => line && isWanted(line.row))
      const { clientHeight } = scroller.value!
      scroller.value!.scrollTop = (place < 0 ? lines.value.length : place) * LINE_HEIGHT - clientHeight / 2
    },

    /** The bar that is clicked stays where it is, also when it stands above strikes that go. */
    keepInView({ currentTarget }: MouseEvent) {
      const { offsetTop } = currentTarget as HTMLElement
      scroller.value!.scrollTop = Math.min(scroller.value!.scrollTop, offsetTop)
    },
  }
}

export type ChainLines = ReturnType<typeof useChainLines>
