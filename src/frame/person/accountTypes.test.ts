/*
 * Runs one table of account types through both functions, expecting Traditional Chinese texts; an
 * unknown type gets none and is not offered.
 */
import { expect, it } from 'vitest'
import { accountTypeText, isOffered } from './accountTypes'

// The second U row holds only the switch of S, which must not open U.
it.each([
  ['C', {}, true, '現金', '現金賬戶'],
  ['M', {}, true, '融資', '融資賬戶'],
  ['S', {}, false, '美股沽空', '美股沽空'],
  ['S', { order_us_short_account: true }, true, '美股沽空', '美股沽空'],
  ['U', { order_us_short_account: true }, false, '美股期權', '美股期權'],
  ['U', { order_usoption_account: true }, true, '美股期權', '美股期權'],
  ['X', {}, false, '', ''],
])('type %s with %j is offered: %s', (accountType, switches, isListed, short, long) => {
  const account = { accountType }
  expect(isOffered(account, switches)).toBe(isListed)
  expect([accountTypeText(account, 'short'), accountTypeText(account, 'long')]).toEqual([short, long])
})
