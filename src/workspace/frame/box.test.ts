import { expect, it } from 'vitest'
import { fitInto, keepInReach, resize, type Edges } from './box'

const box = { x: 100, y: 50, width: 300, height: 200 }
const limits = { min: { width: 100, height: 100 }, max: { width: 500, height: Infinity } }

it.each<[Edges, number, number, object]>([
  ['r', 40, 99, { width: 340 }],
  ['b-r', 40, 30, { width: 340, height: 230 }],
  ['t-l', 40, 30, { x: 140, y: 80, width: 260, height: 170 }],
  ['l', 900, 0, { x: 300, width: 100 }],
  ['r', 900, 0, { width: 500 }],
  ['t-l', -900, -900, { x: 0, y: 0, width: 400, height: 250 }],
])('the edge %s moved by %i, %i leaves the opposite one where it is', (edges, x, y, changed) => {
  expect(resize(box, edges, x, y, limits)).toEqual({ ...box, ...changed })
})

it.each([
  [
    { x: -50, y: -50 },
    { x: 0, y: 0 },
  ],
  [
    { x: 5000, y: 5000 },
    { x: 740, y: 567 },
  ],
])('a panel at %o keeps its head within reach', (place, kept) => {
  expect(keepInReach({ ...box, ...place }, { width: 800, height: 600 })).toEqual({ ...box, ...kept })
})

it('a panel that nobody has placed ends with the area, but not before its least size', () => {
  expect(fitInto(box, { width: 250, height: 100 }, limits)).toEqual({ ...box, width: 150, height: 100 })
  const below = { ...box, y: 250 }
  expect(fitInto(box, { width: 800, height: 240 }, limits, [box, below])).toEqual({ ...box, height: 157 })
})
