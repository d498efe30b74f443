/**
 * Tells how far the pointer has moved since the press, wherever it goes, until the button is released. `slip`: up to
 * there the press may still become a click on what lies under it.
 */
export function followPointer(
  press: PointerEvent,
  moved: (x: number, y: number) => void,
  slip = 0,
): Promise<void> {
  const element = press.currentTarget as HTMLElement
  const end = new AbortController()
  const { signal } = end
  let isHeld = false
  const hold = () => {
    if (!isHeld) element.setPointerCapture(press.pointerId)
    isHeld = true
  }
  if (!slip) hold()

  const move = ({ clientX, clientY }: PointerEvent) => {
    const [x, y] = [clientX - press.clientX, clientY - press.clientY]
    if (!isHeld && Math.hypot(x, y) < slip) return
    hold()
    moved(x, y)
  }
  window.addEventListener('pointermove', move, { signal })
  return new Promise((resolve) => {
    signal.addEventListener('abort', () => resolve())
    for (const type of ['pointerup', 'pointercancel'])
      window.addEventListener(type, () => end.abort(), { signal })
    // What lies under a finger has it from the press on, and loses it to the element.
    const lose = ({ target }: Event) => target === element && end.abort()
    element.addEventListener('lostpointercapture', lose, { signal })
  })
}
