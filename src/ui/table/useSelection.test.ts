import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useOptionalStore } from '../../core/session/optional'
import { isStockChosen } from '../useNoStock'
import { useSelection } from './useSelection'

it('stays with the chosen stock, moves by keys, and is the current stock at once', async () => {
  setActivePinia(createPinia())
  const stocksOf = (symbols: string) => [...symbols].map((symbol) => ({ market: 'hk', symbol }))
  const rows = ref(stocksOf('abc'))
  const open = vi.fn()
  const useTable = () =>
    useSelection(() => rows.value, {
      idOf: ({ market, symbol }) => market + symbol,
      scrollToRow: () => {},
      pageSize: () => 2,
      open,
    })
  const scope = effectScope()
  const { selected, selectFirst } = scope.run(useTable)!
  async function see(act: () => void) {
    act()
    await nextTick()
    return selected.value
  }
  const press = (key: string) => () => void window.dispatchEvent(new KeyboardEvent('keydown', { key }))

  expect(selected.value).toBe('hka')
  expect(await see(() => (rows.value = stocksOf('cab')))).toBe('hka')
  expect(await see(press('ArrowDown'))).toBe('hkb')
  expect(await see(press('ArrowUp'))).toBe('hka')
  rows.value = stocksOf('abcdef')
  const reached = []
  for (const key of ['End', 'PageUp', 'ArrowUp', 'PageUp', 'PageDown', 'Home'])
    reached.push(await see(press(key)))
  expect(reached).toEqual(['hkf', 'hkd', 'hkc', 'hka', 'hkc', 'hka'])
  expect(await see(() => (rows.value = stocksOf('cba')))).toBe('hka')
  expect(await see(press('ArrowDown'))).toBe('hka')
  expect(await see(() => (rows.value = stocksOf('cb')))).toBe('hkb')
  press('Enter')()
  expect(open).toHaveBeenCalledWith({ market: 'hk', symbol: 'b' })

  expect(useOptionalStore().stockId).toBe('hkb')
  expect(await see(selectFirst)).toBe('hkc')
  scope.stop()
  expect(await see(press('ArrowDown'))).toBe('hkc')

  useOptionalStore().UPDATE_OPTIONAL_STOCKID('hkb')
  const later = effectScope()
  expect(later.run(useTable)!.selected.value).toBe('hkb')
  later.stop()
})

it('keeps to its stock in a ranking, where no other may take its place', async () => {
  setActivePinia(createPinia())
  useOptionalStore().UPDATE_OPTIONAL_STOCKID('hkz')
  const rows = ref<string[]>([])
  const canChangeStore = ref(false)
  const scope = effectScope()
  const { selected, selectFirst } = scope.run(() =>
    useSelection(() => rows.value, {
      idOf: (id) => id,
      scrollToRow: () => {},
      pageSize: () => 2,
      open: () => {},
      isRanked: true,
      canChangeStore: () => canChangeStore.value,
    }),
  )!
  async function see(act: () => void) {
    act()
    await nextTick()
    return [selected.value, useOptionalStore().stockId]
  }
  expect(await see(() => (rows.value = ['hka', 'hkb', 'hkc']))).toEqual(['hka', 'hkz'])
  canChangeStore.value = true
  expect(await see(() => (rows.value = ['hkb', 'hka', 'hkc']))).toEqual(['hka', 'hkz'])
  expect(await see(() => (rows.value = ['hkb', 'hkc', 'hkd']))).toEqual([undefined, 'hkz'])
  const press = () => window.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown' }))
  expect(await see(press)).toEqual(['hkd', 'hkd'])
  expect(await see(selectFirst)).toEqual(['hkb', 'hkb'])

  expect(isStockChosen()).toBe(true)
  await see(() => (rows.value = []))
  expect(isStockChosen()).toBe(false)
  scope.stop()
  expect(isStockChosen()).toBe(true)
})

it('beside another stock only what the user chooses becomes the current one', async () => {
  setActivePinia(createPinia())
  const store = useOptionalStore()
  store.UPDATE_OPTIONAL_STOCKID('hkz')
  const rows = ref<(string | undefined)[]>([])
  const open = vi.fn()
  const scope = effectScope()
  const { selected } = scope.run(() =>
    useSelection(() => rows.value, {
      idOf: (id) => id,
      scrollToRow: () => {},
      pageSize: () => 2,
      open,
      isRanked: true,
      lit: 'hkb', // he comes back from it
      isBeside: () => true,
    }),
  )!
  rows.value = ['hka', 'hkb']
  await nextTick()
  expect([selected.value, store.stockId]).toEqual(['hkb', 'hkz'])
  selected.value = 'hkb'
  expect(store.stockId).toBe('hkb')

  // A key leads to a row that is still to be loaded.
  rows.value = ['hka', 'hkb', undefined, undefined, undefined]
  for (const key of ['End', 'ArrowUp', 'Enter']) window.dispatchEvent(new KeyboardEvent('keydown', { key }))
  await nextTick()
  expect([selected.value, open.mock.calls]).toEqual([undefined, []])
  rows.value = [undefined, undefined, 'hkc', 'hkd', 'hke']
  await nextTick()
  expect([selected.value, store.stockId]).toEqual(['hkd', 'hkd'])
  scope.stop()
})
