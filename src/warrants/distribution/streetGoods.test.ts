import { expect, it, vi } from 'vitest'
import { scaled } from '../../core/price'
import { derivativeApi, type StreetGoodsDetails } from '../../net/calls/derivativeApi'
import { HttpClient } from '../../net/http/httpClient'
import { hedgeRatio, largestOf, toRows } from './streetGoods'

const aCell = (part = {}) => ({
  prcLower: scaled(96_500),
  prcUpper: scaled(97_000),
  outstanding: 152_340,
  change: 12_000,
  ...part,
})

it('tells of each range of call prices what is held, and what is special about it', () => {
  const rows = toRows(
    [
      aCell({ heavyCargo: true, maxIncrease: true }),
      aCell({ outstanding: 8800, change: -350, heavyCargo: true }),
      aCell({ outstanding: 0, change: 0 }),
    ],
    3,
  )
  expect(rows.map(({ range, text, mark }) => [range, text, mark])).toEqual([
    ['96.5~97', '1523.4[+120.0]', '重貨區/最多新增'],
    ['96.5~97', '88.0[-3.5]', '重貨區'],
    ['96.5~97', '0.0[0.0]', ''],
  ])
  expect([largestOf(rows, []), largestOf([], [])]).toEqual([1523.4, 0])
})

it('compares the two sides, unless one is empty', () => {
  const ratio = (bullRatio: number, bearRatio: number) =>
    hedgeRatio({ bullRatio, bearRatio } as StreetGoodsDetails)
  expect([ratio(6543, 3457), ratio(10_000, 0)]).toEqual(['1.9:1.0', '--'])
})

it('offers only widths and days that are some: with another one the window would hang', async () => {
  const client = HttpClient.prototype as unknown as { send(): Promise<unknown> }
  vi.spyOn(client, 'send').mockResolvedValue({
    priceBase: '1',
    range: [1000, null, '2000', '--'],
    date: [null, 20261230],
  })
  const ranges = await derivativeApi.callPriceRanges({ market: 'hk', symbol: 'HSI' })
  expect(ranges).toEqual({ priceBase: 1, range: [1000, 2000], date: ['20261230'] })
})
