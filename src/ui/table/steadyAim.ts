/** In milliseconds: nobody has seen so soon that the rows have moved. */
const GLANCE = 400

/**
 * Listeners for the rows of a list that changes by itself: they hear no click where another row was meant, which has
 * made way under the resting pointer just now.
 */
export function steadyAim() {
  let aim: Element | null = null
  let place = ''
  let movedAt = -Infinity

  /** `pointerover` also comes when it is the page that moves. */
  function follow({ target, clientX, clientY, timeStamp }: PointerEvent) {
    const row = (target as Element).closest('[role=row]')
    const now = [clientX, clientY, (target as Element).closest('.scroller')?.scrollTop].join()
    if (now !== place) movedAt = -Infinity
    else if (row !== aim) movedAt = timeStamp
    aim = row
    place = now
  }
  function drop(event: MouseEvent) {
    if (event.detail && event.timeStamp - movedAt < GLANCE) event.stopPropagation()
  }
  return {
    onPointermovePassive: follow,
    onPointerover: follow,
    onClickCapture: drop,
    onDblclickCapture: drop,
  }
}
