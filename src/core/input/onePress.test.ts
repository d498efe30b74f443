import { beforeEach, expect, it } from 'vitest'
import { letPressesActOnce } from './onePress'

letPressesActOnce()
const heard: string[] = []
for (const type of ['keydown', 'keyup', 'mousedown', 'click', 'dblclick'])
  document.addEventListener(type, (event) => heard.push(`${type} ${(event.target as Element).id}`))

beforeEach(() => {
  document.body.innerHTML =
    '<button id="buy" data-once></button><button id="more"></button><input id="price"><textarea id="note"></textarea>'
  heard.length = 0
})

function send(type: string, id: string, code: string, repeat = false) {
  const key = { KeyB: 'b', Space: ' ' }[code] ?? code
  const event = new KeyboardEvent(type, { code, key, repeat, bubbles: true, cancelable: true })
  document.getElementById(id)!.dispatchEvent(event)
}

it.each([
  { key: 'Enter', pressed: 'buy', now: 'buy', repeats: false },
  { key: 'Enter', pressed: 'price', now: 'price', repeats: false },
  { key: 'Enter', pressed: 'note', now: 'note', repeats: true },
  { key: 'Space', pressed: 'buy', now: 'buy', repeats: false },
  { key: 'Space', pressed: 'price', now: 'price', repeats: true },
  { key: 'KeyB', pressed: 'price', now: 'price', repeats: true },
  { key: 'KeyB', pressed: 'buy', now: 'price', repeats: false },
  { key: 'ArrowDown', pressed: 'buy', now: 'more', repeats: true },
])('$key pressed in $pressed and held on in $now acts again: $repeats', ({ key, pressed, now, repeats }) => {
  send('keydown', pressed, key)
  send('keydown', now, key, true)
  expect(heard).toEqual([`keydown ${pressed}`, ...(repeats ? [`keydown ${now}`] : [])])
})

it('does not tell a question that the key which led to it comes up', () => {
  send('keydown', 'price', 'Enter')
  send('keyup', 'buy', 'Enter')
  send('keydown', 'buy', 'Enter')
  send('keyup', 'buy', 'Enter')
  expect(heard).toEqual(['keydown price', 'keydown buy', 'keyup buy'])
})

function press(id: string, detail: number) {
  const types = detail === 2 ? ['mousedown', 'click', 'dblclick'] : ['mousedown', 'click']
  for (const type of types)
    document.getElementById(id)!.dispatchEvent(new MouseEvent(type, { detail, bubbles: true }))
}

it('counts a double click once where it costs money', () => {
  for (const detail of [1, 2]) press('buy', detail)
  expect(heard).toEqual(['mousedown buy', 'click buy', 'dblclick buy'])
})

it.each([
  { first: 'more', then: 'more', counts: true },
  { first: 'price', then: 'note', counts: true },
  { first: 'yes', then: 'dialog', counts: false },
  { first: 'dialog', then: 'note', counts: false },
  { first: 'more', then: 'yes', counts: false },
  { first: 'trade', then: 'note', counts: false },
  { first: 'trade', then: 'more', counts: false },
])('hears the second click of a double click on $first that lands on $then: $counts', (presses) => {
  document.body.insertAdjacentHTML(
    'beforeend',
    '<div id="dialog" aria-modal="true"><button id="yes"></button></div><p role="menuitem" id="trade"></p>',
  )
  press(presses.first, 1)
  heard.length = 0
  press(presses.then, 2)
  const { then, counts } = presses
  expect(heard).toEqual(counts ? [`mousedown ${then}`, `click ${then}`, `dblclick ${then}`] : [])
  heard.length = 0
  press(then, 1)
  expect(heard).toHaveLength(2)
})

it('hears who clicks a button until it works', () => {
  press('more', 1)
  const buy = document.querySelector<HTMLButtonElement>('#buy')!
  buy.disabled = true
  buy.dispatchEvent(new PointerEvent('pointerdown', { clientX: 50, bubbles: true }))
  buy.disabled = false
  heard.length = 0
  for (const detail of [2, 3]) press('buy', detail)
  expect(heard.filter((event) => event.startsWith('click'))).toEqual(['click buy'])
})

it.each([
  {
    after: 'price Enter 0',
    presses: 'yes Enter 200, yes Enter 800, yes Enter 1400, yes Enter 2200, yes Enter 2300',
    heard: [2200, 2300],
  },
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
  { box: 'form', after: 'price Enter 0', presses: 'yes Tab 20, yes Enter 40', heard: [20, 40] },
  {
    box: 'order-confirm-dialog',
    after: 'buy Enter 0',
    presses: 'yes focus 50, yes ShiftLeft 200, yes Tab 250, yes Enter 400, yes Enter 500',
    heard: [200, 250, 500],
  },
  {
    box: 'order-confirm-dialog',
    after: 'price 1 0',
    presses: 'yes focus 50, yes 1 200, yes Tab 400, yes Enter 500',
    heard: [200, 400],
  },
])('hears no key that answers a question before it can be read: $presses', (row) => {
  const { box = 'el-message-box', after, presses, heard } = row
  document.body.insertAdjacentHTML(
    'beforeend',
    `<div aria-modal="true"><p class="${box}"><button id="yes"></button></p></div>`,
  )
  const act = (press: string) => {
    const [id, key, time] = press.split(' ') as [string, string, string]
    const type = { focus: 'focusin', input: 'input' }[key] ?? 'keydown'
    // Browsers fill in forms with keys that have no code.
    const init = { code: key, key, bubbles: true, cancelable: true }
    const event = key === 'autofill' ? new Event(type, init) : new KeyboardEvent(type, init)
    Object.defineProperty(event, 'timeStamp', { value: Number(time) })
    return document.getElementById(id)!.dispatchEvent(event) && type === 'keydown' ? [Number(time)] : []
  }
  act(after)
  expect(presses.split(', ').flatMap(act)).toEqual(heard)
})
