/*
 * Checks that class names are handled as whole words, without duplicates.
 */
import { expect, it } from 'vitest'
import { addClass, removeClass } from './classNames'

it('adds a class once, removes it wholly, and leaves an element alone for a blank name', () => {
  const element = document.createElement('div')
  addClass(element, 'a')
  addClass(element, 'a')
  addClass(element, ' ')
  expect(element.className).toBe('a')

  // Both `a` go at once, while `ab` stays, being another name.
  element.className = 'a b\ta ab'
  removeClass(element, 'a')
  removeClass(element, '')
  expect(element.className).toBe('b ab')
})
