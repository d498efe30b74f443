import { expect, it } from 'vitest'
import { moveGroup, orderColumns } from './columnOrder'

const columns = [
  { key: 'a' },
  { key: 'price', name: 'average' },
  { key: 'price', name: 'latest' },
  { key: 'b' },
]

it.each([
  ['nothing stored', undefined, 'a average latest b'],
  ['a name twice and one of no column', 'b|gone|a|b', 'b a average latest'],
  ['columns that share a field', 'latest|average', 'latest average a b'],
])('orders columns by %s', (_, stored, order) => {
  const names = orderColumns(columns, stored).map(({ key, name }) => name ?? key)
  expect(names.join(' ')).toBe(order)
})

it.each([
  ['a row to the end', 0, 4, 'B b b C A'],
  ['a row with what belongs to it', 1, 0, 'B b b A C'],
  ['a part with the whole', 3, 4, 'A C B b b'],
  ['a row into a group, which stays whole', 4, 2, 'A C B b b'],
])('moves %s', (_, from, to, order) => {
  const rows = [...'ABbbC'].map((name) => ({ name }))
  const moved = moveGroup(rows, from, to, ({ name }) => name === 'b')
  expect(moved.map(({ name }) => name).join(' ')).toBe(order)
})
