/*
 * Mounts TableBase with a short list of orders, acts as the user or the owner would, and compares
 * the rows shown and the events emitted. `show` builds the table for each test, takes props that
 * replace its defaults, and returns lookups that read the page anew at each call. Changes of props
 * are awaited, because Vue renders them later. Tests in which the time between clicks counts run
 * on fake timers and restore the real ones at their end.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { $settingsStore } from '../../core/settings/settings'
import DataTable from './DataTable.vue'
import TableBase from './TableBase.vue'
import type { TableBaseColumn } from './tableBaseColumn'

interface Order {
  id: string
  market: string
  symbol: string
  price: number
}
const order = (id: string, part: Partial<Order> = {}): Order => ({
  id,
  market: 'hk',
  symbol: `0${id}`,
  price: 10,
  ...part,
})

const leftColumns: TableBaseColumn<Order>[] = [
  {
    key: 'operateBtnList',
    label: 'Operate',
    operateBtnList: () => [{ key: 'cancel', btnName: 'Cancel', className: 'blueClass' }],
  },
  { key: 'symbol', label: 'Symbol' },
]
const rightColumns: TableBaseColumn<Order>[] = [
  { key: 'price', label: 'Price', hasSort: true, canStep: () => true },
  { key: 'market', label: 'Market' },
]

function show(props = {}) {
  const table = mount(TableBase<Order>, {
    props: {
      fetchList: [order('1'), order('2'), order('3')],
      rowKey: ({ id }: Order) => id,
      leftColumns,
      rightColumns,
      ...props,
    },
    attachTo: document.body,
  })
  return {
    table,
    // Finds the first button with that text, so for one that each row has it is the first row's.
    button: (name: string) => table.findAll('button').find((one) => one.text() === name)!,
    highlighted: () => table.findAll('[aria-selected=true]').map((row) => row.get('.left').text()),
  }
}

// Tables are attached to the body, where the next test's search of the document could otherwise
// find what an earlier one left.
afterEach(() => document.body.replaceChildren())

it('keeps the highlight on its record, whatever the order of the list, and tells why it goes', async () => {
  const { table, highlighted } = show()
  expect(highlighted()).toEqual(['Cancel01'])
  await table.findAll('[role=row]')[2]!.trigger('click')
  await table.setProps({ fetchList: [order('3'), order('2'), order('1')] })
  expect(highlighted()).toEqual(['Cancel02'])
  await table.setProps({ fetchList: [order('3'), order('1')] })
  expect(highlighted()).toEqual(['Cancel03'])
  expect(table.emitted('update:selected')).toEqual([['1'], ['2'], ['3']])
  // `choose` carries a record only for the user's own click. The first highlight, and the one that
  // falls back to the top row when order 2 disappears, come with undefined.
  expect(table.emitted('choose')).toEqual([[undefined], [order('2')], [undefined]])
})

it('keeps rows where the user drags them until he sorts the list, also by what it is sorted by anyway', async () => {
  const { table } = show()
  const symbols = () => table.findAll('.left').flatMap((row) => row.text().match(/\d+/) ?? [])
  // Stands in for a real drag: the first row goes to the last position.
  table.getComponent(DataTable).vm.$emit('move-row', 0, 2)
  await nextTick()
  expect(symbols()).toEqual(['02', '03', '01'])
  // The prices are equal, so sorting can't tell the rows apart, and what returns is the order of
  // `fetchList`.
  await table.setProps({ sort: { column: 'price', order: 1 } })
  expect(symbols()).toEqual(['01', '02', '03'])
})

it('reports what the user asks for', async () => {
  vi.useFakeTimers()
  const { table, button } = show()
  await button('Cancel').trigger('click')
  for (let i = 0; i < 2; i++) await button('+').trigger('click')
  await button('Price').trigger('click')
  await button('Price').trigger('click')

  expect(table.emitted('handleClickTableColumnLeftHref')).toEqual([['cancel', order('1')]])
  // Two clicks on + with no time between them give a single report.
  expect(table.emitted('plusHandle')).toEqual([['price', order('1')]])
  expect(table.emitted('update:sort')).toEqual([
    [{ column: 'price', order: -1 }],
    [{ column: 'price', order: 1 }],
  ])
  expect(table.emitted('selectedStock')!.at(-1)).toEqual([order('1')])
  vi.useRealTimers()
})

it('neither steps nor cancels an order that has just taken the place of another', async () => {
  vi.useFakeTimers()
  const { table } = show()
  await table.setProps({ fetchList: [order('1'), order('3')] })
  const press = (button: string) => {
    const click = new MouseEvent('click', { detail: 1, bubbles: true })
    // The event gets its time from the faked clock, so that advancing the timers also sets the
    // presses apart.
    Object.defineProperty(click, 'timeStamp', { value: performance.now() })
    table.findAll(button)[1]!.element.dispatchEvent(click)
  }
  // Presses fall 0, 300, 1000 and 1900 ms after the first, and none of them may step the price.
  // The one after the loop, at 3000 ms, does.
  for (const wait of [300, 700, 900, 1100]) {
    press('.blueClass')
    press('.plus')
    expect(table.emitted('plusHandle')).toBeUndefined()
    vi.advanceTimersByTime(wait)
  }
  press('.plus')
  expect(table.emitted('plusHandle')).toEqual([['price', order('3')]])
  // Two of the four presses on Cancel get through, so cancelling is held back for less time than
  // stepping. Both name order 3, which now stands in the second row.
  expect(table.emitted('handleClickTableColumnLeftHref')).toEqual([
    ['cancel', order('3')],
    ['cancel', order('3')],
  ])
  vi.useRealTimers()
})

it('shows columns in the stored order, and server text as text', () => {
  // `gone` names no column and is passed over; `price` is not in the stored order and comes after
  // those that are.
  $settingsStore.put('gallery-order', 'market|gone')
  const { table } = show({
    sortLocalStorageKey: 'gallery-order',
    fetchList: [order('1', { market: '<b>hk</b>' })],
  })
  expect(table.findAll('.header .right .cell').map((cell) => cell.text())).toEqual(['Market', 'Price'])
  // Had the market been inserted as HTML, the text would read just hk, without the tags.
  expect(table.get('.row .right').text()).toContain('<b>hk</b>')
})

it('opens the menu of a row, unless that has nothing to offer', async () => {
  const operateList = ({ id }: Order) => (id === '1' ? [{ btnName: 'Details', btnTag: 'detail' }] : [])
  const { table } = show({ leftColumns: [{ ...leftColumns[0]!, operateList }] })
  // Searches the whole document, so the menu is found even if it is drawn outside the table.
  const menuItem = () => document.querySelector<HTMLElement>('[role=menuitem]')

  await table.findAll('.row')[1]!.trigger('contextmenu')
  expect(menuItem()).toBeNull()

  await table.findAll('.row')[0]!.trigger('contextmenu')
  menuItem()!.click()
  // The event names the entry by its `btnTag`, not by the label that the user sees.
  expect(table.emitted('btnClickHandler')).toEqual([[order('1'), 'detail']])
})
