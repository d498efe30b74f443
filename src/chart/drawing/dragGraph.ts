import { at } from '../../core/at'
import { hasKeys } from '../../core/input'
import { QUICK } from '../../core/timing'
import { followPointer } from '../../ui/scroll/followPointer'
import { matchChildren, setAttributes, svgElement } from '../../plot'
import type { Point } from './chartPlane'
import './dragGraph.css'
import type { Shape } from './shapes'

/** Two presses nearer than this are one that shook. */
const SHAKE = 3

/**
 * A mark of the user's own on a chart's surface; knows pixels only. It is drawn by presses on the plot, or put
 * there by `reRender`. Then it can be moved, or reshaped by the handles that show while it has the focus.
 */
export class DragGraph {
  points: Point[] = []
  /** The user has drawn the last point. */
  dragOverCallBack?: () => void
  /** The user takes hold of the finished shape, or lets go. */
  dragHoldCallBack?: (isHeld: boolean) => void
  /** The user has moved the finished shape. */
  dragMoveCallBack?: (before: readonly Point[]) => void
  /** The user deletes the finished shape. */
  dragRemoveCallBack?: () => void

  private isLocking = false
  private isHeld = false
  /** Where the finished shape's points are without the user's pull at them. */
  private placed: readonly Point[] = []
  private pull?: { handle: number; byX: number; byY: number }
  private presses = 0
  private readonly g = svgElement('g', { class: 'focus-outline', tabindex: -1 })
  private readonly grip = svgElement('path', { class: 'grip' })
  private readonly outline = svgElement('path', { class: 'outline' })
  private readonly dots = svgElement('g', { class: 'dots' })
  private readonly handles = svgElement('g', { class: 'handles' })
  private readonly drawing = new AbortController()

  constructor(
    /** Holds the plot of a chart, and its drawings above it. */
    private readonly container: SVGGElement,
    private readonly shape: Shape,
  ) {
    this.g.append(this.grip, this.outline, this.dots, this.handles)
    this.g.addEventListener('pointerdown', (press) => void this.hold(press))
    // eslint-disable-next-line no-restricted-syntax -- It must come before the hot keys, and asks for the keys itself.
    this.g.addEventListener('keydown', (event) => this.answerKey(event))
    keepClicks(this.g)
    container.append(this.g)
  }

  /** Lets the user draw the shape: the next press on the plot begins it. */
  draw() {
    const { container } = this
    const { signal } = this.drawing
    this.g.classList.add('is-drawing')
    container.classList.add('has-drawing-tool')
    signal.addEventListener('abort', () => {
      this.g.classList.remove('is-drawing')
      container.classList.remove('has-drawing-tool')
    })
    /** Keeps the presses from what lies on the plot: other drawings, marks of trades, the cross-hair. */
    const take = (event: MouseEvent) => {
      if (!this.isOnPlot(event)) return
      event.stopPropagation()
      if (event.type === 'pointerdown') this.press(event)
    }
    for (const type of ['pointerdown', 'click', 'dblclick'] as const)
      this.surface.addEventListener(type, take, { capture: true, signal })
    const move = (event: MouseEvent) => this.isOnPlot(event) && this.follow(this.positionOf(event))
    this.surface.addEventListener('pointermove', move, { signal })
    window.addEventListener('pointerup', () => this.release(), { signal })
  }

  /** The chart has changed under the unfinished shape: what the user has pressed goes along with it. */
  carry(along: (points: readonly Point[]) => Point[]) {
    const pointer = this.points.at(-1)
    if (!pointer) return
    this.points = along(this.points)
    this.follow(pointer)
  }

  /** Puts the finished shape at its points. One that the user is moving is pulled from there. */
  reRender(points: readonly Point[]) {
    this.placed = points
    this.points = points.map((point, i) => this.pulled(point, i))
    this.render()
  }

  show(isShown: boolean) {
    this.g.style.display = isShown ? '' : 'none'
  }

  lock(isLocked: boolean) {
    this.isLocking = isLocked
    this.g.classList.toggle('is-locked', isLocked)
  }

  remove() {
    this.drawing.abort()
    this.setHeld(false)
    this.g.remove()
  }

