import { expect, it } from 'vitest'
import { orderColumns } from './columnOrder'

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
