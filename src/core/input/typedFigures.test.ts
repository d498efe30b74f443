import { expect, it } from 'vitest'
import { letFiguresBeTypedAnew } from './typedFigures'

letFiguresBeTypedAnew()
document.body.innerHTML = '<input inputmode="decimal"><input id="name"><button></button>'
const [figure, name] = document.querySelectorAll('input')
const [button] = document.querySelectorAll('button')

const send = (target: Element, event: Event) => target.dispatchEvent(event)
const type = (key: string, isAnswered = false) => {
  const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true })
  if (isAnswered) event.preventDefault()
  send(figure!, event)
}
const press = (target: Element, how?: MouseEventInit) =>
  send(target, new MouseEvent('mousedown', { bubbles: true, ...how }))
/** As a browser does it. */
function click(target: HTMLInputElement, [start, end] = [3, 3]) {
  press(target)
  target.focus()
  const placeCaret = () => target.setSelectionRange(start!, end!)
  const isMarked = target.selectionStart !== target.selectionEnd
  if (!isMarked) placeCaret()
  send(target, new MouseEvent('click', { bubbles: true }))
  if (isMarked) placeCaret()
}
it.each([
  ['a press on a button', () => press(button!), true],
  ['a second click behind the figure', () => (click(figure!), click(figure!)), true],
  ['a second click between its digits', () => (click(figure!), click(figure!, [1, 1])), false],
  ['a click into the figure that he types', () => (type('1'), click(figure!)), false],
  ['a click into a field to which the keyboard went by itself', () => click(figure!), true],
  ['an order and a click', () => (click(figure!), press(button!), click(figure!)), true],
  ['a hot key', () => type('F1', true), true],
  ['a hot key and a click', () => (type('1'), type('F1', true), click(figure!)), true],
  ['Enter', () => type('Enter'), true],
  ['Down', () => type('ArrowDown'), true],
  ['a digit', () => type('1'), false],
  ['a dialog that gives the keyboard back', () => (name!.focus(), figure!.focus()), true],
  ['a click into the field', () => (name!.focus(), click(figure!)), true],
  [
    'a click into the field that he has left marked',
    () => (figure!.select(), name!.focus(), click(figure!)),
    true,
  ],
  ['a right click on what is marked', () => (figure!.select(), press(figure!, { button: 2 })), true],
  ['a click with Shift', () => (figure!.select(), press(figure!, { shiftKey: true })), true],
  ['a drag over its end', () => (name!.focus(), click(figure!, [2, 3])), false],
  [
    'another window',
    () => (window.dispatchEvent(new Event('focus')), send(figure!, new Event('focus'))),
    false,
  ],
])('%s before the next figure', async (_, act, isNew) => {
  await new Promise((resolve) => setTimeout(resolve))
  press(button!)
  figure!.focus()
  figure!.value = '200'
  figure!.setSelectionRange(3, 3)
  act()
  expect(figure!.selectionEnd! - figure!.selectionStart! === 3).toBe(isNew)
})
