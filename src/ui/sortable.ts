import { addClass, removeClass } from '../core/classNames'
import './sortable.css'

/** Longer than a click. */
const HOLD_TIME = 100
const MAKE_ROOM_TIME = 150
const SETTLE_TIME = 500

const axes = {
  x: { start: 'left', end: 'right', pointer: 'clientX', translate: (px: number) => `${px}px` },
  y: { start: 'top', end: 'bottom', pointer: 'clientY', translate: (px: number) => `0 ${px}px` },
} as const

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
  const next = others.findIndex((place) => centre(place) > centre(places[from]) + distance)
  return next < 0 ? others.length : next
}

/** How far each child stands from its own place when the one at `from` has moved to `to`. */
export function shiftsFor(places: readonly Place[], from: number, to: number): number[] {
  const { start, end } = places[from]
  const gap = places.length > 1 ? places[1].start - places[0].end : 0
  const room = end - start + gap
  return places.map((_, index) => {
    if (index === from) return to > from ? places[to].end - end : places[to].start - start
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
    const from = [...this.container.children].findIndex((child) => child.contains(target))
    if (
      this.isSorting ||
      press.button === 2 ||
      from < 0 ||
      !target.matches(handle) ||
      isEnabled?.() === false
    )
      return

    const { pointer } = axes[axis]
    let drag: Drag | undefined
    const move = (event: PointerEvent) => {
      if (event.timeStamp - press.timeStamp < HOLD_TIME) return
      drag ??= new Drag(this.childrenByPosition(), from, axis)
      drag.moveTo(event[pointer] - press[pointer])
    }
    const release = async () => {
      listening.abort()
      const to = await drag?.drop()
      this.isSorting = false
      // The positions of a list that has changed meanwhile name other children.
      const isSameList = drag?.children.every(([child], index) => child === this.container.children[index])
      if (to !== undefined && to !== from && isSameList) update(from, to)
    }

    this.isSorting = true
    const listening = new AbortController()
    const { signal } = listening
    const page = document.documentElement
    page.addEventListener('pointermove', move, { signal })
    page.addEventListener('pointerup', release, { signal })
    page.addEventListener('pointercancel', release, { signal })
  }

  /** The elements that stand at each position: the container's child, then those that follow it. */
  private childrenByPosition(): HTMLElement[][] {
    const containers = [this.container, ...(this.options.followers?.() ?? [])]
    return [...this.container.children].map((_, index) =>
      containers.map((container) => container.children[index] as HTMLElement).filter(Boolean),
    )
  }
}

/** One drag, from its first move until the child has settled. */
class Drag {
  private readonly cover = document.createElement('div')
  private readonly places: Place[]
  private to: number

  constructor(
    readonly children: HTMLElement[][],
    private readonly from: number,
    private readonly axis: 'x' | 'y',
  ) {
    const { start, end } = axes[axis]
    this.to = from
    this.places = children.map(([child]) => {
      const box = child.getBoundingClientRect()
      return { start: box[start], end: box[end] }
    })
    this.cover.className = 'js-sortable-cover'
    document.body.append(this.cover)
    for (const element of children[from]) addClass(element, 'js-sortable-helper')
  }

  moveTo(distance: number) {
    this.shift(this.from, distance)
    const to = positionAt(this.places, this.from, distance)
    if (to === this.to) return
    this.to = to
    shiftsFor(this.places, this.from, to).forEach((px, index) => {
      if (index !== this.from) this.shift(index, px, MAKE_ROOM_TIME)
    })
  }

  /** Lets the child glide into its place, and tells the position. */
  async drop(): Promise<number> {
    this.shift(this.from, shiftsFor(this.places, this.from, this.to)[this.from], SETTLE_TIME)
    await new Promise((resolve) => setTimeout(resolve, SETTLE_TIME))

    for (const { style } of this.children.flat()) style.translate = style.transition = ''
    for (const element of this.children[this.from]) removeClass(element, 'js-sortable-helper')
    this.cover.remove()
    return this.to
  }

  private shift(index: number, px: number, time = 0) {
    for (const { style } of this.children[index]) {
      style.transition = time ? `translate ${time}ms` : ''
      style.translate = axes[this.axis].translate(px)
    }
  }
}
