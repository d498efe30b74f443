import { formatPercent } from '../../core/texts/formatters'
import { onKeys } from '../../core/input'
import type { ValueScale } from '../scales/valueScale'
import type { ChartBase } from './chartBase'
import './crosshair.css'
import { setText, textWidth } from './svg'

export type PointerPosition = readonly [x: number, y: number]

/** A part of the chart with values of its own. */
export interface CrossPane {
  start: number
  end: number
  scale: ValueScale
  format(value: number): string
}

export interface CrossOptions<Bar> {
  data: readonly Bar[]
  panes: readonly CrossPane[]
  top: number
  label(bar: Bar): string
  /** Value of the first pane on which a dot marks the bar. */
  point?(bar: Bar): number
  /** What the change on the right is counted from. Without it there is none. */
  base?: number
  /** Beside the bars and panes the lines stay at the nearest. */
  staysInside?: boolean
}

export interface CrossHandlers<Bar> {
  onMove(bar: Bar, pointer: PointerPosition, index: number): void
  onHide(): void
  onDblClick(): void
  /** The chart is pulled to the right by so many pixels more, to the left where that is less than 0. */
  onDrag(pixels: number): void
}

/** As in the style sheet. */
const FONT_SIZE = 11
const labelWidth = (text: string) => Math.ceil(textWidth(text, FONT_SIZE)) + 8
const LABEL_HEIGHT = 16
/** A press that moves further than this is no click. */
const CLICK_REACH = 3

/**
 * Lines and labels at the pointer. A click turns them on and off, one beside the chart off; the arrow keys take them
 * from bar to bar. They are plain boxes above the surface, so that a move of the pointer draws no bars and no other
 * texts.
 */
export class Crosshair<Bar> {
  private readonly overlay = document.createElement('div')
  /** What goes up and down with the pointer, and what goes to the side. */
  private readonly row = this.addPart('row')
  private readonly column = this.addPart('column')
  private readonly dot = this.addPart('dot')
  private readonly across = this.addPart('across', this.row)
  private readonly down = this.addPart('down', this.column)
  private readonly labels = {
    time: this.addPart('label', this.column),
    value: this.addPart('label', this.row),
    change: this.addPart('label', this.row),
  }
  private readonly listening = new AbortController()
  private options?: CrossOptions<Bar>
  private isOn = false
  /** Beside the chart the lines hide, and the arrow keys bring them back from where they were. */
  isShown = false
  /** The exact middle of the bar: from a whole pixel, a narrow one would not be found again. */
  private pointer?: PointerPosition
  /** Where the button went down, or where the last pull with it ended. */
  private press?: { x: number; hasMoved: boolean; isHeld: boolean }

  constructor(
    private readonly chart: ChartBase,
    private readonly handlers: CrossHandlers<Bar>,
  ) {
    this.overlay.className = 'chart-cross'
    chart.host.append(this.overlay)
    this.listen()
  }

  /** Takes the bars of a new drawing. Lines that show stay at the pointer and tell what is there now. */
  update(options: CrossOptions<Bar>) {
    this.options = options
    if (this.isShown) this.show(this.pointer!)
  }

  /** The press that ends was a pull. */
  get hasPulled() {
    return !!this.press?.hasMoved
  }

  destroy() {
    this.listening.abort()
    this.overlay.remove()
  }

  private addPart(name: string, parent = this.overlay) {
    const part = document.createElement('div')
    part.className = name
    parent.append(part)
    return part
  }

  private turnOff() {
    this.isOn = false
    this.hide()
    this.pointer = undefined
  }

  private listen() {
    const { host, svg } = this.chart
    const { signal } = this.listening
    const on = <E extends keyof SVGSVGElementEventMap>(
      type: E,
      listener: (event: SVGSVGElementEventMap[E]) => void,
    ) => svg.addEventListener(type, listener, { signal })

    on('pointerdown', ({ clientX, button }) => {
      this.press = { x: clientX, hasMoved: false, isHeld: button === 0 }
    })
    on('pointermove', (event) => {
      if (this.press?.isHeld) this.drag(event.clientX)
      if (this.isOn) this.show(this.positionOf(event))
    })
    on('pointerleave', () => this.hide())
    on('click', (event) => {
      if (this.hasPulled) return
      if (this.isOn) return this.turnOff()
      this.isOn = true
      this.show(this.positionOf(event))
    })
    const leave = ({ target }: MouseEvent) => host.contains(target as Node) || this.turnOff()
    document.addEventListener('click', leave, { signal })
    on('dblclick', () => this.handlers.onDblClick())
    signal.addEventListener(
      'abort',
      onKeys(
        (event) => this.step(event),
        () => host,
      ),
    )
    // What is dragged in from elsewhere pulls no chart.
    const release = () => this.press && (this.press.isHeld = false)
    for (const type of ['pointerup', 'pointercancel']) window.addEventListener(type, release, { signal })
  }

