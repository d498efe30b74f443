import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useOptionalStore } from '../../core/store/optional'
import { $bus } from '../../core/bus'
import { useSelection } from './useSelection'

it('stays with the chosen stock, moves by keys, and is the current stock at once', async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  const stocksOf = (symbols: string) => [...symbols].map((symbol) => ({ market: 'hk', symbol }))
  const rows = ref(stocksOf('abc'))
  const open = vi.fn()
  const settled = vi.fn()
  $bus.$on('quote-list-select-stock', settled)
  const scope = effectScope()
  const { selected, selectFirst } = scope.run(() =>
    useSelection(() => rows.value, {
      idOf: ({ market, symbol }) => market + symbol,
      scrollToRow: () => {},
      open,
    }),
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

  expect(useOptionalStore().stockId).toBe('hkb')
  expect(settled).not.toHaveBeenCalled()
  vi.advanceTimersByTime(300)
  expect(settled.mock.calls).toEqual([['hkb']])
  expect(await see(selectFirst)).toBe('hkc')
  scope.stop()
  expect(await see(press('ArrowDown'))).toBe('hkc')
})
