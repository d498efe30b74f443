import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest'
import type * as Formatters from './formatters'
import {
  bigNumberUnit,
  formatBigNumberBrief,
  formatBigNumberEn,
  formatBigNumberValue,
  formatPercent,
  formatPriceByType,
  formatStockPrice,
  riseFallClass,
  toFixedByBase,
} from './formatters'

const MISSING = 999999.999999

it.each([
  [1234, { base: 2 }, '0.12%'],
  [0.0123, { base: -4 }, '1.23%'],
  [-250, {}, '-2.50%'],
  [0.001, { hasSign: true }, '+0.00%'],
  ['125', { base: '' }, '1.25%'],
  [MISSING, { def: '' }, '--'],
  [undefined, { def: 'n/a' }, 'n/a'],
])('formatPercent(%j, %j)', (value, options, text) => {
  expect(formatPercent(value, options)).toBe(text)
})

it.each([
  [388600, { base: 3 }, '388.600'],
  [2.5, { decimal: 0 }, '3'],
  [1.005, { decimal: 2 }, '1.00'],
  [-0.5, { hasSign: true, decimal: 1 }, '-0.5'],
  ['', {}, '--'],
  ['--', {}, '--'],
  [null, { def: '' }, ''],
  [MISSING, {}, '--'],
])('formatStockPrice(%j, %j)', (value, options, text) => {
  expect(formatStockPrice(value, options)).toBe(text)
})

describe.each([
  ['1', ['1.23亿', '-1.23万', '12.35万亿股', '999', '1234.5678', '1234.57万']],
  ['2', ['1.23億', '-1.23萬', '12.35萬億股', '999', '1234.5678', '1234.57萬']],
  ['3', ['123.46M', '-12.35K', '12345.68B', '999', '1.23K', '12.35M']],
])('formatBigNumber in language %s', (langType, texts) => {
  let formatters: typeof Formatters
  beforeAll(async () => {
    localStorage.setItem('settings.langType', JSON.stringify({ value: langType, time: null }))
    vi.resetModules()
    formatters = await import('./formatters')
  })
  afterAll(() => localStorage.clear())

  it('uses its units', () => {
    const { bigNumberUnit, formatBigNumber, formatBigNumberBrief, formatBigNumberValue } = formatters
    expect([
      formatBigNumber(123456789),
      formatBigNumber(-12345, { hasSign: true }),
      formatBigNumber(12345678900000000, { base: 3, unit: '股' }),
      formatBigNumber(999, { unit: '股' }),
      formatBigNumber(1234.5678),
      formatBigNumberValue(12345678) + bigNumberUnit(12345678),
    ]).toEqual(texts)
    expect(formatBigNumberBrief(12345.678, { base: '1' })).toBe(texts[5])
    expect(formatBigNumber(null, { def: '' })).toBe('')
    expect(formatBigNumber(NaN, { def: '' })).toBe('--')
  })
})

it('splits an amount into digits and unit', () => {
  const parts = (value: number | null) => [
    formatBigNumberValue(value, { base: 2 }),
    bigNumberUnit(value, { base: 2 }),
  ]
  expect(parts(-1234567800)).toEqual(['-1234.57', '萬'])
  expect(parts(12345)).toEqual(['123.45', ''])
  expect(parts(null)).toEqual(['--', ''])
})

it.each([
  [12345, '1', '1234.50萬'],
  [-123, '2', '-1.23億'],
  [12345, undefined, '1.23萬'],
  [12, '9', '12'],
  [2.01, '1', '2010'],
  ['n/a', '0', '--'],
])('formatBigNumberBrief(%j, base %j)', (value, base, text) => {
  expect(formatBigNumberBrief(value, { base })).toBe(text)
})

it('counts in K, M and B in every language where asked to', () => {
  expect(formatBigNumberEn(1_250_000, { hasSign: true })).toBe('+1.3M')
  expect(formatBigNumberEn(99_900, { base: 2 })).toBe('999')
})

it('fixes prices by their base and kind', () => {
  expect(toFixedByBase(12500, 3)).toBe('12.500')
  expect(toFixedByBase(9994, 4, 4)).toBe('0.9994')
  expect(toFixedByBase(undefined, 3)).toBe('')
  expect(toFixedByBase('--', 3)).toBe('--')
  expect(formatPriceByType('0.5', 1, 'US')).toBe('0.5000')
  expect(formatPriceByType(0.5, 1)).toBe('0.500')
  expect(formatPriceByType(1234.567, 2)).toBe('1234.57')
  expect(formatPriceByType(1234.567, 3)).toBe('1235')
  expect(formatPriceByType('', 1)).toBe('')
})

it.each([
  [0.5, 'rose'],
  ['+0.5%', ''],
  [-1, 'fall'],
  ['-0.00', 'fall'],
  ['0.00', 'zero'],
  [0, 'zero'],
  ['word', ''],
  [MISSING, ''],
  [undefined, ''],
])('riseFallClass(%j)', (change, name) => {
  expect(riseFallClass(change)).toBe(name)
})
