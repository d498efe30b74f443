import { beforeEach, expect, it } from 'vitest'
import { letPressesActOnce } from './onePress'

letPressesActOnce()
const heard: string[] = []
for (const type of ['keydown', 'keyup', 'click'])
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

const click = (id: string, detail: number) =>
  document.getElementById(id)!.dispatchEvent(new MouseEvent('click', { detail, bubbles: true }))

it('counts a double click once where it costs money', () => {
  for (const id of ['buy', 'more']) for (const detail of [1, 2]) click(id, detail)
  expect(heard).toEqual(['click buy', 'click more', 'click more'])
})

it('keeps the second click from the dialog that the first has opened, and no quick clicks within it', () => {
  click('more', 1)
  document.body.insertAdjacentHTML('beforeend', '<div aria-modal="true"><button id="plus"></button></div>')
  for (const detail of [2, 1, 2, 3]) click('plus', detail)
  expect(heard).toEqual(['click more', 'click plus', 'click plus', 'click plus'])
})

it('keeps the second of two quick presses from the question that the first has led to', () => {
  document.body.insertAdjacentHTML('beforeend', '<div aria-modal="true"><button id="yes"></button></div>')
  const press = (id: string, key: string, timeStamp: number) => {
    const event = new KeyboardEvent('keydown', { code: key, key, bubbles: true, cancelable: true })
    Object.defineProperty(event, 'timeStamp', { value: timeStamp })
    return document.getElementById(id)!.dispatchEvent(event)
  }
  expect([press('price', 'Enter', 1000), press('yes', 'Enter', 1200)]).toEqual([true, false])
  expect([press('yes', 'Enter', 1600), press('yes', 'Enter', 1700)]).toEqual([true, true])
  expect([press('price', 'Enter', 3000), press('yes', '1', 3100), press('yes', 'Enter', 3200)]).not.toContain(
    false,
  )
})