  private get isDrawn() {
    return this.presses === this.shape.presses
  }

  private get surface() {
    return this.container.ownerSVGElement!
  }

  private isOnPlot({ clientX: x, clientY: y }: Pick<MouseEvent, 'clientX' | 'clientY'>) {
    const plot = this.container.querySelector('[class$=background-rect]')!.getBoundingClientRect()
    return x >= plot.left && x <= plot.right && y >= plot.top && y <= plot.bottom
  }

  private positionOf({ clientX, clientY }: MouseEvent): Point {
    const { left, top } = this.surface.getBoundingClientRect()
    return [clientX - left, clientY - top]
  }

  private press(event: MouseEvent) {
    if (event.button || this.isDrawn) return
    const position = this.positionOf(event)
    this.follow(position)
    const [before, last] = this.points.slice(-2)
    if (before && last && Math.hypot(last[0] - before[0], last[1] - before[1]) < SHAKE) return

    this.presses++
    if (!last) this.points = [position, position]
    else if (!this.isDrawn) this.points.push(position)
    this.render()
  }

  /** The last point is at the pointer until it is pressed there. */
  private follow(position: Point) {
    if (!this.points.length || this.isDrawn) return
    this.points.push(this.along(this.points.pop()!, position))
    this.render()
  }

  private release() {
    if (!this.isDrawn) return
    this.drawing.abort()
    // The click of this release is still to come. Many users end a shape with a double click.
    keepClicks(this.surface, { capture: true, signal: AbortSignal.timeout(QUICK) })
    this.dragOverCallBack?.()
  }

  /** Where a point gets that is pulled towards a position. */
  private along([x, y]: Point, [toX, toY]: Point): Point {
    const { axes } = this.shape
    return [axes.includes('x') ? toX : x, axes.includes('y') ? toY : y]
  }

  private pulled(point: Point, i: number): Point {
    if (!this.pull) return point
    const { handle, byX, byY } = this.pull
    const moved: Point = [point[0] + byX, point[1] + byY]
    return handle < 0 ? moved : i === handle ? this.along(point, moved) : point
  }

  private async hold(press: PointerEvent) {
    if (press.button || this.isLocking) return
    this.placed = this.points
    const handle = [...this.handles.children].indexOf(press.target as Element)
    this.setHeld(true)
    await followPointer(press, (byX, byY) => {
      if (!this.isOnPlot({ clientX: press.clientX + byX, clientY: press.clientY + byY })) return
      this.pull = { handle, byX, byY }
      this.reRender(this.placed)
    })
    this.setHeld(false)
    if (!this.pull) return
    this.pull = undefined
    this.dragMoveCallBack?.(this.placed)
  }

  /** While it has the focus, the key is not for the stock. */
  private answerKey(event: KeyboardEvent) {
    if (event.key !== 'Delete' || !hasKeys(this.g)) return
    event.preventDefault()
    if (!this.isLocking) this.dragRemoveCallBack?.()
  }

  private setHeld(isHeld: boolean) {
    if (isHeld === this.isHeld) return
    this.isHeld = isHeld
    this.dragHoldCallBack?.(isHeld)
  }

  private render() {
    const { tail, axes, outline } = this.shape
    const [, head] = this.points
    if (tail && head) this.points[0] = [head[0], head[1] + tail]
    const points = this.points.map(([x, y]): Point => [Math.round(x), Math.round(y)])
    const d = outline(points)
    setAttributes(this.grip, { d })
    setAttributes(this.outline, { d })
    placeCircles(this.dots, axes ? points : points.slice(0, 1))
    placeCircles(this.handles, axes ? points : [])
  }
}

/** Clicks on it are none on the chart. */
function keepClicks(element: Element, options?: AddEventListenerOptions) {
  for (const type of ['click', 'dblclick'])
    element.addEventListener(type, (event) => event.stopPropagation(), options)
}

function placeCircles(group: SVGGElement, points: readonly Point[]) {
  matchChildren(group, 'circle', points.length).forEach((circle, i) => {
    const [cx, cy] = at(points, i)
    setAttributes(circle, { cx, cy })
  })
}
