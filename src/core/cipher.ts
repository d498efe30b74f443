import { cbc } from '@noble/ciphers/aes.js'
import { concatBytes, randomBytes, utf8ToBytes } from '@noble/ciphers/utils.js'
import { md5 } from '@noble/hashes/legacy.js'

const MAGIC = utf8ToBytes('Salted__')

/** AES-256-CBC under a passphrase, in the salted format of OpenSSL, as Base64. */
export function encryptWithPassphrase(text: string, passphrase: string, salt = randomBytes(8)): string {
  const { key, iv } = deriveKey(passphrase, salt)
  return toBase64(concatBytes(MAGIC, salt, cbc(key, iv).encrypt(utf8ToBytes(text))))
}

/** Throws for a text that wasn't made with this passphrase. */
export function decryptWithPassphrase(base64: string, passphrase: string): string {
  const bytes = fromBase64(base64)
  if (!MAGIC.every((byte, i) => byte === bytes[i])) throw new Error('not a cipher text')
  const { key, iv } = deriveKey(passphrase, bytes.subarray(8, 16))
  return new TextDecoder('utf-8', { fatal: true }).decode(cbc(key, iv).decrypt(bytes.subarray(16)))
}

/** EVP_BytesToKey with MD5 and one iteration. */
function deriveKey(passphrase: string, salt: Uint8Array) {
  const seed = concatBytes(utf8ToBytes(passphrase), salt)
  const first = md5(seed)
  const second = md5(concatBytes(first, seed))
  const iv = md5(concatBytes(second, seed))
  return { key: concatBytes(first, second), iv }
}

function toBase64(bytes: Uint8Array): string {
  let text = ''
  for (const byte of bytes) text += String.fromCharCode(byte)
  return btoa(text)
}

export function fromBase64(base64: string): Uint8Array {
  return Uint8Array.from(atob(base64), (char) => char.charCodeAt(0))
}
