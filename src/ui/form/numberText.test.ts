import { expect, it } from 'vitest'
import { figureOf, keepFigure, readFigure } from './numberText'

it.each([
  ['1a2..3.4', undefined, '12.34'],
  ['-3.1.4', undefined, '3.14'],
  ['１０。５', 4, '10.5'],
  ['0.123456', 3, '0.123'],
  ['12.', 4, '12.'],
  ['1,200', 0, '1200'],
  ['100.5', 0, '100.'],
])('%s with at most %s decimals is %s', (text, decimals, kept) => {
  expect(keepFigure(text, decimals)).toBe(kept)
})

it.each([
  ['', ''],
  ['.', ''],
  ['.5', '0.5'],
  ['5.', '5'],
  ['007', '7'],
  ['000', '0'],
  ['00.50', '0.50'],
])('%j on its way to a figure means %j', (typed, figure) => expect(figureOf(typed)).toBe(figure))

it.each([
  ['1,250', 1147, '1250'],
  ['1,250', 949, '1250'],
  ['1,250', undefined, '1250'],
  ['1,250', 1.2, '1.250'],
  ['1,250.5', 1.2, '1250.5'],
  ['1,234,567', 1.2, '1234567'],
  ['0,985', 500, '0.985'],
  ['134,05', 1348, '134.05'],
  [',5', undefined, '0.5'],
  ['1.234,5', undefined, '1234.5'],
  ['12.0,35', undefined, ''],
  ['1,23.5', undefined, ''],
])('%s where %s is expected is %s', (text, expected, figure) =>
  expect(readFigure(text, expected)).toBe(figure),
)
