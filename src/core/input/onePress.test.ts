import { beforeEach, expect, it } from 'vitest'
import { letPressesActOnce } from './onePress'

letPressesActOnce()
const heard: string[] = []
for (const type of ['keydown', 'mousedown', 'click', 'dblclick'])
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

function press(id: string, detail: number) {
  const types = detail === 2 ? ['mousedown', 'click', 'dblclick'] : ['mousedown', 'click']
  for (const type of types)
    document.getElementById(id)!.dispatchEvent(new MouseEvent(type, { detail, bubbles: true }))
}

it('counts a double click once where it costs money', () => {
  for (const detail of [1, 2]) press('buy', detail)
  expect(heard).toEqual(['mousedown buy', 'click buy'])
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
