/*
 * Hands out short-lived credentials and decides whether a signed request may pass. Each grant ties
 * a random id to a secret key, a session token, one method and a test for the objects it covers.
 * The client keeps the secret and sends only the id, the token and a signature; accept looks the
 * grant up by id and works out the same signature again. Grants live in this closure, so
 * credentials count only for the instance that made them.
 */
import { createCipheriv, createHash, createHmac, randomBytes } from 'node:crypto'
import { credentialKey } from '../../settings/practice.json'

/** Seconds. */
const LIFE = 30 * 60
/**
 * Applies to the start of a period only: a client whose clock runs 30 seconds ahead is still let
 * in, but no end is stretched.
 */
const CLOCK_SKEW = 60

interface Credentials {
  tmpSecretId: string
  tmpSecretKey: string
  sessionToken: string
  /** Seconds since 1970. */
  expiredTime: number
}

/** What credentials are good for: one method on the keys that pass. */
interface Grant {
  method: 'GET' | 'PUT'
  covers: (bucket: string, key: string) => boolean
}

interface SignedRequest {
  method: string
  bucket: string
  key: string
  /** The fields of the signature, from the address or from the header. */
  signature: Record<string, string | undefined>
  /**
   * Unknown because a header can be missing or a list. Strict comparison with the granted token
   * refuses both.
   */
  token: unknown
}

export const isStatic = (bucket: string) => bucket.startsWith('web-static-')

/** Temporary credentials for the object store. */
export function createStoreCredentials() {
  const granted = new Map<string, Credentials & Grant>()

  function grant(what: Grant): Credentials {
    const credentials = {
      tmpSecretId: randomBytes(12).toString('hex'),
      tmpSecretKey: randomBytes(16).toString('hex'),
      sessionToken: randomBytes(24).toString('hex'),
      expiredTime: Math.floor(Date.now() / 1000) + LIFE,
    }
    // The grant's method and test are stored but not returned, so the caller learns only the
    // credentials.
    granted.set(credentials.tmpSecretId, { ...credentials, ...what })
    return credentials
  }

  return {
    forUpload: () => grant({ method: 'PUT', covers: isStatic }),

    /** For one object, sealed as the servers hand them out. */
    forReading({ bucket, fileName }: Record<string, unknown>): string {
      // The rest pattern leaves the id and the expiry in open, to be sent in the clear, and takes
      // out the two values that must be sealed.
      const { tmpSecretKey, sessionToken, ...open } = grant({
        method: 'GET',
        // Both names must match exactly. If one was missing from the request it is undefined here,
        // which equals no string, so the credentials open nothing.
        covers: (...object) => object[0] === bucket && object[1] === fileName,
      })
      const sealed = { ...open, tmpSecretKey: seal(tmpSecretKey), sessionToken: seal(sessionToken) }
      return Buffer.from(JSON.stringify(sealed)).toString('base64')
    },

    accept({ method, bucket, key, signature, token }: SignedRequest): boolean {
      const known = granted.get(signature['q-ak'] ?? '')
      const period = signature['q-key-time'] ?? ''
      // For 1700000000;1700000060 this gives those two numbers. A missing or unreadable part ends
      // up as NaN, and since every comparison with NaN is false, such a request is refused. The
      // smaller of the two ends below counts, so a client cannot sign itself a period that
      // outlasts its credentials.
      const [from = NaN, until = NaN] = period.split(';').map(Number)
      const now = Date.now() / 1000
      return (
        known !== undefined &&
        known.method === method &&
        known.covers(bucket, key) &&
        known.sessionToken === token &&
        now > from - CLOCK_SKEW &&
        now < Math.min(until, known.expiredTime) &&
        signature['q-signature'] === signatureOf(method, key, period, known.tmpSecretKey)
      )
    },
  }
}

/**
 * Only the method and the key enter the signed text, so other query fields or headers may vary.
 * The period is used as the client wrote it, not as parsed, since one differing character would
 * change the result.
 */
function signatureOf(method: string, key: string, period: string, secretKey: string): string {
  const hmac = (secret: string, text: string) => createHmac('sha1', secret).update(text).digest('hex')
  const request = createHash('sha1').update(`${method.toLowerCase()}\n${key}\n\n\n`).digest('hex')
  return hmac(hmac(secretKey, period), `sha1\n${period}\n${request}\n`)
}

/**
 * Padding always adds to the text: the 32 characters of a secret key become 48 bytes, or 64
 * characters of base64.
 */
function seal(text: string): string {
  const cipher = createCipheriv('aes-128-ecb', credentialKey, null)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}
