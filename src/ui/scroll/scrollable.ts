import { onKeys } from '../../core/input'
import { followPointer } from './followPointer'
import './scrollable.css'

const axes = {
  horizontal: {
    bar: 'scrollable-x-bar',
    size: 'width',
    start: 'left',
    offset: 'scrollLeft',
    viewport: 'clientWidth',
    content: 'scrollWidth',
    wheel: 'deltaX',
    keys: ['ArrowLeft', 'ArrowRight'],
    step: 25,
  },
  vertical: {
    bar: 'scrollable-y-bar',
    size: 'height',
    start: 'top',
    offset: 'scrollTop',
    viewport: 'clientHeight',
    content: 'scrollHeight',
    wheel: 'deltaY',
    keys: ['ArrowUp', 'ArrowDown'],
    step: 40,
  },
} as const

type Direction = keyof typeof axes

/** Position and sizes along the axis, also of a vertical one. */
export interface ScrollReport {
  scrollLeft: number
  scrollWidth: number
  clientWidth: number
}

interface ScrollableOptions {
  /** Scroll natively, with their own bars hidden, and all together. The first is the one measured. */
  scrollElements: HTMLElement[]
  /** Holds the bar; its size is the bar's track. */
  barParentElement: HTMLElement
  /** The bar shows while the pointer is over this element. */
  barFadeElement: HTMLElement
  direction?: Direction
  /** The elements are written from right to left (`direction: rtl`): offsets and the bar begin on the right. */
  isFromRight?: boolean
  /** Takes the wheel over `barFadeElement`, which then moves at most one step at a time. */
  mouseWheel?: boolean
  /** Takes the arrow keys while the pointer is over `barFadeElement`. */
  directionKey?: boolean
  onScroll?: (report: ScrollReport) => void
}

const SHORTEST_BAR = 0.1

/** Length and start of a bar as shares of its track. */
export function placeBar({ scrollLeft, scrollWidth, clientWidth }: ScrollReport) {
  const range = Math.max(0, scrollWidth - clientWidth)
  const length = range ? Math.max(SHORTEST_BAR, clientWidth / scrollWidth) : 1
  return { length, start: range && ((1 - length) * scrollLeft) / range }
}

/** Who gets the arrow keys of each direction: the one that the pointer entered last. */
const keyTargets: { [direction in Direction]?: Scrollable } = {}

for (const direction of ['horizontal', 'vertical'] as const) {
  const { keys, step } = axes[direction]
  onKeys(
    ({ key }) => {
      const sign = key === keys[0] ? -1 : key === keys[1] ? 1 : 0
      if (sign) keyTargets[direction]?.moveBy(sign * step)
    },
    () => keyTargets[direction]?.track,
  )
}

/** Draws a scroll bar over elements that scroll natively, and keeps them at the same offset. */
export class Scrollable {
  private readonly direction: Direction
  /** Of a native offset, and of a move to the right. */
  private readonly sign: 1 | -1
  private readonly bar = document.createElement('div')
  private readonly resized = new ResizeObserver(() => this.settle())
  private elements: HTMLElement[] = []
  private offset = 0

  constructor(private readonly options: ScrollableOptions) {
    const { barParentElement, barFadeElement, mouseWheel } = options
    this.direction = options.direction ?? 'horizontal'
    this.sign = options.isFromRight ? -1 : 1
    this.bar.className = axes[this.direction].bar
    barParentElement.append(this.bar)
    this.scrollElements = options.scrollElements

    this.bar.addEventListener('pointerdown', (event) => this.drag(event))
    barFadeElement.addEventListener('pointerenter', () => this.enter())
    barFadeElement.addEventListener('pointerleave', () => this.leave())
    if (mouseWheel) barFadeElement.addEventListener('wheel', (event) => this.turn(event), { passive: false })
  }

  get scrollElements() {
    return this.elements
  }

  /** New elements go to where the others are. */
  set scrollElements(elements: HTMLElement[]) {
    for (const element of this.elements) element.removeEventListener('scroll', this.follow)
    this.resized.disconnect()

    this.elements = [...elements]
    for (const element of elements) element.addEventListener('scroll', this.follow)
    for (const element of [this.first, ...this.first.children]) this.resized.observe(element)
    // At the start they are already; the observer draws the bar before anything shows, and with one layout for all.
    if (this.offset) this.scrollTo(this.offset, true)
  }

  /** `silent`: without a report, for one that mirrors another. */
  scrollTo(offset: number, silent = false) {
    const key = axes[this.direction].offset
    for (const element of this.elements) element[key] = this.sign * offset
    this.offset = this.sign * this.first[key]
    const report = this.refreshBarPosition()
    if (!silent) this.options.onScroll?.(report)
  }

  /** Whose offset and size count. */
  private get first() {
    return this.elements[0]!
  }

  get track() {
    return this.bar.parentElement
  }

  moveBy(distance: number) {
    // A screen that goes while the pointer is over it never learns that the pointer has left.
    if (this.bar.isConnected) this.scrollTo(this.offset + this.sign * distance)
  }

  /** Only for content that grows without the first element or one of its children growing. */
  refreshBarPosition(): ScrollReport {
    const { size, start } = axes[this.direction]
    const report = this.measure()
    const place = placeBar(report)
    this.bar.hidden = place.length === 1
    this.bar.style[size] = `${place.length * 100}%`
    this.bar.style[start] = this.sign < 0 ? 'auto' : `${place.start * 100}%`
    if (this.sign < 0) this.bar.style.right = `${place.start * 100}%`
    return report
  }

  private measure(): ScrollReport {
    const { offset, content, viewport } = axes[this.direction]
    const { first } = this
    return {
      scrollLeft: this.sign * first[offset],
      scrollWidth: first[content],
      clientWidth: first[viewport],
    }
  }

  /** Elements that were hidden begin at their start again; those that have become shorter may not reach so far. */
  private settle() {
    const { offset } = this
    if (!this.measure().clientWidth) return // hidden
    this.scrollTo(offset, true)
    if (this.offset !== offset) this.options.onScroll?.(this.measure())
  }

  /** After a scroll that did not begin here: by touch, by keyboard, or because something came into view. */
  private readonly follow = ({ currentTarget }: Event) => {
    const offset = this.sign * (currentTarget as HTMLElement)[axes[this.direction].offset]
    if (offset !== this.offset) this.scrollTo(offset)
  }

  private enter() {
    if (this.options.directionKey) keyTargets[this.direction] = this
    this.bar.classList.add('is-shown')
  }

  private leave() {
    if (keyTargets[this.direction] === this) delete keyTargets[this.direction]
    this.bar.classList.remove('is-shown')
  }

  private turn(event: WheelEvent) {
    const { wheel, step } = axes[this.direction]
    if (!event[wheel] || this.bar.hidden) return
    event.preventDefault()
    // A wheel turns in steps. A touch pad reports each pixel, and must not fly through the list.
    this.moveBy(Math.max(-step, Math.min(event[wheel], step)))
  }

  private drag(press: PointerEvent) {
    const { size } = axes[this.direction]
    const { scrollLeft, scrollWidth, clientWidth } = this.measure()
    const track =
      this.bar.parentElement!.getBoundingClientRect()[size] - this.bar.getBoundingClientRect()[size]
    followPointer(press, (x, y) => {
      const distance = this.direction === 'horizontal' ? this.sign * x : y
      this.scrollTo(scrollLeft + (distance / track) * (scrollWidth - clientWidth))
    })
  }
}
