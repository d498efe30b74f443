import { expect, it } from 'vitest'
import { figureStyle } from './figures'

it.each([
  ['24205.460', '3.52', '8.52'],
  ['+0.65', '2.52', '4.52'],
  ['1,250', '0.00', '5.00'],
  ['585.79B', '3.69', '6.69'],
  ['2500手', '1.88', '5.88'],
])('leaves room for what follows the whole number of %s', (text, tail, figure) => {
  expect(figureStyle(text)).toBe(`--tail: ${tail}ch; --figure: ${figure}ch`)
})

it.each(['--', '亏损', '10:36', undefined])('leaves %s where it is', (text) => {
  expect(figureStyle(text)).toBeUndefined()
})
