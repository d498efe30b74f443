import { onScopeDispose, ref } from 'vue'
import type { Zoom } from './layFlow'

const MOST = 8
const RESET_TIME = 750
/** Pixels of a line and of a page, as wheels may count. */
const WHEEL_UNITS = [1, 25, 500]

/** Wheel, pointer and fingers show a part of a chart's width. `edges`: of the plot. */
export function useZoom(edges: () => { left: number; right: number }) {
  const whole: Zoom = { scale: 1, shift: 0 }
  const zoom = ref(whole)
  const isPulled = ref(false)
  let frame = 0

  /** No further than to the first and the last day. */
  function set(scale: number, shift: number) {
    const { left, right } = edges()
    zoom.value = { scale, shift: Math.min(left * (1 - scale), Math.max(right * (1 - scale), shift)) }
  }

  function zoomAt(x: number, factor: number) {
    cancelAnimationFrame(frame)
    const { scale, shift } = zoom.value
    const next = Math.min(MOST, Math.max(1, scale * factor))
    set(next, x - ((x - shift) * next) / scale)
  }

  function reset() {
    const from = zoom.value
    const start = performance.now()
    cancelAnimationFrame(frame)
    const step = () => {
      const left = Math.max(0, 1 - (performance.now() - start) / RESET_TIME) ** 3
      zoom.value = { scale: 1 + (from.scale - 1) * left, shift: from.shift * left }
      if (left) frame = requestAnimationFrame(step)
    }
    if (from.scale > 1) step()
  }
  onScopeDispose(() => cancelAnimationFrame(frame))

  /** Where each finger is, or the pressed pointer. */
  const fingers = new Map<number, number>()
  function spanOfFingers() {
    const places = [...fingers.values()]
    const [least, most] = [Math.min(...places), Math.max(...places)]
    return { centre: (least + most) / 2, width: most - least }
  }

  const release = ({ pointerId }: PointerEvent) => {
    fingers.delete(pointerId)
    isPulled.value = fingers.size > 0
  }

  return {
    zoom,
    isPulled,
    reset,
    listeners: {
      wheel(event: WheelEvent) {
        event.preventDefault()
        const pixels = event.deltaY * WHEEL_UNITS[event.deltaMode] * (event.ctrlKey ? 10 : 1)
        zoomAt(event.offsetX, 2 ** (-0.002 * pixels))
      },
      dblclick: ({ offsetX, shiftKey }: MouseEvent) => zoomAt(offsetX, shiftKey ? 0.5 : 2),
      pointerdown(event: PointerEvent) {
        if (event.button !== 0) return
        ;(event.currentTarget as Element).setPointerCapture(event.pointerId)
        fingers.set(event.pointerId, event.offsetX)
      },
      pointermove({ pointerId, offsetX }: PointerEvent) {
        if (!fingers.has(pointerId) || fingers.get(pointerId) === offsetX) return
        const before = spanOfFingers()
        fingers.set(pointerId, offsetX)
        const { centre, width } = spanOfFingers()
        isPulled.value = true
        set(zoom.value.scale, zoom.value.shift + centre - before.centre)
        if (before.width) zoomAt(centre, width / before.width)
      },
      pointerup: release,
      pointercancel: release,
    },
  }
}
