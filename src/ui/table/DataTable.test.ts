/*
 * Mounts a table with a left and a right group of columns, and checks the text of its rows and the
 * events that clicks emit.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { TableColumn } from './column'
import DataTable from './DataTable.vue'

interface Stock {
  id: string
  price: number
}
const leftColumns: TableColumn<Stock>[] = [
  { key: 'seq', label: 'Seq', format: (_, index) => index + 1 },
  { key: 'id', label: 'Symbol' },
]
const rightColumns: TableColumn<Stock>[] = [{ key: 'price', label: 'Price', hasSort: true }]

it('shows rows that are not loaded yet, and a stock that is named twice', async () => {
  const [first, second] = [
    { id: 'A', price: 1 },
    { id: 'B', price: 2 },
  ]
  const table = mount(DataTable<Stock>, {
    props: { rows: [first, undefined, first], rowKey: ({ id }: Stock) => id, leftColumns, rightColumns },
  })
  const texts = () => table.findAll('.row').map((row) => row.text())
  // The sequence number comes from the index alone, so a row without data still shows its 2, with
  // dashes for the rest.
  expect(texts()).toEqual(['1A1', '2--', '3A1'])
  // Both A and B now occur twice, so `rowKey` does not give unique keys, and still no row may get
  // lost or keep old text.
  await table.setProps({ rows: [second, first, first, second] })
  expect(texts()).toEqual(['1B2', '2A1', '3A1', '4B2'])
  await table.findAll('.row')[3]!.trigger('click')
  expect(table.emitted('update:selected')).toEqual([['B']])
})

it('sorts highest first, and without an order of its own only between the two', async () => {
  const table = mount(DataTable<Stock>, {
    props: { rows: [], rowKey: ({ id }: Stock) => id, leftColumns, rightColumns, hasNoSort: true },
  })
  // No `sort` is passed, so the table itself has to remember where it is in the cycle: -1, 1, 0
  // and again -1.
  for (let i = 0; i < 4; i++) await table.get('button').trigger('click')
  await table.setProps({ hasNoSort: false, sort: { column: 'price', order: 1 } })
  // From order 1 the next click goes straight back to -1, since 0 is left out without `hasNoSort`.
  await table.get('button').trigger('click')
  const orders = table.emitted('update:sort')!.map(([sort]) => (sort as { order: number }).order)
  expect(orders).toEqual([-1, 1, 0, -1, -1])
})
