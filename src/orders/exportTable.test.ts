import { expect, it } from 'vitest'
import type { OrderRecord } from '../net/trade/orderRecords'
import { todayOrderColumns } from './columns/orderColumns'
import { writeTable } from './exportTable'

it('writes what the cells say, and nothing of what is drawn', () => {
  const order = {
    market: 'HK',
    symbol: '08500',
    symbolName: 'A&B "Air" <i>',
    tradePeriod: 'G',
    entrustProp: 'MKT',
    entrustQty: 1200,
  } as OrderRecord
  const columns = todayOrderColumns().slice(0, 8)
  const write = (cells: string[]) => cells.map((cell) => `"\t${cell}"`).join(',')
  const header = write(columns.slice(1).map(({ label }) => label))
  const cells = write(['A&B ""Air"" <i>', '--', '08500暗', '--', '市價', '--', '1,200'])
  expect(writeTable(columns, [order])).toBe(`${header}\r\n${cells}`)
  expect(writeTable(columns, [])).toBe(header)
})
