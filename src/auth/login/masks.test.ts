import { expect, it } from 'vitest'
import { maskEmail, maskPhoneNumber } from './masks'

it.each([
  ['13812345678', '138****5678'],
  ['60000001', '****0001'],
  ['123456', '**3456'],
  ['1234', '1234'],
  [undefined, ''],
])('shows the phone number %s as %s', (phoneNumber, shown) =>
  expect(maskPhoneNumber(phoneNumber)).toBe(shown),
)

it.each([
  ['client@practice.example', 'cli***@practice.example'],
  ['bob@practice.example', 'b**@practice.example'],
  ['', ''],
])('shows the address %s as %s', (email, shown) => expect(maskEmail(email)).toBe(shown))
