import type { Ref } from 'vue'
import { at } from '../../core/at'
import { TREMBLE } from '../../core/input'
import { addClass, removeClass } from '../../core/theme/classNames'
import './sortable.css'

const MAKE_ROOM_TIME = 150
const SETTLE_TIME = 500
/** So near its edges a list scrolls under the child that is dragged there. */
const EDGE = 45
const FASTEST_SCROLL = 12

const axes = {
  x: {
    start: 'offsetLeft',
    size: 'offsetWidth',
    pointer: 'clientX',
    translate: (px: number) => `${px}px`,
  },
  y: {
    start: 'offsetTop',
    size: 'offsetHeight',
    pointer: 'clientY',
    translate: (px: number) => `0 ${px}px`,
  },
} as const

/** A long list scrolls, and draws only the children near the view. */
interface SortableList {
  scroller: HTMLElement
  /** Position of the first child that is drawn. */
  firstDrawn: Readonly<Ref<number>>
  /** Position of a child that stays drawn wherever the list scrolls. */
  heldRow: Ref<number | undefined>
}

interface SortableOptions {
  axis: 'x' | 'y'
  /** Called with the old and the new position once a child has settled in another place. */
  update: (from: number, to: number) => void
  /** Selector of the elements by which a child can be dragged; without it, all of it. */
  handle?: string
  /**
   * Further containers with a child for each of the first, which moves along: below the header of a table, its
   * rows.
   */
  followers?: () => Iterable<Element>
  isEnabled?: () => boolean
  list?: SortableList
}

/** Where a child lies along the axis. */
interface Place {
  start: number
  end: number
}

/** The position to which a drag over some distance brings a child: it passes others where their centres meet. */
export function positionAt(places: readonly Place[], from: number, distance: number): number {
  const centre = ({ start, end }: Place) => (start + end) / 2
  const others = places.filter((_, index) => index !== from)
  const own = centre(at(places, from))
  const next = others.findIndex((place) => centre(place) > own + distance)
  return next < 0 ? others.length : next
}

/** How far each child stands from its own place when the one at `from` has moved to `to`. */
export function shiftsFor(places: readonly Place[], from: number, to: number): number[] {
  const { start, end } = at(places, from)
  const [first, second] = places
  const gap = first && second ? second.start - first.end : 0
  const room = end - start + gap
  return places.map((_, index) => {
    if (index === from) return to > from ? at(places, to).end - end : at(places, to).start - start
    if (from < index && index <= to) return -room
    return to <= index && index < from ? room : 0
  })
}

/**
 * Lets the user drag the children of a container into another order. That is only a picture of it: in `update` the
 * owner puts its data in order, and the screen follows.
 */
export class Sortable {
  private isSorting = false

  constructor(
    private readonly container: HTMLElement,
    private readonly options: SortableOptions,
  ) {
    if (!(options.axis in axes)) throw new Error('axis参数必须为x或y')
    container.addEventListener('pointerdown', (event) => this.press(event))
  }

  private press(press: PointerEvent) {
    const { axis, update, handle = '*', isEnabled } = this.options
    const target = press.target as Element
    const child = [...this.container.children].find((child) => child.contains(target))
    if (this.isSorting || press.button === 2 || !child || !target.matches(handle) || isEnabled?.() === false)
      return

    const { pointer } = axes[axis]
    const { left, right, top, bottom } = target.getBoundingClientRect()
    let drag: Drag | undefined
    const move = (event: PointerEvent) => {
      const distance = event[pointer] - press[pointer]
      if (!drag && Math.abs(distance) < TREMBLE) return
      drag ??= new Drag(this.container, child, this.options, press[pointer])
      const { clientX: x, clientY: y } = event
      drag.moveTo(event[pointer], left <= x && x <= right && top <= y && y <= bottom)
    }
    const release = async () => {
      listening.abort()
      const move = await drag?.drop()
      this.isSorting = false
      if (move && move.to !== move.from) update(move.from, move.to)
    }

    this.isSorting = true
    const listening = new AbortController()
    const { signal } = listening
    const page = document.documentElement
    page.addEventListener('pointermove', move, { signal })
    page.addEventListener('pointerup', release, { signal })
    page.addEventListener('pointercancel', release, { signal })
  }
}

