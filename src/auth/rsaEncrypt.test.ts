import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto'
import { expect, it } from 'vitest'
import { rsaEncrypt } from './rsaEncrypt'

it('encrypts so that the owner of the key reads the same text', async () => {
  const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: 1024 })
  const key = publicKey.export({ type: 'spki', format: 'der' }).toString('base64')
  const read = (text: string) => {
    // Node does not strip the padding itself: 0, 2, random bytes, 0.
    const padding = constants.RSA_NO_PADDING
    const block = privateDecrypt({ key: privateKey, padding }, Buffer.from(text, 'base64url'))
    return block.subarray(block.indexOf(0, 2) + 1).toString()
  }

  // Often enough for a cipher text that begins with zeros.
  const secrets = Array.from({ length: 300 }, (_, i) => `Pass-${i}-密码🔑`)
  const encrypted = await Promise.all(secrets.map((secret) => rsaEncrypt(secret, key)))
  expect(encrypted.map(read)).toEqual(secrets)
  expect(encrypted.join('')).toMatch(/^[\w-]+$/)
})
