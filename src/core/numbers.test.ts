import { expect, it } from 'vitest'
import { formatNumberComma, numberFormat, roundToFixed, thousandsFormat } from './numbers'

it.each([
  [1234567.891, { decimal: 2 }, '1,234,567.89'],
  [12, { minDecimal: 2 }, '12.00'],
  ['1.5', { minDecimal: 2 }, '1.50'],
  [1.23456, { minDecimal: 2 }, '1.23456'],
  [-1234.5, { hasSign: true }, '-1,234.5'],
  [5, { hasSign: true }, '+5'],
  ['', { def: '--' }, '--'],
  [0, { def: '--' }, '0'],
  ['n/a', {}, ''],
])('formatNumberComma(%j, %j)', (value, options, text) => {
  expect(formatNumberComma(value, options)).toBe(text)
})

it.each([
  [1234567.5, undefined, '1,234,567.50'],
  [0, undefined, '0.00'],
  [0, 0, '0'],
  [-1234, 0, '-1,234'],
  [undefined, undefined, ''],
  [NaN, undefined, ''],
])('thousandsFormat(%j, %j)', (value, decimals, text) => {
  expect(thousandsFormat(value, decimals)).toBe(text)
})

it.each([
  [1.1, 2, '1.10'],
  [2.007, 3, '2.007'],
  [1.101, 2, '1.11'],
  [0.07, 2, '0.07'],
  [-1.109, 2, '-1.10'],
  [1234.5, 0, '1,235'],
  ['HK$ 1,234.001', 2, '1,234.01'],
  ['none', 2, '0.00'],
  [1e-7, 3, '0.001'],
])('numberFormat(%j, %j) rounds up', (value, decimals, text) => {
  expect(numberFormat(value, decimals)).toBe(text)
})

it.each([
  [1.005, 2, true, '1.00'],
  [2, 3, true, '2.000'],
  [2.5, 0, false, '3'],
  [-2.5, 0, false, '-2'],
  [1.1, 3, false, '1.1'],
  ['3', 2, true, '--'],
  [-9.518e-8, 3, true, '0.000'],
  [Infinity, 2, true, '--'],
])('roundToFixed(%j, %j, %j)', (value, decimals, pad, text) => {
  expect(roundToFixed(value, decimals, pad)).toBe(text)
})
