import { expect, it } from 'vitest'
import { randomString, uuid } from './identifiers'

it('makes identifiers that differ', () => {
  const made = Array.from({ length: 100 }, uuid)
  expect(new Set(made).size).toBe(100)
  for (const id of made)
    expect(id).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  expect(randomString(32)).toMatch(/^[A-Za-z\d]{32}$/)
})
