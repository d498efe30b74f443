/*
 * Keeps which part of a chart is in view, as a scale and a shift, where a place p is drawn at p *
 * scale + shift. Wheel and finger moves set it at once, while double clicks and `reset` glide to
 * it over time. Each way ends in `set`, the one place that writes `zoom`. It must be called in an
 * effect scope, whose end stops a running glide.
 */
import { onScopeDispose, ref } from 'vue'
import type { Zoom } from './layFlow'

const MOST = 8
const RESET_TIME = 750
const STEP_TIME = 250
/** Pixels of a line and of a page, as wheels may count. */
const WHEEL_UNITS = [1, 25, 500]

/** Wheel, pointer and fingers show a part of a chart's width. `edges`: of the plot. */
export function useZoom(edges: () => { left: number; right: number }) {
  const whole: Zoom = { scale: 1, shift: 0 }
  const zoom = ref(whole)
  let frame = 0

  // Drops the frame a glide has waiting, so that a wheel turn or a drag takes over instead of
  // being overwritten.
  function set(next: Zoom) {
    cancelAnimationFrame(frame)
    zoom.value = next
  }

  /** No further than to the first and the last day. */
  function within(scale: number, shift: number): Zoom {
    const { left, right } = edges()
    // Keeps both ends of the content at or beyond the edges. With edges 10 and 110 and scale 2,
    // the shift stays between -110 and -10; at scale 1 it can only be 0.
    return { scale, shift: Math.min(left * (1 - scale), Math.max(right * (1 - scale), shift)) }
  }

  /** What is at x stays there. */
  function around(x: number, factor: number): Zoom {
    const { scale, shift } = zoom.value
    // The scale is limited before the shift is worked out, otherwise x would slip once a limit is
    // reached.
    const next = Math.min(MOST, Math.max(1, scale * factor))
    return within(next, x - ((x - shift) * next) / scale)
  }

  function glide(to: Zoom, time: number) {
    const from = zoom.value
    const start = performance.now()
    const step = () => {
      // The part of the way still to go, cubed for a fast start and a soft end: at half time an
      // eighth is left. It ends at exactly 0, which lands on `to` and stops the loop.
      const left = Math.max(0, 1 - (performance.now() - start) / time) ** 3
      const between = (part: keyof Zoom) => to[part] + (from[part] - to[part]) * left
      set({ scale: between('scale'), shift: between('shift') })
      // Must follow `set`, which cancels whatever frame is waiting.
      if (left) frame = requestAnimationFrame(step)
    }
    if (from.scale !== to.scale) step()
  }
  onScopeDispose(() => cancelAnimationFrame(frame))

  /** Where each finger is, or the pressed pointer. */
  const fingers = new Map<number, number>()
  // Needs at least one finger, as the least and most of none are infinite. A single finger has
  // width 0.
  function spanOfFingers() {
    const places = [...fingers.values()]
    const [least, most] = [Math.min(...places), Math.max(...places)]
    return { centre: (least + most) / 2, width: most - least }
  }

  const release = ({ pointerId }: PointerEvent) => void fingers.delete(pointerId)

  return {
    zoom,
    reset: () => glide(whole, RESET_TIME),
    listeners: {
      wheel(event: WheelEvent) {
        event.preventDefault()
        // `deltaMode` picks the unit: pixels, lines or pages. Browsers report a pinch on a
        // touchpad as a wheel with ctrl and small deltas, hence the factor.
        const pixels = event.deltaY * WHEEL_UNITS[event.deltaMode]! * (event.ctrlKey ? 10 : 1)
        set(around(event.offsetX, 2 ** (-0.002 * pixels)))
      },
      dblclick: ({ offsetX, shiftKey }: MouseEvent) => glide(around(offsetX, shiftKey ? 0.5 : 2), STEP_TIME),
      pointerdown(event: PointerEvent) {
        if (event.button !== 0) return
        ;(event.currentTarget as Element).setPointerCapture(event.pointerId)
        fingers.set(event.pointerId, event.offsetX)
      },
      pointermove({ pointerId, offsetX }: PointerEvent) {
        if (!fingers.has(pointerId) || fingers.get(pointerId) === offsetX) return
        // Measured before the new place is stored, for the move is the difference between the two
        // spans.
        const before = spanOfFingers()
        fingers.set(pointerId, offsetX)
        const { centre, width } = spanOfFingers()
        set(within(zoom.value.scale, zoom.value.shift + centre - before.centre))
        // With one finger there is no width to compare, and dividing by 0 is avoided; the drag
        // above is then all.
        if (before.width) set(around(centre, width / before.width))
      },
      pointerup: release,
      pointercancel: release,
    },
  }
}
