import { expect, it } from 'vitest'
import { scaled } from '../core/price'
import type { RankRow } from '../net/records/rankRow'
import type { WarrantRow } from '../net/records/warrantRow'
import { rankColumns } from './rankColumns'
import { warrantColumns } from './warrantColumns'

it.each<[keyof typeof rankColumns, Partial<RankRow>, string, string?]>([
  ['Price', { latestPrice: scaled(12_345), prevClose: scaled(12_400) }, '12.345', 'fall'],
  ['VOL', { volume: 1_234_500, trdMarket: 'sh' }, '1.23萬手'],
  ['VOL', { volume: 1_234_500 }, '123.45萬'],
  ['VOL', { volume: 1_234_500, trdMarket: 'sh', kqCode: 'BK1001' }, '123.45萬'],
  ['P/E', { peStatic: -5000 }, '虧損'],
  ['P/E', { peStatic: 0 }, '0.00'],
  ['ShortPoolQuantity', { maxAvailable: 10_000_000 }, '>=1000.00萬'],
  ['ShortPoolQuantity', { maxAvailable: 9_999_999 }, '1000.00萬'],
  ['ShortIntRate', { feeRate: 0.025 }, '2.50%'],
  ['MarginRatio', { marginRatio: 60 }, '60.00%'],
  ['AStockChg Amount', { ahLastestPrice: scaled(1010), ahPreclose: scaled(1000) }, '+0.010', 'rose'],
  ['PREMIUMHA', { ahPriceSpreadRate: 250 }, '+2.50%'], // no rise
  ['hkStockPrice', { latestPrice: scaled(5000), pctChng: -10 }, '5.000', 'fall'],
])('shows %s of %o as %s', (name, fields, text, color = '') => {
  const row: RankRow = { trdMarket: 'hk', secuCode: '00001', chsNameAbbr: '', priceBase: 3, ...fields }
  const { format, tdClassName } = rankColumns[name]
  expect([format(row, 0, false), tdClassName?.(row)]).toEqual([text, color])
})

it.each<[keyof typeof warrantColumns, Partial<WarrantRow>, string]>([
  ['Price', { latest_price: 1250 }, '0.125'],
  ['Chg Amount', { price_change: 150 }, '+0.015'],
  ['PREMIUM', { premium: 0 }, '0.00%'],
  ['O/S', { outstanding_ratio: 123_400 }, '12.34%'],
  ['Moneyness', { moneyness: 512 }, '+5.12%'],
  ['VOL', { volume: 56_789 }, '5.68萬股'],
  ['MATURITY', { expire_date: 20260630 }, '2026-06-30'],
  ['CallLevel', {}, '--'],
])('shows %s of a warrant with %o as %s', (name, fields, text) => {
  const row: WarrantRow = { market: 'hk', code: '13000', name: '', ...fields }
  expect(warrantColumns[name].format(row, 0, false)).toBe(text)
})
