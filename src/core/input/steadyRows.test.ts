import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { steadyRows } from './steadyRows'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function show(...keys: string[]) {
  const rows = ref(keys)
  document.body.innerHTML =
    '<ul>' + '<li><button></button><button class="at-once"></button></li>'.repeat(3) + '</ul>'
  const list = document.querySelector('ul')!
  const places = [...list.children]
  const { isMoving, aimed } = steadyRows(
    () => new Map(rows.value.map((key, place) => [place, key])),
    (target) => places.indexOf(target.closest('li')!),
  )
  const heard = vi.fn()
  for (const type of ['click', 'contextmenu', 'dblclick']) {
    list.addEventListener(type, (event) => aimed.onClickCapture(event as MouseEvent), true)
    list.addEventListener(type, heard)
  }
  const aimAt = (clientY: number) => aimed.onPointermovePassive(new MouseEvent('pointermove', { clientY }))
  const isHeard = (target: Element, init: MouseEventInit = {}, type = 'click') => {
    heard.mockClear()
    const event = new MouseEvent(type, { bubbles: true, detail: 1, clientY: 40, ...init })
    target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: performance.now() }))
    return heard.mock.calls.length === 1
  }
  return { rows, places, isMoving, aimAt, isHeard }
}

it('hears no click on a row that has just taken the place of another', async () => {
  const { rows, places, aimAt, isHeard } = show('A', 'B')
  const [first, second, third] = places as [Element, Element, Element]
  aimAt(40)
  expect(isHeard(second)).toBe(true)

  rows.value = ['A', 'C', 'B']
  await nextTick()
  vi.advanceTimersByTime(300)
  expect([first, second, third].map((row) => isHeard(row))).toEqual([true, false, true]) // the last place was free
  expect(isHeard(second, { button: 2 }, 'contextmenu')).toBe(false)
  expect(isHeard(second, { detail: 2 }, 'dblclick')).toBe(false)
  expect(isHeard(second, { clientY: 45 })).toBe(false) // his hand trembles
  expect(isHeard(second, { clientY: 60 })).toBe(true) // he has gone there
  expect(isHeard(second.querySelector('button')!, { clientY: 60 })).toBe(false) // maybe before
  expect(isHeard(second, { detail: 0 })).toBe(true) // by keyboard
  vi.advanceTimersByTime(200)
  expect(isHeard(second)).toBe(true)
})

it('lets nobody change the next order who presses on without looking', async () => {
  const { rows, places, isMoving, isHeard } = show('A', 'B', 'C')
  const [first, second] = places.map((row) => row.querySelector('.at-once')) as [Element, Element]
  rows.value = ['A', 'C']
  await nextTick()
  for (const pace of [300, 700, 900]) {
    vi.advanceTimersByTime(pace)
    expect([isMoving.value, isHeard(first), isHeard(second)]).toEqual([true, true, false])
  }
  vi.advanceTimersByTime(1000)
  expect([isMoving.value, isHeard(second)]).toEqual([false, true])
})
