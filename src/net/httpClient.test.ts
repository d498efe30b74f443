import { createServer, type IncomingMessage, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterEach, beforeEach, describe, expect, it } from 'vitest'
import { HttpClient } from './httpClient'

interface Received {
  method: string
  url: string
  headers: IncomingMessage['headers']
  body: string
}

let server: Server
let received: Received[]
/** What the server says next; nothing: it stays silent. */
let answers: ({ status?: number; body?: unknown } | 'silence')[]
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
    response.end(JSON.stringify(answer.body))
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  http = new HttpClient(`http://127.0.0.1:${(server.address() as AddressInfo).port}`)
})

afterEach(() => {
  server.closeAllConnections()
  server.close()
})

describe('requests', () => {
  it('encodes parameters as each kind of request wants them', async () => {
    const service = http.createPrefix('/broker').createPrefix('/api')
    const params = {
      name: 'A & B',
      none: null,
      missing: undefined,
      list: [{ id: 1 }, { id: 2 }],
      ids: [7, 8],
    }
    await service.get('/get')({ name: 'A & B', none: null, missing: undefined })
    await service.getForm('/get-form')({ id: 1 })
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
    expect([...new URLSearchParams(received[4].body)]).toEqual([
      ['name', 'A & B'],
      ['list[0][id]', '1'],
      ['list[1][id]', '2'],
      ['ids[0]', '7'],
      ['ids[1]', '8'],
    ])
  })
})