/** One drag, from its first move until the child has settled. */
class Drag {
  private readonly cover = document.createElement('div')
  private readonly scrolledBefore: number
  private readonly scrollEnd: number
  private pointer = 0
  /** Position among the children that are drawn. */
  private to = 0
  private frame = 0

  constructor(
    private readonly container: HTMLElement,
    private readonly child: Element,
    private readonly options: SortableOptions,
    private readonly begin: number,
  ) {
    const { list } = options
    const { scrollTop, scrollHeight, clientHeight } = list?.scroller ?? document.body
    this.scrolledBefore = scrollTop
    this.scrollEnd = scrollHeight - clientHeight
    if (list) list.heldRow.value = list.firstDrawn.value + this.place()
    this.cover.className = 'js-sortable-cover'
    for (const element of this.children()[this.place()] ?? []) addClass(element, 'js-sortable-helper')
  }

  /** While the pointer is still on what it has pressed, and no other child has made room, it may just be a quick click. */
  moveTo(pointer: number, isOnTarget: boolean) {
    this.pointer = pointer
    this.arrange()
    if (!this.cover.isConnected) {
      if (isOnTarget && this.to === this.place()) return
      document.body.append(this.cover)
    }
    if (this.options.list) this.frame ||= requestAnimationFrame(this.scroll)
  }

  /** Lets the child glide into its place, and tells how it has moved, unless the list is another one by now. */
  async drop(): Promise<{ from: number; to: number } | undefined> {
    const { list } = this.options
    cancelAnimationFrame(this.frame)
    this.arrange({ isSettling: true })
    const before = [...this.container.children]
    if (this.cover.isConnected) await new Promise((resolve) => setTimeout(resolve, SETTLE_TIME))

    const first = list?.firstDrawn.value ?? 0
    const from = this.place()
    for (const { style } of this.children().flat()) style.translate = style.transition = ''
    for (const element of this.children()[from] ?? []) removeClass(element, 'js-sortable-helper')
    if (list) list.heldRow.value = undefined
    this.cover.remove()
    const isSameList = before.every((child, index) => child === this.container.children[index])
    return isSameList && from >= 0 ? { from: from + first, to: this.to + first } : undefined
  }

  /** Puts all children where they stand with the pointer where it is. */
  private arrange({ isSettling = false } = {}) {
    const { start, size, translate } = axes[this.options.axis]
    const place = this.place()
    if (place < 0) return
    const children = this.children()
    const places = children.map(([child]) => ({ start: child![start], end: child![start] + child![size] }))
    const distance = this.pointer - this.begin + this.scrolled()
    this.to = positionAt(places, place, distance)
    shiftsFor(places, place, this.to).forEach((px, index) => {
      const isDragged = index === place && !isSettling
      for (const { style } of at(children, index)) {
        const glides = !isDragged && style.translate // one that is only now drawn stands in its place at once
        style.transition = glides ? `translate ${isSettling ? SETTLE_TIME : MAKE_ROOM_TIME}ms` : ''
        style.translate = translate(isDragged ? distance : px)
      }
    })
  }

  private readonly scroll = () => {
    const { scroller } = this.options.list!
    const { top, bottom } = scroller.getBoundingClientRect()
    const depth = Math.max(0, this.pointer - bottom + EDGE) - Math.max(0, top + EDGE - this.pointer)
    const speed = Math.max(-FASTEST_SCROLL, Math.min(depth / 3, FASTEST_SCROLL))
    // The child that is dragged past the end makes the list no longer.
    scroller.scrollTop = Math.min(scroller.scrollTop + speed, this.scrollEnd)
    if (speed) this.arrange()
    this.frame = requestAnimationFrame(this.scroll)
  }

  private scrolled() {
    const { list } = this.options
    return list ? list.scroller.scrollTop - this.scrolledBefore : 0
  }

  /** Where the child stands among those that are drawn. */
  private place() {
    return [...this.container.children].indexOf(this.child)
  }

  /** The elements that stand at each position: the container's child, then those that follow it. */
  private children(): HTMLElement[][] {
    const containers = [this.container, ...(this.options.followers?.() ?? [])]
    return [...this.container.children].map((_, index) =>
      containers.map((container) => container.children[index] as HTMLElement).filter(Boolean),
    )
  }
}
