import { at } from '../../core/at'
import { isTimeSharing, KLineDirection, type KLineType } from '../../net/records/klineTypes'
import type { ChartPlane, Point } from './chartPlane'
import { DragGraph } from './dragGraph'
import { shapeOf } from './shapes'
import { readDrawings, storeDrawings, type StoredShape } from './storedDrawings'

/** What the drawings are on. */
export interface DrawnChart {
  chartId: string
  type: KLineType
  /** Market and symbol. */
  stock: string
}

/** A shape on the chart, and as it is stored. */
interface Drawing {
  graph: DragGraph
  stored: StoredShape
}

const isSame = (one: StoredShape, other: StoredShape) =>
  one === other || JSON.stringify(one) === JSON.stringify(other)

/** The finished shapes on a chart. */
export class GraphList {
  /** None until the chart shows bars of the present stock and period. */
  plane?: ChartPlane
  /** Adjustment of the prices that the chart shows. */
  direction?: KLineDirection
  private drawings: Drawing[] = []
  private isShown = true
  private isLocked = false

  constructor(
    private readonly chart: Readonly<DrawnChart>,
    private readonly onHold: (isHeld: boolean) => void,
  ) {}

  /** Brings them in line with the stored ones, which any window may have changed, and with the bars. */
  render(isShown = true) {
    const { plane } = this
    const before = this.drawings
    const here = plane && isShown ? this.read().filter((stored) => this.isHere(stored)) : []
    this.drawings = here.flatMap((stored) => {
      const index = before.findIndex((drawing) => isSame(drawing.stored, stored))
      const [drawing] = index < 0 ? [this.restore(stored)] : before.splice(index, 1)
      if (!drawing) return []
      drawing.stored = stored
      drawing.graph.reRender(plane!.toPixels(stored))
      return drawing
    })
    for (const { graph } of before) graph.remove()
  }

  /** A shape of which the chart has no other yet. */
  create(name: string, type: string): DragGraph | undefined {
    const shape = shapeOf(name, type)
    return shape && new DragGraph(this.plane!.container, shape)
  }

  /** Stores a shape that the user has drawn. */
  add(graph: DragGraph, name: string, type: string) {
    const options = { chartId: `.${this.chart.chartId}`, type, locked: this.isLocked }
    const stored = { name, options, direction: this.direction, ...this.plane!.toBars(graph.points) }
    this.drawings.push(this.connect(graph, stored))
    this.store([...this.read(), stored])
  }

  /** Removes those that the chart shows. */
  clear() {
    this.store(this.read().filter((stored) => !this.isHere(stored)))
    this.render()
  }

  show(isShown: boolean) {
    this.isShown = isShown
    for (const { graph } of this.drawings) graph.show(isShown)
  }

  lock(isLocked: boolean) {
    this.isLocked = isLocked
    for (const { graph } of this.drawings) graph.lock(isLocked)
  }

  private restore(stored: StoredShape): Drawing | undefined {
    // Earlier programs could store a shape that had lost its points.
    if (stored.pointList.length < 2) return undefined
    const graph = this.create(stored.name, stored.options.type)
    return graph && this.connect(graph, stored)
  }

  private connect(graph: DragGraph, stored: StoredShape): Drawing {
    const drawing = { graph, stored }
    graph.show(this.isShown)
    graph.lock(this.isLocked)
    graph.dragHoldCallBack = this.onHold
    graph.dragRemoveCallBack = () => this.remove(drawing)
    graph.dragMoveCallBack = (before) => this.storeMoved(drawing, before)
    return drawing
  }

  /** At other prices a drawing would lie beside its candles. Lines have no adjustment. */
  private isHere({ direction = KLineDirection.KD_FORWARD }: StoredShape) {
    return isTimeSharing(this.chart.type) || direction === this.direction
  }

  private find(drawing: Drawing) {
    const present = this.read()
    return { present, index: present.findIndex((other) => isSame(other, drawing.stored)) }
  }

  private remove(drawing: Drawing) {
    const { present, index } = this.find(drawing)
    if (index >= 0) this.store(present.toSpliced(index, 1))
    this.render()
  }

  private storeMoved(drawing: Drawing, before: readonly Point[]) {
    const { present, index } = this.find(drawing)
    if (index < 0) return // removed in another window meanwhile
    const { points } = drawing.graph
    const { pointList, barList } = this.plane!.toBars(points)
    const { stored } = drawing
    const kept = pointList.map((moved, i) => (points[i] === before[i] ? at(stored.pointList, i) : moved))
    drawing.stored = { ...stored, pointList: kept, barList }
    this.store(present.with(index, drawing.stored))
  }

  private read() {
    return readDrawings(this.chart.stock, this.chart.type)
  }

  private store(renderList: readonly StoredShape[]) {
    storeDrawings(this.chart.stock, this.chart.type, renderList)
  }
}
