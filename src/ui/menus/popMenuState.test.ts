import { expect, it, vi } from 'vitest'
import { createPopMenu, type PopMenuItem } from './popMenuState'

/** "Add" with its groups, and "View". */
function open() {
  const add = vi.fn()
  const addToDefault = vi.fn()
  const view = vi.fn()
  const groups = ['Banks', 'Technology'].map((text) => ({ text, type: 'multi' }))
  const list: PopMenuItem[] = [
    { text: 'Add', callback: add, children: [{ text: 'Default', callback: addToDefault }, ...groups] },
    { text: 'View', callback: view },
  ]
  return { menu: createPopMenu(list), add, addToDefault, view }
}

it('hands over the ticks once, in their order, when it closes', () => {
  const { menu, add } = open()
  menu.choose(0)
  for (const position of [2, 1, 1, 1]) menu.chooseEntry(position)
  expect(menu.isShown.value).toBe(true)
  menu.current.value = 1 // the pointer crosses the next item
  menu.close()
  menu.close()
  expect(add.mock.calls).toEqual([[[2, 1]]])
})

it('answers a single choice with the ticks so far, and with nothing else', () => {
  const { menu, add, addToDefault } = open()
  menu.choose(0)
  menu.chooseEntry(1)
  menu.chooseEntry(0)
  menu.close()
  expect(addToDefault.mock.calls).toEqual([[[1]]])
  expect(add).not.toHaveBeenCalled()
})

it('calls nobody when it closes without ticks or a choice, or is cancelled', () => {
  const { menu, add, view } = open()
  menu.choose(0)
  menu.close()
  menu.choose(1)
  const other = open()
  other.menu.choose(0)
  other.menu.chooseEntry(1)
  other.menu.cancel()
  expect([other.menu.isShown.value, other.add.mock.calls]).toEqual([false, []])
  expect(add).not.toHaveBeenCalled()
  expect(view).not.toHaveBeenCalled()
})
