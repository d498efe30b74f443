import { expect, it } from 'vitest'
import { getByteLength } from './byteLength'

it('counts wide characters by their width', () => {
  expect(getByteLength('ab中')).toBe(4)
  expect(getByteLength('ab中', 3)).toBe(5)
})
