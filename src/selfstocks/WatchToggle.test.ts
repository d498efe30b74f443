/*
 * Mounts the toggle with a mocked addSelfStock, then swaps its stock while the popover is in use,
 * and reads from the recorded calls which stock and groups were passed on.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { ElPopover } from 'element-plus'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { useSelfStockStore } from '../core/session/selfStock'
import { addSelfStock } from './selfStock'
import WatchToggle from './WatchToggle.vue'

vi.mock('./selfStock', () => ({ addSelfStock: vi.fn(), needSelfStock: vi.fn() }))

it('puts the stock that was added, not the one on screen by then, into the groups ticked', async () => {
  setActivePinia(createPinia())
  useSelfStockStore().UPDATE_SELF_DATA({ version: 1, group: [{ gid: 11, gname: 'Mine', list: [] }] })
  const props = { stock: { market: 'us', symbol: 'AAPL' } }
  const toggle = mount(WatchToggle, { props, attachTo: document.body })
  const enter = new KeyboardEvent('keydown', { code: 'Enter', bubbles: true, cancelable: true })
  expect(toggle.find('button').element.dispatchEvent(enter)).toBe(true) // the browser makes a click of it
  // A key event made by a script triggers no click of its own, so the click is sent separately.
  await toggle.find('button').trigger('click')
  await toggle.setProps({ stock: { market: 'us', symbol: 'MSFT' } })
  document.querySelector<HTMLInputElement>('.el-checkbox input')?.click()
  await flushPromises()
  // Leaving is announced twice, yet two calls are expected in all: one without groups and one with
  // group 11. A repeated event must not save the ticks again.
  for (const _time of ['closed', 'closed again']) toggle.findComponent(ElPopover).vm.$emit('before-leave')
  expect(vi.mocked(addSelfStock).mock.calls.map(([stock]) => [stock.symbol, stock.gids])).toEqual([
    ['AAPL', undefined],
    ['AAPL', [11]],
  ])
})
