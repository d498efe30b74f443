/*
 * Checks the plain functions beneath the chain table, without mounting anything or asking the
 * server. Replies become expiries, rows and quotes, and quotes become the texts and colours of
 * cells. The numbers are scaled integers as in a reply, so each expected text also pins down the
 * base that is applied.
 */
import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { OptionQuote } from '../../net/records/optionChain'
import { ChainSide, inTheMoney, readChain, underlyingIdOf } from './chainRows'
import { colourOf, usOptionColumnCatalogue } from './columns'
import { expiryKey, separateSeries } from './expiries'

it('lists a day on which both series end once for each, the standard one first', () => {
  const expiry = (maturityDate: number, maturityPeriodType: number) => ({
    maturityDate,
    maturityPeriodType,
    remainingTime: 3,
  })
  // Type 0 stands for both series and is split into 2 and 1; type 1 passes unchanged.
  const list = separateSeries([expiry(20240119, 0), expiry(20240126, 1)])
  expect(list.map(expiryKey)).toEqual(['2_20240119', '1_20240119', '1_20240126'])
})

it('makes a row of each strike, whichever contracts it has', () => {
  const call = { code: 'C1', priceBase: 2, CAFlag: false }
  const put = { code: 'P1', priceBase: 2, CAFlag: true }
  const rowList = [
    { strikePrice: scaled(150_000), callData: call, putData: put },
    { strikePrice: scaled(155_000), putData: put },
    { strikePrice: scaled(160_000) },
  ]
  const { rows, quotes } = readChain({ priceBase: 3, rowList })
  // The call's CAFlag goes before the put's, so the first row is false although its put has true.
  // The put decides only where there is no call.
  expect(rows.map(({ call, put, CAFlag }) => [call, put, CAFlag])).toEqual([
    ['C1', 'P1', false],
    ['', 'P1', true],
    ['', '', false],
  ])
  // Quotes are listed strike by strike, call before put, and a repeated contract is kept twice.
  expect(quotes).toEqual([call, put, put])
  expect(readChain({ priceBase: 3 }).rows).toEqual([])

  const sides = [ChainSide.call, ChainSide.put] as const
  const money = (price: number) => sides.map((side) => inTheMoney(rows[0]!, side, price))
  // The strike is 150_000 at base 3, that is 150. Any comparison with NaN is false, so an unknown
  // price puts neither side in the money.
  expect([money(NaN), money(149.99), money(150)]).toEqual([
    [false, false],
    [false, true],
    [true, false],
  ])
})

// The symbol is whatever stands before the first digit, so a code that starts with a digit yields
// nothing.
it.each([
  ['usoptionAAPL240119C150000', 'usAAPL'],
  ['usAAPL', 'usAAPL'],
  ['usoption1A240119C150000', undefined],
])('finds the underlying of %s', (id, underlying) => expect(underlyingIdOf(id)).toBe(underlying))

// Where no colour is given none is expected, and the stock costs 200. For the mid price, the close
// before was 210 - 15 = 195, so 200 is a rise.
it.each<[name: string, Partial<OptionQuote>, text: string, colour?: string, stockPrice?: number]>([
  ['最新价', { latestPrice: scaled(1234), netchng: scaled(-5) }, '12.340', 'fall'],
  ['涨跌幅', { pctchng: 1234 }, '+12.34%', 'rose'],
  ['隐含波动率', { impliedVolatility: 3456 }, '34.56%'],
  ['Delta', { delta: -2500 }, '-0.250'],
  ['Delta', {}, '--'],
  ['总未平仓', { openInt: 12_345 }, '12345'],
  ['合约规模', {}, '--'],
  ['标记价', { bidPrice: scaled(100), askPrice: scaled(201) }, '1.505'],
  ['标记价', { bidPrice: scaled(100) }, '--'],
  ['到盈亏平衡点', { midPrice: scaled(200), breakEvenPointMid: scaled(18_000) }, '10.00%'],
  ['到盈亏平衡点', { midPrice: scaled(200), breakEvenPointMid: scaled(18_000) }, '--', '', NaN],
  ['中间价', { midPrice: scaled(200), latestPrice: scaled(210), netchng: scaled(15) }, '2.000', 'rose'],
])('shows %s of %o as %s', (name, fields, text, colour = '', stockPrice = 200) => {
  const column = usOptionColumnCatalogue.get(name)!
  const quote = { code: 'C1', priceBase: 2, ...fields }
  expect([column.formatter(quote, stockPrice), colourOf(column, quote)]).toEqual([text, colour])
})
