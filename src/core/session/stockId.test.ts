import { expect, it } from 'vitest'
import { parseStockIdStr } from './stockId'

it.each([
  ['hk00700', 'hk', '00700'],
  ['USAAPL', 'us', 'AAPL'],
  ['usoptionAAPL230120C150000', 'usoption', 'AAPL230120C150000'],
  ['OPAAPL230120C150000', 'usoption', 'AAPL230120C150000'],
  ['hkfHSI2401', 'hkf', 'HSI2401'],
  ['sgt000001', 'sz', '000001'],
  ['hgt600000', 'sh', '600000'],
  ['ssb900901', 'ssb', '900901'],
  ['sgT82U', 'sg', 'T82U'],
  ['OTHERx1', 'other', 'x1'],
])('reads %s', (stockId, market, symbol) => {
  expect(parseStockIdStr(stockId)).toEqual({ market, symbol, greyMarket: 100 })
})
