import { expect, it, vi } from 'vitest'
import { steadyAim } from './steadyAim'

it('hears no click on a row that has just come under the resting pointer', () => {
  document.body.innerHTML = `<div class="scroller">
    <div role="row"></div>
    <div role="row"><button class="at-once"></button></div>
  </div>`
  const list = document.querySelector('.scroller')!
  const [first, second] = list.querySelectorAll('[role=row]')
  const { onPointerover, onClickCapture } = steadyAim()
  list.addEventListener('pointerover', onPointerover as EventListener)
  list.addEventListener('click', onClickCapture as EventListener, true)
  const heard = vi.fn()
  list.addEventListener('click', heard)

  /** The pointer is on a row at this height, and clicks after some time. */
  const step = second!.querySelector('.at-once')!
  const isHeard = (row: Element, clientY: number, wait: number, detail = 1) => {
    heard.mockClear()
    const send = (event: MouseEvent, timeStamp: number) =>
      row.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: timeStamp }))
    now += 1000
    send(new PointerEvent('pointerover', { bubbles: true, clientY }), now)
    send(new MouseEvent('click', { bubbles: true, detail }), now + wait)
    return heard.mock.calls.length === 1
  }
  let now = 0
  expect(isHeard(first!, 10, 50)).toBe(true)
  expect(isHeard(second!, 10, 50)).toBe(false)
  expect(isHeard(first!, 10, 500)).toBe(true) // he has seen it
  expect(isHeard(second!, 10, 50, 0)).toBe(true) // by keyboard
  expect(isHeard(first!, 12, 50)).toBe(false) // his hand trembles
  expect(isHeard(second!, 30, 50)).toBe(true) // he has gone there
  expect(isHeard(first!, 30, 500)).toBe(true)
  expect(isHeard(step, 30, 500)).toBe(false) // he steps on without looking
  expect(isHeard(step, 50, 50)).toBe(true)
})
