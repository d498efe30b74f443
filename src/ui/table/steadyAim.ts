/** In milliseconds: nobody has seen so soon that the rows have moved. */
export const GLANCE = 400
/** In pixels: so far a resting hand moves the pointer. */
const TREMBLE = 5

/**
 * Listeners for the rows of a list that changes by itself: they hear no click where another row was meant, which has
 * made way under the resting pointer just now. Who steps an order presses again and again without looking: his pointer
 * must go to another one first.
 */
export function steadyAim() {
  let aim: Element | null = null
  let place = { x: NaN, y: NaN, scrollTop: NaN }
  let movedAt = -Infinity

  /** `pointerover` also comes when it is the page that moves. */
  function follow({ target, clientX: x, clientY: y, timeStamp }: PointerEvent) {
    const row = (target as Element).closest('[role=row]')
    const scrollTop = (target as Element).closest('.scroller')?.scrollTop ?? 0
    const isMoved = movedAt > -Infinity
    const isResting =
      scrollTop === place.scrollTop && Math.hypot(x - place.x, y - place.y) <= (isMoved ? TREMBLE : 0)
    if (isResting && row !== aim) movedAt = timeStamp
    if (!isResting) {
      movedAt = -Infinity
      place = { x, y, scrollTop }
    }
    aim = row
  }
  function drop(event: MouseEvent) {
    const isStep = !!(event.target as Element).closest('.stepper button')
    const since = event.timeStamp - movedAt
    if (event.detail && since < (isStep ? Infinity : GLANCE)) event.stopPropagation()
  }
  return {
    onPointermovePassive: follow,
    onPointerover: follow,
    onClickCapture: drop,
    onDblclickCapture: drop,
  }
}
