/*
 * Joins the chosen tool, the one shape being drawn and the list of finished ones to the chart's
 * life. Each published render of this chart yields a new plane, on which finished shapes are
 * placed again and the unfinished one is carried along. A finished shape passes to the list, and
 * the tool is then dropped or begun again.
 */
import { computed, onBeforeUnmount, ref, shallowRef, watch } from 'vue'
import { chartOptionsPublisher, type ChartRenderOptions } from '../chartOptionsPublisher'
import { chartPlane } from './chartPlane'
import type { DragGraph } from './dragGraph'
import { GraphList, type DrawnChart } from './graphList'
import type { Tool } from './toolList'

/** The drawings on the stock and period that a chart shows, and the tool with which the user adds to them. */
export function useDrawings(
  props: Readonly<DrawnChart & { hideDragTools: boolean }>,
  onDragging: (isDragging: boolean) => void,
) {
  const tool = shallowRef<Tool>()
  const isContinueDrag = ref(false)
  const isHiddenDrag = ref(false)
  const isLockDrag = ref(false)
  const isHolding = ref(false)

  const graphList = new GraphList(props, (isHeld) => (isHolding.value = isHeld))
  let currentDragGraph: DragGraph | undefined

  function choose(next?: Tool) {
    if (next) setHidden(false)
    else isContinueDrag.value = false
    begin(next)
  }

  /** Drops the shape just begun, or else the tool. */
  function stepBack() {
    if (currentDragGraph?.points.length) begin(tool.value)
    else choose()
  }

  /** Drops an unfinished shape. */
  function begin(next?: Tool) {
    currentDragGraph?.remove()
    currentDragGraph = undefined
    tool.value = next
    // Without a plane the tool stays chosen, and update starts the drawing once there are bars.
    if (next && graphList.plane) draw(next)
  }
  const goOn = () => begin(isContinueDrag.value ? tool.value : undefined)

  function draw({ name, type }: Tool) {
    const graph = graphList.create(name, type)!
    graph.dragOverCallBack = () => {
      // Must be cleared before goOn, or begin would remove the shape just finished.
      currentDragGraph = undefined
      graphList.add(graph, name, type)
      goOn()
    }
    graph.draw()
    currentDragGraph = graph
  }

  function setHidden(isHidden: boolean) {
    isHiddenDrag.value = isHidden
    graphList.show(!isHidden)
  }

  function setLocked(isLocked: boolean) {
    isLockDrag.value = isLocked
    graphList.lock(isLocked)
  }

  function removeAllDrag() {
    setLocked(false)
    graphList.clear()
    goOn()
  }

  function update(options: ChartRenderOptions) {
    if (options.chartId !== props.chartId) return
    // The old shapes hang in the old container. After restart there is no plane, so nothing is
    // carried over from it.
    if (graphList.plane && graphList.plane.container !== options.container) restart()
    const before = graphList.plane
    const plane = chartPlane(options, props.type, props.stock)
    graphList.plane = plane
    graphList.direction = options.direction
    // The old plane turns the pixels into times and prices, the new one turns these back.
    if (before) currentDragGraph?.carry((points) => plane.toPixels(before.toBars(points)))
    render()
    if (tool.value && !currentDragGraph) draw(tool.value)
  }
  const render = () => graphList.render(!props.hideDragTools)

  /** The chart begins anew, without bars. */
  function restart() {
    graphList.plane = undefined
    graphList.render()
    goOn()
  }

  // The plane belongs to the former bars, so it goes at once, and nothing is shown until the next
  // render.
  watch([() => props.stock, () => props.type, () => props.chartId], restart)
  watch(() => props.hideDragTools, render)
  const isDragging = computed(() => !!tool.value || isHolding.value)
  watch(isDragging, onDragging)

  const unsubscribe = chartOptionsPublisher.addSub(update)
  onBeforeUnmount(() => {
    unsubscribe()
    // Told directly, as the watcher runs later and stops with the component.
    if (isDragging.value) onDragging(false)
    // Otherwise restart would keep the tool.
    isContinueDrag.value = false
    restart()
  })

  return {
    tool,
    choose,
    stepBack,
    isContinueDrag,
    isHiddenDrag,
    setHidden,
    isLockDrag,
    setLocked,
    removeAllDrag,
  }
}
