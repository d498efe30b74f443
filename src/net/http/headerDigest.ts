import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

const SIGNED = ['X-Trans-Id', 'X-Time', 'X-Dt', 'X-Dev-Id', 'X-Uid', 'X-Lang', 'X-Type', 'X-Ver']

/** By which the quote-data service sees that nobody has changed the headers on their way. */
export function headerDigest(headers: Record<string, string | number | undefined>): string {
  return bytesToHex(md5(utf8ToBytes(SIGNED.map((name) => headers[name] ?? '').join(''))))
}
