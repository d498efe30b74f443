import { createServer, type IncomingMessage, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import axios, { AxiosError, type AxiosAdapter, type InternalAxiosRequestConfig } from 'axios'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { platform } from '../../core/platform/platform'
import { record, text } from '../../core/checked'
import { storeFinishedToken, storeNextLogin } from '../../core/session/loginToken'
import { $settingsStore } from '../../core/settings/settings'
import { HttpClient } from './httpClient'

vi.mock(import('../../core/environment/env'), async (original) => {
  const module = await original()
  return { ...module, $env: { ...module.$env } }
})

// The requests of the simulated page know no time-outs, and print every failure.
axios.defaults.adapter = 'http'

interface Received {
  method: string
  url: string
  headers: IncomingMessage['headers']
  body: string
}

let server: Server
let received: Received[]
/** What the server says next; then only successes. */
let answers: ({ status?: number; body?: unknown; text?: string } | 'silence')[]
let http: HttpClient

beforeEach(async () => {
  received = []
  answers = []
  server = createServer(async (request, response) => {
    response.setHeader('access-control-allow-origin', '*')
    response.setHeader(
      'access-control-allow-headers',
      request.headers['access-control-request-headers'] ?? '*',
    )
    response.setHeader('access-control-allow-methods', 'GET, POST, PUT')
    if (request.method === 'OPTIONS') return response.end()

    let body = ''
    for await (const chunk of request) body += chunk
    received.push({ method: request.method!, url: request.url!, headers: request.headers, body })
    const answer = answers.shift() ?? { body: { code: 0, msg: '', data: 'done' } }
    if (answer === 'silence') return
    response.writeHead(answer.status ?? 200, { 'content-type': 'application/json' })
    response.end(answer.text ?? JSON.stringify(answer.body))
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  http = new HttpClient(`http://127.0.0.1:${(server.address() as AddressInfo).port}`)
})

afterEach(() => {
  $settingsStore.clearAll()
  $bus.token = ''
  vi.restoreAllMocks()
  server.closeAllConnections()
  server.close()
})

it('takes nothing that is no answer for one', async () => {
  const ask = http.post<object, { ip: string }>('/address', { check: record({ ip: text }) })
  for (const data of [null, [], { ip: null }]) {
    answers.push({ body: { code: 0, msg: '', data } })
    await expect(ask()).rejects.toMatchObject({ msg: '' })
  }
  answers.push({ body: { code: 0, msg: '', data: { ip: '::1', further: 1 } } })
  await expect(ask()).resolves.toEqual({ ip: '::1', further: 1 })
})

it('ends a request that its caller gives up', async () => {
  answers = ['silence']
  const caller = new AbortController()
  const answer = http.post('/')({}, { signal: caller.signal })
  await vi.waitFor(() => expect(received).toHaveLength(1))
  caller.abort()
  await expect(answer).rejects.toEqual({ code: 'ERR_CANCELED', msg: '' })
})

it('encodes parameters as each kind of request wants them', async () => {
  const service = http.createPrefix('/broker').createPrefix('/api')
  const params = { name: 'A & B', none: null, missing: undefined, list: [{ id: 1 }, { id: 2 }], ids: [7, 8] }
  await service.get('/get')({ name: 'A & B', none: null, missing: undefined })
  await service.getForm('/get-form')({ id: 1 }, { adapter: 'xhr' })
  await service.post('/post')(params)
  await service.put('/put')({})
  await service.postForm('/post-form')(params)

  const form = 'application/x-www-form-urlencoded'
  expect(
    received.map(({ method, url, headers, body }) => [method, url, headers['content-type'], body]),
  ).toEqual([
    ['GET', '/broker/api/get?name=A+%26+B', undefined, ''],
    ['GET', '/broker/api/get-form?id=1', form, ''],
    ['POST', '/broker/api/post', 'application/json', JSON.stringify(params)],
    ['PUT', '/broker/api/put', 'application/json', '{}'],
    ['POST', '/broker/api/post-form', form, expect.any(String)],
  ])
  expect([...new URLSearchParams(received[4]!.body)]).toEqual([
    ['name', 'A & B'],
    ['list[0][id]', '1'],
    ['list[1][id]', '2'],
    ['ids[0]', '7'],
    ['ids[1]', '8'],
  ])
})

it('tells who asks, as the session stands at the request', async () => {
  const ask = http.get('/ask')
  await ask()
  $settingsStore.putSecret('secret-auth', 'tok-1')
  Object.assign($bus, { uuid: '77', fundAccount: 'F1' })
  await ask()
  await ask({}, { headers: { 'X-Type': '12' } })

  const [anonymous, known, forOther] = received.map((request) => request.headers)
  expect(anonymous).toMatchObject({ authorization: '', 'x-uid': '', 'x-ver': $env.version, 'x-dt': 'pc_h5' })
  expect(known).toMatchObject({
    authorization: 'tok-1',
    'x-uid': '77',
    'x-fund-account': 'F1',
    'x-type': '26',
  })
  expect(forOther).toMatchObject({ authorization: 'tok-1', 'x-type': '12' })
  expect(known!['x-request-id']).toMatch(/^[0-9a-f]{32}$/)
  expect(known!['x-trans-id']).toMatch(/^[0-9a-f-]{36}$/)
  expect(known!['x-trans-id']).not.toBe(forOther!['x-trans-id'])
})

it('sends nothing once another window has logged out, or in to another account', async () => {
  storeFinishedToken('tok-1')
  const ask = http.get('/ask')
  $settingsStore.putSecret('secret-auth', 'the same login, renewed')
  await ask()
  expect(received[0]!.headers.authorization).toBe('the same login, renewed')

  storeNextLogin('tok-2')
  await expect(ask()).rejects.toMatchObject({ code: 300101 })
  $settingsStore.clearAll()
  await expect(ask()).rejects.toMatchObject({ code: 300101 })
  $bus.token = '' // the page at the login is nobody's
  storeNextLogin('tok-3')
  await ask()
  expect(received.slice(1).map(({ headers }) => headers.authorization)).toEqual([''])
})

describe('answers', () => {
  it('keeps ids that come as numbers beyond their precision', async () => {
    const name = JSON.stringify('"orderId": 9007199254740993}')
    const text = `{"orderId": 9007199254740993, "id":12, "name":${name}, "uuid":9007199254740993}`
    answers = [{ text: `{"code":0,"data":${text}}` }]
    await expect(http.get('/')()).resolves.toEqual({
      orderId: '9007199254740993',
      id: 12,
      name: '"orderId": 9007199254740993}',
      uuid: '9007199254740993',
    })
  })

  it.each([
    [{ price: 1 }, { price: 1 }],
    [null, undefined],
    [
      { list: null, page: { next: null, size: 2 } },
      { list: undefined, page: { next: undefined, size: 2 } },
    ],
    [
      [null, { id: 1, name: null }],
      [{}, { id: 1, name: undefined }],
    ],
    [[null, null], []],
    [
      { days: [[1, null, 3], null], names: ['a', null] },
      { days: [[1, null, 3], []], names: ['a', null] },
    ],
  ])(
    'resolves with the data of a success, where null is nothing and all keeps its place: %j',
    async (data, answer) => {
      answers = [{ body: { code: 0, msg: 'fine', data } }]
      await expect(http.get('/')()).resolves.toStrictEqual(answer)
    },
  )

  it.each([
    {
      body: { code: 100058, msg: 'locked', data: 1, more: 2 },
      error: { code: 100058, msg: 'locked', data: 1, more: 2 },
    },
    { body: { code: 107004, msg: 'own text' }, error: { code: 107004, msg: '', apiMsg: 'own text' } },
    { body: { price: 1 }, error: { price: 1 } },
    { body: null, error: {} },
    { status: 502, error: { statusCode: 502, code: 'ERR_BAD_RESPONSE', msg: '' } },
    { status: 404, error: { statusCode: 404, code: 'ERR_BAD_REQUEST', msg: '' } },
    { status: 503, error: { code: 'ERR_BAD_RESPONSE', msg: '' } },
  ])('rejects with $error', async ({ error, ...answer }) => {
    answers = [answer]
    await expect(http.get('/')()).rejects.toEqual(error)
    expect(received).toHaveLength(1)
  })

  it('rejects without a text for the user when there is no server', async () => {
    const adapter = () => Promise.reject(new AxiosError('Network Error', AxiosError.ERR_NETWORK))
    await expect(http.get('/')({}, { adapter })).rejects.toEqual({ code: 'ERR_NETWORK', msg: '' })
  })
})

describe('time-outs', () => {
  it('sends the request once more, with new ids but for the same session', async () => {
    storeFinishedToken('tok-1')
    const attempts: InternalAxiosRequestConfig[] = []
    const timesOutOnce: AxiosAdapter = (config) => {
      $settingsStore.putSecret('secret-auth', 'tok-2')
      if (attempts.push(config) > 1) return axios.getAdapter('http')(config)
      return Promise.reject(new AxiosError('timeout', AxiosError.ETIMEDOUT))
    }

    await expect(http.post('/')({ id: 1 }, { adapter: timesOutOnce })).resolves.toBe('done')
    const { body, headers } = received[0]!
    expect({ body, token: headers.authorization }).toEqual({ body: '{"id":1}', token: 'tok-1' })
    expect(headers['x-request-id']).not.toBe(attempts[0]!.headers.get('X-Request-Id'))
  })

  it('gives up on a silent server without a text for the user', async () => {
    answers = ['silence', 'silence']
    await expect(http.post('/')({}, { timeout: 50 })).rejects.toEqual({ code: 'ETIMEDOUT', msg: '' })
  })
})

describe('a session that the server has ended', () => {
  const before = { ...$env }
  afterEach(() => void Object.assign($env, before))

  it.each([
    { name: 'ends here too', ends: true },
    { name: 'ends nothing when another has followed', tokenNow: 'tok-2', ends: false },
    { name: 'ends nothing in the login window', isLogin: false, ends: false },
    { name: 'ends nothing in a hosted page', env: { isQuelvar: true }, ends: false },
    { name: 'of another service ends nothing in Singapore', env: { isSG: true }, ends: false },
    { name: 'ends in Singapore', env: { isSG: true }, path: '/user-server-sg/x', ends: true },
  ])('$name', async ({ tokenNow, isLogin = true, env = {}, path = '/pelwynsg-jy/x', ends }) => {
    Object.assign($env, env)
    const clear = vi.spyOn($bus, 'clearUserInfo').mockImplementation(() => {})
    storeFinishedToken('tok-1')
    $bus.token = isLogin ? 'tok-1' : ''
    answers = [{ body: { code: 300101, msg: 'log in again' } }]

    const answer = http.get(path)()
    if (tokenNow) $settingsStore.putSecret('secret-auth', tokenNow)
    await expect(answer).rejects.toMatchObject({ code: 300101 })
    expect(clear).toHaveBeenCalledTimes(ends ? 1 : 0)
  })

  it('is asked for at the page that frames the application, if that page is known', async () => {
    Object.assign($env, { isQuelvar: true })
    vi.spyOn(console, 'log').mockImplementation(() => {})
    const post = vi.spyOn(window.parent, 'postMessage').mockImplementation(() => {})
    const refuse = (code: number) => {
      answers = [{ body: { code, msg: '' } }]
      return expect(http.get('/')()).rejects.toMatchObject({ code })
    }
    await refuse(330101)
    expect(post).not.toHaveBeenCalled()

    platform.build.hostPageOrigin = 'https://broker.example'
    await refuse(330101)
    await refuse(330102)
    delete platform.build.hostPageOrigin
    expect(post.mock.calls).toEqual([
      [{ action: 'checkUserLogin' }, 'https://broker.example'],
      [{ action: 'openTradeLogin', payload: { errMsg: '', tradeId: '' } }, 'https://broker.example'],
    ])
  })
})
