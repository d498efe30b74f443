import { $env } from '../core/environment/env'
import { platform } from '../core/platform/platform'
import { $t, type Text } from '../core/texts/texts'
import type { ApiError } from '../net/http/httpClient'

const TOO_LONG: Text = ['输入的内容过长', '輸入的內容過長', 'The text is too long']

/** The key under which the servers of this environment read phone numbers and passwords. */
function getPublicKey(): string {
  const { production, test } = platform.build.loginKeys
  return $env.isPro ? production : test
}

/**
 * Encrypts a phone number or password so that only the servers can read it. Each result differs.
 * A text that the key cannot take fails as a call does, with a `msg` for the user.
 */
export async function rsaEncrypt(text: string, publicKey = getPublicKey()): Promise<string> {
  const { JSEncrypt } = await import('jsencrypt')
  const cipher = new JSEncrypt()
  cipher.setPublicKey(publicKey)
  const base64 = cipher.encrypt(asBytes(text))
  if (!base64) throw { msg: $t(TOO_LONG) } satisfies ApiError
  return base64.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '')
}

/**
 * The cipher reads its text by `charCodeAt`, and spoils characters beyond the first 65,536, such as emoji. What lies
 * below 128 it takes as a byte, and so it gets the bytes of the text, signed.
 */
function asBytes(text: string): string {
  const bytes = new Int8Array(new TextEncoder().encode(text))
  return { length: bytes.length, charCodeAt: (i: number) => bytes[i] } as string
}
