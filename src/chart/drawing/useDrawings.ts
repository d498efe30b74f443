import { computed, onBeforeUnmount, ref, shallowRef, watch } from 'vue'
import type { KLineType } from '../../net/klineTypes'
import type { Tool } from './toolList'

export interface TragToolsProps {
  /** Shows no drawings. */
  hideDragTools?: boolean
  /** The chart to draw on. */
  chartId?: string
  type: KLineType
  /** Market and symbol. */
  stock: string
}

/** The tool in use and the drawings of the stock and period that a chart shows. */
export function useDrawings(props: Readonly<TragToolsProps>, onDragging: (isDragging: boolean) => void) {
  const tool = shallowRef<Tool>()
  const isContinueDrag = ref(false)

  function choose(next?: Tool) {
    if (!next) isContinueDrag.value = false
    tool.value = next
  }

  const isDragging = computed(() => !!tool.value)
  watch(isDragging, onDragging)
  watch(
    () => [props.stock, props.type],
    () => isContinueDrag.value || choose(),
  )
  onBeforeUnmount(() => isDragging.value && onDragging(false))

  return { tool, choose, isContinueDrag }
}
