/*
 * The swap goes both ways, while an id with a digit in its stock part comes back unchanged.
 */
import { expect, it } from 'vitest'
import { otherRight } from './otherRight'

it.each([
  ['usoptionAAPL240119C00150000', 'usoptionAAPL240119P00150000'],
  ['usoptionAAPL240119P00150000', 'usoptionAAPL240119C00150000'],
  ['usoptionA1B240119C00150000', 'usoptionA1B240119C00150000'],
])('turns %s into %s', (id, other) => expect(otherRight(id)).toBe(other))