  private positionOf({ clientX, clientY }: MouseEvent): PointerPosition {
    const { left, top } = this.chart.svg.getBoundingClientRect()
    return [clientX - left, clientY - top]
  }

  private drag(x: number) {
    const press = this.press!
    press.hasMoved ||= Math.abs(x - press.x) > CLICK_REACH
    if (!press.hasMoved || x === press.x) return
    this.handlers.onDrag(x - press.x)
    press.x = x
  }

  private step({ key }: KeyboardEvent) {
    const by = { ArrowLeft: -1, ArrowRight: 1 }[key]
    if (!by || !this.pointer || !this.options) return
    const bands = this.chart.bands()
    const index = bands.index(this.pointer[0]) + by
    if (this.options.data[index]) this.show([bands.centre(index), this.pointer[1]])
  }

  private hide() {
    if (!this.isShown) return
    this.isShown = false
    this.overlay.style.visibility = 'hidden'
    this.handlers.onHide()
  }

  private show([x, pointerY]: PointerPosition) {
    const { chart, options } = this
    if (!options) return this.hide()
    const { panes, data, staysInside } = options
    const [first, last] = [panes[0], panes.at(-1)]
    const y =
      staysInside && first && last ? Math.max(first.start, Math.min(last.end - 1, pointerY)) : pointerY
    const pane = panes.find(({ start, end }) => y >= start && y <= end)
    const bands = chart.bands()
    const index = bands.index(x)
    const bar = data[index]
    const isBeside = x < bands.left || x > bands.left + bands.width
    if (!pane || !bar || (isBeside && !staysInside)) return this.hide()

    this.isShown = true
    this.pointer = [bands.centre(index), y]
    const pixel = [Math.floor(this.pointer[0]), Math.floor(y)] as const
    this.draw(options, bar, pane, pixel)
    this.overlay.style.visibility = 'visible'
    this.handlers.onMove(bar, pixel, index)
  }

  private draw(options: CrossOptions<Bar>, bar: Bar, pane: CrossPane, [x, y]: PointerPosition) {
    const { chart, labels } = this
    const { left, width } = chart.plot
    const bottom = chart.height - LABEL_HEIGHT
    const rowY = Math.max(0, y - LABEL_HEIGHT / 2)
    move(this.row, 0, rowY)
    move(this.column, x, 0)
    place(this.across, { left, top: y - rowY, width })
    place(this.down, { top: options.top, height: bottom - options.top })
    const marked = options.point?.(bar) ?? NaN
    this.dot.hidden = Number.isNaN(marked)
    if (!this.dot.hidden) move(this.dot, x - 2, Math.round(options.panes[0]!.scale.y(marked)) - 2)

    const value = pane.scale.value(y)
    const time = options.label(bar)
    const timeWidth = labelWidth(time)
    const timeX = Math.max(0, Math.min(chart.width - timeWidth, x - timeWidth / 2))
    setText(labels.time, time)
    place(labels.time, { left: timeX - x, top: bottom, width: timeWidth })

    // Without columns for them the labels lie over the plot.
    const text = pane.format(value)
    labels.value.hidden = !text
    setText(labels.value, text)
    place(labels.value, { width: chart.scaleWidth || labelWidth(text) })
    labels.change.hidden = pane !== options.panes[0] || !options.base
    if (labels.change.hidden) return
    const change = formatPercent((value / options.base! - 1) * 100, { divisor: 1 })
    const changeWidth = chart.scaleRight || labelWidth(change)
    setText(labels.change, change)
    place(labels.change, { left: chart.width - changeWidth, width: changeWidth })
  }
}

/** Moves are left to the compositor. */
function move({ style }: HTMLElement, x: number, y: number) {
  style.transform = `translate(${x}px, ${y}px)`
}

/** Within what moves, most places and sizes stay the same, and so cost nothing. */
function place({ style }: HTMLElement, edges: Partial<Record<'left' | 'top' | 'width' | 'height', number>>) {
  for (const [name, pixels] of Object.entries(edges)) style.setProperty(name, `${Math.round(pixels)}px`)
}
