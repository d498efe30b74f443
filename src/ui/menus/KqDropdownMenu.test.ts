import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import KqDropdownMenu from './KqDropdownMenu.vue'

const entries = () => [...document.querySelectorAll<HTMLElement>('.level-menu li')]

it('marks the level, also when that is a text, and tells its host each choice, also of the present level', async () => {
  const menuList = [5, 10].map((value) => ({ value, label: `${value}` }))
  const menu = mount(KqDropdownMenu, { props: { level: '10', menuList: [] }, attachTo: document.body })
  await menu.get('button').trigger('click')
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(entries()).toEqual([])

  await menu.setProps({ menuList })
  await menu.get('button').trigger('click')
  await vi.waitFor(() => expect(entries()).toHaveLength(2))
  expect(entries().map((entry) => entry.classList.contains('is-chosen'))).toEqual([false, true])
  for (const entry of entries()) entry.click()
  expect(menu.emitted('handleCommand')).toEqual([[5], [10]])
  expect(menu.text()).toBe('10')
  menu.unmount()
})
