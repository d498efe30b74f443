import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useOptionalStore } from '../../core/store/optional'
import { useSelection } from './useSelection'

it('stays with the chosen stock, moves by keys, and tells the window once the user has settled', async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  const stocksOf = (symbols: string) => [...symbols].map((symbol) => ({ market: 'hk', symbol }))
  const rows = ref(stocksOf('abc'))
  const open = vi.fn()
  const scope = effectScope()
  const { selected, selectFirst } = scope.run(() =>
    useSelection(() => rows.value, { scrollToRow: () => {}, open }),
  )!
  async function see(act: () => void) {
    act()
    await nextTick()
    return selected.value
  }
  const press = (key: string) => () => void window.dispatchEvent(new KeyboardEvent('keydown', { key }))

  expect(await see(press('ArrowUp'))).toBe('hka')
  expect(await see(() => (rows.value = stocksOf('cab')))).toBe('hkc')
  expect(await see(press('ArrowDown'))).toBe('hka')
  expect(await see(() => (rows.value = stocksOf('cba')))).toBe('hka')
  expect(await see(press('ArrowDown'))).toBe('hka')
  expect(await see(() => (rows.value = stocksOf('cb')))).toBe('hkb')
  press('Enter')()
  expect(open).toHaveBeenCalledWith({ market: 'hk', symbol: 'b' })

  expect(useOptionalStore().stockId).toBe('')
  vi.advanceTimersByTime(300)
  expect(useOptionalStore().stockId).toBe('hkb')
  expect(await see(selectFirst)).toBe('hkc')
  scope.stop()
  expect(await see(press('ArrowDown'))).toBe('hkc')
})
