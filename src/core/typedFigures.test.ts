/*
 * Drives the window listeners of `letFiguresBeTypedAnew` with synthetic events on one figure field
 * and two other elements. Each case starts with the caret behind "200" and tells whether the
 * action selects the whole figure.
 */
import { expect, it } from 'vitest'
import { letFiguresBeTypedAnew } from './typedFigures'

letFiguresBeTypedAnew()
document.body.innerHTML = '<input inputmode="decimal"><input id="name"><button></button>'
const [figure, name] = document.querySelectorAll('input')
const [button] = document.querySelectorAll('button')

const send = (target: Element, event: Event) => target.dispatchEvent(event)
const press = (target: Element) => send(target, new MouseEvent('mousedown', { bubbles: true }))
/** As a browser does it. */
function click(target: HTMLInputElement, [start, end] = [3, 3]) {
  press(target)
  target.focus()
  target.setSelectionRange(start!, end!)
  send(target, new MouseEvent('click', { bubbles: true }))
}
it.each([
  ['a press on a button', () => press(button!), true],
  ['a second click into the field', () => click(figure!), false],
  [
    'a hot key',
    () => {
      // Without `cancelable`, `preventDefault` would do nothing and the listener would take the
      // key for typing.
      const event = new KeyboardEvent('keydown', { key: 'F1', bubbles: true, cancelable: true })
      event.preventDefault() // as whatever answers it does
      send(figure!, event)
    },
    true,
  ],
  ['a digit', () => send(figure!, new KeyboardEvent('keydown', { key: '1', bubbles: true })), false],
  ['a dialog that gives the keyboard back', () => (name!.focus(), figure!.focus()), true],
  ['a click into the field', () => (name!.focus(), click(figure!)), true],
  ['a drag over its end', () => (name!.focus(), click(figure!, [2, 3])), false],
  [
    'another window',
    () => (window.dispatchEvent(new Event('focus')), send(figure!, new Event('focus'))),
    false,
  ],
])('%s before the next figure', async (_, act, isNew) => {
  // Lets the timeout of the case before reset `placed`; otherwise the next focus could count as
  // one by mouse.
  await new Promise((resolve) => setTimeout(resolve))
  figure!.focus()
  figure!.value = '200'
  // Undoes the selection that `focus` may have made, so that a start of 0 can only come from
  // `act`.
  figure!.setSelectionRange(3, 3)
  act()
  expect(figure!.selectionStart === 0).toBe(isNew)
})
