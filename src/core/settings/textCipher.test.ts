import { expect, it } from 'vitest'
import { decryptText, encryptText } from './textCipher'

it('gives back what it encrypted, in this and in later runs', () => {
  const saved = encryptText('pässwörd 密码')
  expect(saved).not.toBe(encryptText('pässwörd 密码'))
  expect(decryptText(saved)).toBe('pässwörd 密码')
  expect(decryptText('U2FsdGVkX18BAgMEBQYHCH93z3N3/kDMTUf92dpzF8A=')).toBe('tok-1')
})

it('refuses a text of other origin', () => {
  expect(() => decryptText(btoa('as long as a cipher text, no more'))).toThrow()
})
