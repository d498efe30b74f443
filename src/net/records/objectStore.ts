import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** An object of the store, taken from its address "scheme://bucket.cos.region.store/key". */
export interface StoredObject {
  /** Everything before the key. */
  origin: string
  bucket: string
  region: string
  /** Begins with "/". Not encoded. */
  key: string
}

/** Asks a server for credentials to read one object. */
export interface CredentialRequest {
  bucket: string
  region: string
  fileName: string
}

interface SigningKey {
  secretId: string
  secretKey: string
}

export interface StoreCredentials extends SigningKey {
  securityToken: string
  /** Seconds since 1970. */
  expiredTime: number
}

/** Seconds. */
const UPLOAD_TIME = 900

/** `store`: the host name from behind the region on. */
export function parseObjectUrl(url: string, store: string): StoredObject {
  const suffix = `.${store}`
  const end = url.indexOf(`${suffix}/`)
  const [place, bucket, region] =
    /^https?:\/\/([\w-]+)\.cos\.([\w-]+)$/.exec(url.slice(0, Math.max(end, 0))) ?? []
  if (!place || !bucket || !region) throw new Error(`Not an address of the object store: ${url}`)
  return { origin: place + suffix, bucket, region, key: url.slice(end + suffix.length) }
}

export function objectUrl({ origin, key }: Pick<StoredObject, 'origin' | 'key'>): string {
  return origin + key.split('/').map(encodeURIComponent).join('/')
}

/** The query that lets its bearer read the object until the credentials expire. */
export function signatureOf(
  { key }: Pick<StoredObject, 'key'>,
  { securityToken, expiredTime, ...secret }: StoreCredentials,
  now = Date.now(),
): URLSearchParams {
  const period = `${Math.floor(now / 1000)};${expiredTime}`
  return new URLSearchParams({
    ...sign('get', key, period, secret),
    'x-cos-security-token': securityToken,
  })
}

/** The header "Authorization" with which a browser may store the object, soon. */
export function uploadAuthorization(key: string, secret: SigningKey, now = Date.now()): string {
  const start = Math.floor(now / 1000)
  const fields = sign('put', key, `${start};${start + UPLOAD_TIME}`, secret)
  return Object.entries(fields)
    .map(([name, value]) => `${name}=${value}`)
    .join('&')
}

/** The key counts as it is, not as an address has it. */
function sign(method: 'get' | 'put', key: string, period: string, { secretId, secretKey }: SigningKey) {
  const request = `${method}\n${key}\n\n\n`
  const text = `sha1\n${period}\n${bytesToHex(sha1(utf8ToBytes(request)))}\n`
  return {
    'q-sign-algorithm': 'sha1',
    'q-ak': secretId,
    'q-sign-time': period,
    'q-key-time': period,
    'q-header-list': '',
    'q-url-param-list': '',
    'q-signature': hmacSha1(hmacSha1(secretKey, period), text),
  }
}

function hmacSha1(key: string, text: string): string {
  return bytesToHex(hmac(sha1, utf8ToBytes(key), utf8ToBytes(text)))
}
