import { afterEach, expect, it, vi } from 'vitest'
import { placeBar, Scrollable } from './scrollable'

it.each([
  ['half of the content, at its end', 100, 200, 100, 0.5, 0.5],
  ['a bar that stays long enough to take', 5000, 10_100, 100, 0.1, 0.45],
  ['content that fits', 0, 80, 100, 1, 0],
  ['a hidden element', 0, 0, 0, 1, 0],
])('places the bar for %s', (_, scrollLeft, scrollWidth, clientWidth, length, start) => {
  expect(placeBar({ scrollLeft, scrollWidth, clientWidth })).toEqual({ length, start })
})

const panes = (count: number) => Array.from({ length: count }, () => document.createElement('div'))

function makeScrollable(options: Partial<ConstructorParameters<typeof Scrollable>[0]> = {}) {
  const [parent, ...elements] = panes(3)
  document.body.append(parent!, ...elements)
  const scrollable = new Scrollable({
    scrollElements: elements,
    barParentElement: parent!,
    barFadeElement: parent!,
    ...options,
  })
  return { scrollable, parent, offsets: () => scrollable.scrollElements.map((one) => one.scrollLeft) }
}
const press = (key: string, target: EventTarget = document.body) =>
  target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))

afterEach(() => document.body.replaceChildren())

it('keeps its elements together, and new ones with them', () => {
  const onScroll = vi.fn()
  const { scrollable, offsets } = makeScrollable({ onScroll })
  scrollable.scrollElements[1]!.scrollLeft = 70
  scrollable.scrollElements[1]!.dispatchEvent(new Event('scroll'))
  expect(offsets()).toEqual([70, 70])
  expect(onScroll).toHaveBeenCalledOnce()

  scrollable.scrollElements = [scrollable.scrollElements[0]!, ...panes(2)]
  scrollable.scrollTo(90, true)
  expect(offsets()).toEqual([90, 90, 90])
  expect(onScroll).toHaveBeenCalledOnce()
})

it('counts from the right where that is the beginning', () => {
  const onScroll = vi.fn()
  const { scrollable, offsets } = makeScrollable({ isFromRight: true, directionKey: true, onScroll })
  scrollable.scrollTo(70)
  scrollable.moveBy(-30)
  expect(offsets()).toEqual([-100, -100])
  expect(onScroll).toHaveBeenLastCalledWith(expect.objectContaining({ scrollLeft: 100 }))
})

it('takes the arrow keys while the pointer is over it, but for those that go into a field', () => {
  const onScroll = vi.fn()
  const { parent, offsets } = makeScrollable({ directionKey: true, onScroll })
  press('ArrowRight')
  parent!.dispatchEvent(new Event('pointerenter'))
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowLeft', 'ArrowDown']) press(key)
  press('ArrowRight', document.body.appendChild(document.createElement('input')))
  parent!.dispatchEvent(new Event('pointerleave'))
  press('ArrowRight')
  expect(offsets()).toEqual([25, 25])

  parent!.dispatchEvent(new Event('pointerenter'))
  parent!.remove()
  onScroll.mockClear()
  press('ArrowRight')
  expect(onScroll).not.toHaveBeenCalled()
})
