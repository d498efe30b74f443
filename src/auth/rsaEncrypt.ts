import { $env } from '../core/env'
import { platform } from '../core/platform'

/** The key under which the servers of this environment read phone numbers and passwords. */
export function getPublicKey(): string {
  const { production, test } = platform.build.loginKeys
  return $env.isPro ? production : test
}

/** Encrypts a phone number or password so that only the servers can read it. Each result differs. */
export async function rsaEncrypt(text: string, publicKey = getPublicKey()): Promise<string> {
  const { JSEncrypt } = await import('jsencrypt')
  const cipher = new JSEncrypt()
  cipher.setPublicKey(publicKey)
  const base64 = cipher.encrypt(text)
  if (!base64) throw new Error('too long for the key')
  return base64.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '')
}
