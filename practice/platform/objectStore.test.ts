/*
 * Checks the object store from outside, over HTTP against a running practice server. The first
 * test fetches upload credentials, signs pictures by hand and reads one back without a signature.
 * The second logs in, gets an agreement's address, is refused, then asks for sealed credentials,
 * opens them and signs the address with the client's own code. The signing helper here repeats the
 * server's steps on purpose, so both must change together.
 */
import { createDecipheriv, createHash, createHmac } from 'node:crypto'
import axios from 'axios'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { credentialKey } from '../../settings/practice.json'
import { objectUrl, parseObjectUrl, signatureOf } from '../../src/net/records/objectStore'
import { createDevice, encrypted, startPractice } from '../testClient'

let practice: Awaited<ReturnType<typeof startPractice>>
// The void drops the assigned value, because vitest would take a function returned from this hook
// for a clean-up step.
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

/** Sends a request to the bucket that an address names. Names below localhost are not known to Node. */
function request(method: string, address: string, options = {}) {
  const { host, pathname } = new URL(address)
  const url = `http://127.0.0.1:${practice.port}${pathname}`
  return axios.request({ method, url, headers: { Host: host }, validateStatus: null, ...options })
}

/**
 * Signs a PUT of one key. The secret key does not sign the request itself: it first signs the
 * period, and the result signs the hash of method and key. With a negative number of seconds the
 * period has already ended.
 */
function signUpload(key: string, secretId: string, secretKey: string, seconds = 60) {
  const hmac = (secret: string, text: string) => createHmac('sha1', secret).update(text).digest('hex')
  const now = Math.floor(Date.now() / 1000)
  const period = `${now};${now + seconds}`
  const hash = createHash('sha1').update(`put\n${key}\n\n\n`).digest('hex')
  return {
    ...{ 'q-sign-algorithm': 'sha1', 'q-ak': secretId, 'q-sign-time': period, 'q-key-time': period },
    'q-signature': hmac(hmac(secretKey, period), `sha1\n${period}\n${hash}\n`),
  }
}

it('takes signed pictures, and shows them to everyone', async () => {
  const { data: credentials } = await createDevice(practice.port).get(
    '/lumo-desk/api/account/get-cred-app/v1',
  )
  const { tmpSecretId, tmpSecretKey, sessionToken } = credentials
  // The blank and the Chinese character make sure that the server decodes the path before it
  // checks the signature, since the raw key is signed but the encoded one is sent.
  const key = '/h5/2025-01-02/图 1.png'
  const address = `http://web-static-x.cos.ap-hongkong.store.localhost:${practice.port}${encodeURI(key)}`
  const put = (signed: object) =>
    request('put', address, {
      data: Buffer.from('picture'),
      headers: {
        Host: new URL(address).host,
        'Content-Type': 'image/png',
        Authorization: String(new URLSearchParams(signed as Record<string, string>)),
        'x-cos-security-token': sessionToken,
      },
    })

  // Signed for another key, so the hash of the request differs from the one the server works out.
  expect(await put(signUpload('/another.png', tmpSecretId, tmpSecretKey))).toMatchObject({ status: 403 })
  // The period ends one second before it begins, so the current time is already past its end.
  expect(await put(signUpload(key, tmpSecretId, tmpSecretKey, -1))).toMatchObject({ status: 403 })
  expect(await put(signUpload(key, tmpSecretId, tmpSecretKey))).toMatchObject({ status: 200 })
  // No signature is sent here: the bucket's name begins with web-static-, which opens it for GET.
  const shown = await request('get', address)
  expect([shown.data, shown.headers['content-type']]).toEqual(['picture', 'image/png'])
})

it('opens an agreement to who has credentials for it', async () => {
  const device = createDevice(practice.port)
  const login = { account: '800001', password: encrypted('practice1') }
  await device.post('/lumo-desk/api/user/login-security-account/v1', login)
  const info = await device.get('/lumo-desk/api/config/select-protocol-info/v1', { serviceCode: 'AGR003' })
  const object = parseObjectUrl(info.data.protocolUrl, `store.localhost:${practice.port}`)
  // Same object, unsigned: this bucket is not static, so the address alone is not enough.
  expect(await request('get', objectUrl(object))).toMatchObject({ status: 403 })

  const wanted = { bucket: object.bucket, fileName: object.key, region: object.region }
  const { data: answer } = await device.post('/lumo-desk/api/account/get-file-cred-app/v2', wanted)
  // The answer is base64 around JSON, in which only the secret key and the session token are
  // encrypted. The id and the expiry can be read as they are.
  const sealed = JSON.parse(Buffer.from(answer, 'base64').toString())
  const credentials = {
    secretId: sealed.tmpSecretId,
    secretKey: open(sealed.tmpSecretKey),
    securityToken: open(sealed.sessionToken),
    expiredTime: sealed.expiredTime,
  }
  // This time the signature travels in the query and not in the Authorization header, so the other
  // way in is covered too.
  const shown = await request('get', objectUrl(object), { params: signatureOf(object, credentials) })
  expect(shown.data).toContain('Agreement AGR003')
})

/**
 * Undoes seal on the server, with the same key from the settings. ECB takes no initialisation
 * vector, hence the null.
 */
function open(text: string): string {
  const decipher = createDecipheriv('aes-128-ecb', credentialKey, null)
  return decipher.update(text, 'base64', 'utf8') + decipher.final('utf8')
}
