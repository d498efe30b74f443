import { createHmac, timingSafeEqual } from 'node:crypto'
import keys from './loginKeys.json'

/** A token holds what it stands for, signed. So a login outlives a restart of the practice services. */
export function makeToken(claims: object): string {
  const content = Buffer.from(JSON.stringify(claims)).toString('base64url')
  return `${content}.${signatureOf(content).toString('base64url')}`
}

/** Nothing for a token that was not made here. */
export function readToken<Claims>(token: unknown): Claims | undefined {
  const [content = '', signature = ''] = String(token ?? '').split('.')
  const given = Buffer.from(signature, 'base64url')
  const expected = signatureOf(content)
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined
  return JSON.parse(Buffer.from(content, 'base64url').toString())
}

const signatureOf = (content: string) => createHmac('sha256', keys.production).update(content).digest()
