/*
 * Checks two steps by which a stock's figures come to the screen. First the market and type codes
 * pick a kind and a list of field names, then each name is read from a quote row as text and a
 * look. The rows are partial, so the cases also fix what shows when a figure is missing.
 */
import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { QuoteRow } from '../../net/records/quoteRow'
import { readField, type FieldName } from './fieldCatalogue'
import { fieldNamesOf, stockTypeOf } from './fieldLists'

// The market is part of the choice: type3 10104 is hkShares in hk but has no type in hkf. For sh
// and sz, listSector splits the one code 10101 three ways. A security without a type still gets
// five names.
it.each([
  ['hk', { type3: 10104 }, 'hkShares', 22],
  ['hk', { type2: 201, type3: 20107 }, 'hkShares', 22],
  ['hk', { type3: 50102 }, 'hkcfShares', 20],
  ['hk', { type3: 50103 }, 'hkCbbc', 20],
  ['hk', { type3: 50104 }, 'hkInbounds', 16],
  ['hk', { type3: 40101 }, undefined, 5],
  ['us', { type3: 10200 }, 'usAdr', 23],
  ['us', { type3: 60103 }, 'usIndex', 12],
  ['usoption', { type2: 504, type3: 50401 }, 'options', 20],
  ['sz', { type3: 10101, listSector: 3 }, 'szGem', 27],
  ['sh', { type3: 10101, listSector: 12 }, 'szKechuang', 25],
  ['sh', { type3: 10101, listSector: 1 }, 'szShares', 21],
  ['sg', {}, 'sgStocks', 26],
  ['sg', { type3: 20107 }, 'sgEntrust', 27],
  ['sg', { type3: 50501 }, 'sgPower', 19],
  ['hkf', { type3: 10104 }, undefined, 5],
])('shows of a security in %s with %j the figures of %s', (market, codes, type, length) => {
  expect(stockTypeOf({ market, ...codes })).toBe(type)
  expect(fieldNamesOf({ market, ...codes })).toHaveLength(length)
})

const prices = { priceBase: 3, preClose: scaled(10_000) }
// A price of 0 reads as missing, while a negative peTTM is told apart from a peTTM of 0. Raw
// numbers carry hidden decimals: volumeRatio 12_345 reads 1.2345 and cittThan 1234 reads 12.34%.
it.each<[FieldName, Partial<QuoteRow>, string]>([
  ['最高', { ...prices, high: scaled(10_500) }, '10.500'],
  ['最高', { ...prices, high: scaled(0) }, '--'],
  ['市盈率(TTM)', { peTTM: -5 }, '虧損'],
  ['市盈率(TTM)', { peTTM: 0 }, '--'],
  ['成交量', { market: 'sh', volume: 150_000, trdUnit: 100 }, '1500手'],
  ['成交量', { market: 'hk', volume: 150_000 }, '15.00萬股'],
  ['成交量', { market: 'hk' }, '--'],
  ['量比', { volumeRatio: 12_345 }, '1.2345'],
  ['是否盈利', { aStockFlag: 2 }, '否'],
  ['是否盈利', {}, '是'],
  ['同股同权', { aStockFlag: 4 }, '是'],
  ['距到期日', { remainingTime: 12 }, '還剩12天'],
  ['距到期日', { remainingTime: 0 }, '已到期'],
  ['距到期日', { remainingTime: -1 }, '已過期'],
  ['Delta', { delta: 5234 }, '0.523'],
  ['Delta', {}, '--'],
  ['平均价', { priceBase: 3, avg: scaled(9000), open: scaled(8000) }, '9.000'],
  ['委比', { pos: { cittThan: 1234 } }, '12.34%'],
  ['每手', { trdUnit: 100 }, '100股'],
  ['每手份数', { trdUnit: 100 }, '100'],
])('%s of %j reads %s', (name, quote, text) => {
  expect(readField(name, quote).value).toBe(text)
})

// With 10_000 as the close before, 10_001 rose and 9_999 fell; the close itself gets no look.
it('colours the prices of the day by the close before', () => {
  const looks = (['最高', '最低', '昨收'] as const).map(
    (name) => readField(name, { ...prices, high: scaled(10_001), low: scaled(9_999) }).look,
  )
  expect(looks).toEqual(['rose', 'fall', ''])
})
