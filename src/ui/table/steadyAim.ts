/** In milliseconds: nobody has seen so soon that the rows have moved. */
export const GLANCE = 400
/** In milliseconds: who presses the same button again without looking does it before. */
const ROUTINE = 1500
/** In pixels: so far a resting hand moves the pointer, never as far as the next row. */
const TREMBLE = 12

/**
 * Listeners for the rows of a list that changes by itself: they hear no click where another row was meant, which has
 * made way under the resting pointer just now. Buttons of the class `at-once` wait longer: they change something without
 * a question, and are pressed again without looking.
 */
export function steadyAim() {
  let aim: Element | null = null
  let place = { x: NaN, y: NaN, scrollTop: NaN }
  let movedAt = -Infinity

  /** `pointerover` also comes when it is the page that moves. */
  function follow({ target, clientX: x, clientY: y, timeStamp }: PointerEvent) {
    const row = (target as Element).closest('[role=row]')
    const scrollTop = (target as Element).closest('.scroller')?.scrollTop ?? 0
    const reach = timeStamp - movedAt < ROUTINE ? TREMBLE : 0
    const isResting = scrollTop === place.scrollTop && Math.hypot(x - place.x, y - place.y) <= reach
    if (isResting && row !== aim) movedAt = timeStamp
    if (!isResting) {
      movedAt = -Infinity
      place = { x, y, scrollTop }
    }
    aim = row
  }
  function drop(event: MouseEvent) {
    const isByKey = !event.detail && !event.button
    const isAtOnce = !!(event.target as Element).closest('.at-once')
    if (isByKey || event.timeStamp - movedAt > (isAtOnce ? ROUTINE : GLANCE)) return
    event.stopPropagation()
    event.preventDefault() // nor does the browser open a menu of its own
    if (isAtOnce) movedAt = event.timeStamp
  }
  return {
    onPointermovePassive: follow,
    onPointerover: follow,
    onClickCapture: drop,
    onContextmenuCapture: drop,
    onDblclickCapture: drop,
  }
}
