import { expect, it } from 'vitest'
import { figureOf, keepFigure, keepTyped } from './numberText'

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
  ['1,250', 949, '1250', '1250'],
  ['1,250', 1.2, '1.250', '1.250'],
  ['1,250', 0, '1,250', ''],
  ['1,25', 949, '1,25', '1.25'],
  ['1,250.5', 0, '1250.5', '1250.5'],
  ['0,985', 500, '0.985', '0.985'],
  ['134,05', 1348, '134,05', '134.05'],
  [',5', 5, ',5', '0.5'],
  ['104.200,', 104, '104.200', '104.200'],
])('%s typed where the market stands at %s stands as %s and means %j', (text, market, shown, figure) => {
  const typed = keepTyped(text, 4, market)
  expect([typed, figureOf(typed)]).toEqual([shown, figure])
})
