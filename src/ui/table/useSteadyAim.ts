/** In milliseconds: nobody has seen so soon that the rows have moved. */
const GLANCE = 400

/** Tells of a click whether another row was meant, which has made way under the resting pointer just now. */
export function useSteadyAim() {
  let aim: Element | null = null
  let place = ''
  let movedAt = -Infinity

  return {
    /** `pointerover` also comes when it is the page that moves. */
    follow({ target, clientX, clientY, timeStamp }: PointerEvent) {
      const row = (target as Element).closest('[role=row]')
      const now = [clientX, clientY, row?.getAttribute('aria-rowindex')].join()
      if (now !== place) movedAt = -Infinity
      else if (row !== aim) movedAt = timeStamp
      aim = row
      place = now
    },
    isOff: ({ detail, timeStamp }: MouseEvent) => detail > 0 && timeStamp - movedAt < GLANCE,
  }
}
