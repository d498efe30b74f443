import { constants, createPublicKey, publicEncrypt } from 'node:crypto'
import axios from 'axios'
import { loginKeys } from '../settings/practice.json'
import { createPractice } from './server'

type Params = Record<string, unknown>

/** For tests: the practice services on a free port, and what they deliver. */
export async function startPractice() {
  const delivered: string[] = []
  const practice = await createPractice({
    port: 0,
    deliver: (to, message) => void delivered.push(`${to}: ${message}`),
  })
  return { ...practice, delivered, lastCode: () => delivered.at(-1)!.slice(-6) }
}

/** A device that talks to the practice services. It keeps the last token that it was given. */
export function createDevice(port: number, { name = 'device-1', host = 'jy.localhost', language = 3 } = {}) {
  const http = axios.create({
    adapter: 'http', // like a program, not like a page of another origin
    baseURL: `http://127.0.0.1:${port}`,
    headers: { Host: `${host}:${port}`, 'X-Dev-Id': name, 'X-Type': '26', 'X-Lang': language },
  })
  const device = {
    token: '',

    get: (path: string, params: Params = {}) => send('get', path, { params }),
    post: (path: string, data: unknown = {}, headers = {}) => send('post', path, { data }, headers),
    put: (path: string, data: unknown = {}) => send('put', path, { data }),
    /** What is no record, as text. */
    raw: async (path: string): Promise<string> => (await http.get(path, { responseType: 'text' })).data,
  }

  /** The reply, whatever its code. */
  async function send(method: string, path: string, content: object, more = {}) {
    const headers = { Authorization: device.token, ...more }
    const { data: reply } = await http.request({ method, url: path, headers, ...content })
    if (reply.data?.token) device.token = reply.data.token
    return reply
  }
  return device
}

/** A text as clients send phone numbers and passwords. */
export function encrypted(text: string, environment: keyof typeof loginKeys = 'production'): string {
  const der = Buffer.from(loginKeys[environment], 'base64')
  const key = createPublicKey({ key: der, format: 'der', type: 'spki' })
  return publicEncrypt({ key, padding: constants.RSA_PKCS1_PADDING }, Buffer.from(text)).toString('base64url')
}
