import { expect, it } from 'vitest'
import { letQuestionsBeRead } from './questions'

letQuestionsBeRead()

/** Does it in an element at a time; for a key, tells the time if it is heard. */
function act(step: string): number[] {
  const [id, what, time] = step.split(' ') as [string, string, string]
  const type = { focus: 'focusin', input: 'input', click: 'pointerdown' }[what] ?? 'keydown'
  const init = { code: what, key: what, bubbles: true, cancelable: true }
  // Browsers fill in forms with keys that have no code.
  const event = what === 'autofill' ? new Event(type, init) : new KeyboardEvent(type, init)
  Object.defineProperty(event, 'timeStamp', { value: Number(time) })
  return document.getElementById(id)!.dispatchEvent(event) && type === 'keydown' ? [Number(time)] : []
}
const actAll = (steps: string) => steps.split(', ').flatMap(act)

function open(box: string) {
  document.body.innerHTML = `<button id="buy"></button><input id="price">
    <div aria-modal="true"><p class="${box}"><button id="yes"></button></p></div>`
}

it.each([
  {
    after: 'price Enter 0',
    presses: 'yes focus 50, yes Enter 200, yes Enter 800, yes Enter 1400, yes Enter 2200, yes Enter 2300',
    heard: [2200, 2300],
  },
  { after: 'price Enter 0', presses: 'yes focus 2000, yes Enter 2400, yes Enter 3160', heard: [3160] },
  { after: 'price Enter 0', presses: 'yes focus 2000, yes Enter 2510', heard: [2510] },
  {
    after: 'price 1 0',
    presses: 'yes focus 50, yes Tab 400, yes Enter 800, yes Enter 1560',
    heard: [400, 1560],
  },
  { after: 'price Enter 0', presses: 'yes focus 50, yes Enter 300, yes Enter 450, yes Enter 600', heard: [] },
  {
    after: 'price Enter 0',
    presses: 'yes focus 50, yes 1 100, yes input 101, yes Enter 200',
    heard: [100, 200],
  },
  { after: 'price 1 0', presses: 'yes focus 50, yes autofill 60, yes Enter 900', heard: [60, 900] },
  { after: 'price Enter 0', presses: 'yes focus 50, yes Escape 100', heard: [100] },
  { box: 'order-confirm-dialog', after: 'price F8 0', presses: 'yes focus 50, yes Enter 100', heard: [] },
  {
    box: 'order-confirm-dialog is-known',
    after: 'price F8 0', // the service is slow, and he has turned to something else
    presses: 'yes focus 1000, yes Enter 1100',
    heard: [],
  },
  { box: 'form', after: 'price Enter 0', presses: 'yes Tab 20, yes Enter 40', heard: [20, 40] },
])('hears no key that answers a question before it can be read: $presses', (row) => {
  const { box = 'el-message-box', after, presses, heard } = row
  open(box)
  actAll(after)
  expect(actAll(presses)).toEqual(heard)
})

it.each([
  ['by a hot key', 'price 1 0, price F8 10', 'Enter 60', [60]],
  ['by a click', 'price 1 0, buy click 10', 'Enter 60', [60]],
  ['by another key', 'buy Space 0', 'Enter 60', [60]],
  ['and turns to its other button', 'buy Enter 0', 'ShiftLeft 100, Tab 150, Enter 200', [100, 150, 200]],
  ['and presses the same key again and again', 'buy Enter 0', 'Enter 300, Enter 700, Enter 1400', []],
  ['by a key, and reads', 'buy Enter 0', 'Enter 560', [560]],
  ['and types elsewhere', 'buy click 0, price 1 10', 'Enter 60, Enter 600, Enter 1360', [1360]],
  ['and begins a word elsewhere', 'buy click 0, price Process 10', 'Enter 60', []],
  ['and clicks into a field', 'buy click 0, price click 10', 'Enter 60', []],
  ['and types on', 'price 1 0', '1 200, Tab 400, Enter 500', [200, 400]],
  ['by a hot key, and types the next one', 'price F8 0', '1 200, Tab 400, Enter 500', [200, 400]],
])('who orders %s, confirms: %s; %s', (_, order, answers, heard) => {
  open('order-confirm-dialog is-known')
  actAll(order)
  expect(actAll(`yes focus 50, ${answers.replace(/(^|, )/g, '$1yes ')}`)).toEqual(heard)
})
