import { constants, createPrivateKey, privateDecrypt } from 'node:crypto'
import keys from './loginKeys.json'
import { refuse } from './refusals'

const privateKeys = {
  production: readKey(keys.production),
  test: readKey(keys.test),
}

/** Reads what a client has encrypted under the public key of its environment. */
export function decrypt(text: unknown, environment: keyof typeof privateKeys): string {
  try {
    const block = Buffer.from(String(text), 'base64url')
    // Node refuses to strip this padding itself, since a server that tells what was wrong with it leaks.
    const plain = privateDecrypt({ key: privateKeys[environment], padding: constants.RSA_NO_PADDING }, block)
    const end = plain.indexOf(0, 2)
    if (plain[0] !== 0 || plain[1] !== 2 || end < 10) throw new Error('padding')
    return plain.subarray(end + 1).toString()
  } catch {
    throw refuse('unreadable')
  }
}

function readKey(base64: string) {
  return createPrivateKey({ key: Buffer.from(base64, 'base64'), format: 'der', type: 'pkcs8' })
}
