/** Tells how far the pointer has moved since the press, wherever it goes, until the button is released. */
export function followPointer(press: PointerEvent, moved: (x: number, y: number) => void): Promise<void> {
  const element = press.currentTarget as HTMLElement
  const move = ({ clientX, clientY }: PointerEvent) => moved(clientX - press.clientX, clientY - press.clientY)
  element.setPointerCapture(press.pointerId)
  element.addEventListener('pointermove', move)
  return new Promise((resolve) =>
    element.addEventListener(
      'lostpointercapture',
      () => {
        element.removeEventListener('pointermove', move)
        resolve()
      },
      { once: true },
    ),
  )
}
