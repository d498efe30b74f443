import { expect, it } from 'vitest'
import { getUaParam, getUrlParam, setUrlParam } from './pageParams'

it('reads parameters of the address', () => {
  expect(getUrlParam('b', '?ab=1&b=2%20x&c=')).toBe('2 x')
  expect(getUrlParam('c', '?ab=1&b=2&c=')).toBe('')
  expect(getUrlParam('d', '?ab=1')).toBeUndefined()
})

it('prefers the parameter that the user agent carries', () => {
  const userAgent = 'Mozilla/5.0 skinType/black/x xlangType/3'
  expect(getUaParam('skinType', userAgent, '?skinType=white')).toBe('black/x')
  expect(getUaParam('langType', userAgent, '?langType=1')).toBe('1')
  expect(getUaParam('stockColor', userAgent, '')).toBe('')
})

it.each([
  ['a/b?x=1#h', 'y', 2, 'a/b?x=1&y=2#h'],
  ['a/b?x=1&y=3&x=4#h', 'x', 2, 'a/b?x=2&y=3&x=2#h'],
  ['a/b#/route?x=1', 'x', 2, 'a/b?x=2#/route?x=1'],
])('sets a parameter of %s', (address, key, value, changed) => {
  expect(setUrlParam(address, key, value)).toBe(changed)
})
