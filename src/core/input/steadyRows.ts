import { ref, watch } from 'vue'
import { debounce, GLANCE } from '../timing'
import { TREMBLE } from './onePress'

/** In milliseconds: the same button is pressed again without looking before that. */
const ROUTINE = 1000

/**
 * Listeners for a list whose rows change places by themselves: they hear no click on a row that has just taken the place
 * of another, for it was meant for that one. Buttons of the class `at-once` wait longer: they change something without a
 * question, and are pressed again without looking.
 *
 * `rows`: keys of those on screen, by their places.
 */
export function steadyRows(
  rows: () => ReadonlyMap<number, string | number | undefined>,
  placeOf: (target: Element) => number,
) {
  const movedAt = new Map<number, number>()
  /** Where the pointer is, and where it was when rows moved last. */
  let pointer = { clientX: NaN, clientY: NaN }
  let rested = pointer
  /** Buttons that act at once may have to wait. */
  const isMoving = ref(false)
  const settle = debounce(() => (isMoving.value = false), ROUTINE)
  function wait(place: number) {
    movedAt.set(place, performance.now())
    rested = pointer
    isMoving.value = true
    settle()
  }
  watch(
    rows,
    (now, before) => {
      for (const [place, key] of now) if ((before.get(place) ?? key) !== key) wait(place)
    },
    { flush: 'post' },
  )

  function drop(event: MouseEvent) {
    const target = event.target as Element
    const place = placeOf(target)
    const isByKey = !event.detail && !event.button
    const isAtOnce = !!target.closest('.at-once')
    const isUnseen = event.timeStamp - movedAt.get(place)! < (isAtOnce ? ROUTINE : GLANCE)
    const way = Math.hypot(event.clientX - rested.clientX, event.clientY - rested.clientY)
    // Who has gone to the row since has chosen it. To a button he may have been on his way before.
    if (isByKey || !isUnseen || !(way < TREMBLE || target.closest('button'))) return
    event.stopPropagation()
    event.preventDefault() // nor does the browser open a menu of its own
    if (isAtOnce) wait(place)
  }
  const point = (event: MouseEvent) => void (pointer = event)
  return {
    isMoving,
    aimed: {
      onPointermovePassive: point,
      onPointerdownPassive: point, // a finger does not move before
      onClickCapture: drop,
      onContextmenuCapture: drop,
      onDblclickCapture: drop,
    },
  }
}
