import { nextTick, shallowRef } from 'vue'
import { afterEach, expect, it } from 'vitest'
import { useColumnWidths } from './useColumnWidths'

const columns = [{ key: 'name', width: 120 }, { key: 'price', width: 80 }, { key: 'volume' }]

afterEach(() => localStorage.clear())

it('keeps the widths that the user chose, and only those', async () => {
  const shown = shallowRef(columns)
  const { widths, setWidth, save } = useColumnWidths(shown, 'widths')
  setWidth(1, 95.6)
  setWidth(2, -40)
  save()
  expect(widths.value).toEqual([120, 96, 10])
  expect(localStorage.getItem('widths')).toBe('|96|10')
  expect(useColumnWidths(columns, 'widths').widths.value).toEqual([120, 96, 10])

  shown.value = [columns[2]!, columns[0]!, columns[1]!]
  await nextTick()
  expect(localStorage.getItem('widths')).toBe('10||96')
})

it('stands what others have stored', () => {
  localStorage.setItem('widths', '|abc|150|70')
  expect(useColumnWidths(columns, 'widths').widths.value).toEqual([120, 80, 150])
})
