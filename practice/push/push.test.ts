/*
 * Tests the push service through real WebSockets against one practice server on a free port. Each
 * test opens a window, which logs in over HTTP, connects and sends its handshake, and then mostly
 * authenticates before it does anything else. Messages are collected as they come and picked out
 * by command and text, because quotes, answers and notices may arrive in any order. Faults,
 * notices and the clock are set through the practice's own addresses, and as the server is shared,
 * a test has to put back what it moves.
 */
import { once } from 'node:events'
import { afterAll, beforeAll, expect, it } from 'vitest'
import WebSocket from 'ws'
import { createPractice } from '../server'
import { createDevice, encrypted } from '../testClient'

let practice: Awaited<ReturnType<typeof createPractice>>
beforeAll(async () => void (practice = await createPractice({ port: 0 })))
afterAll(() => practice.close())

/**
 * A head of 18 bytes and then the body: four bytes of total length, two of command and twelve
 * zeros. An empty frame therefore has length 18. The length is written into the last byte alone,
 * which is right for up to 237 ASCII characters.
 */
const frame = (command: number, body = '') =>
  Buffer.concat([Buffer.from([0, 0, 0, 18 + body.length, 0, command]), Buffer.alloc(12), Buffer.from(body)])

/** A window of the first practice user: its messages by command, and its quote token. */
async function openWindow() {
  const device = createDevice(practice.port)
  const login = { areaCode: '852', phoneNumber: encrypted('60000001'), userType: 0 }
  await device.post('/lumo-desk/api/user/login-phone-pwd/v1', { ...login, password: encrypted('practice1') })
  const { data: user } = await device.get('/lumo-desk/api/user/get-current-user/v1', { activateToken: true })

  const socket = new WebSocket(`ws://127.0.0.1:${practice.port}/ws`)
  const messages: Buffer[] = []
  // Attached before the socket opens, so that no early message is lost.
  socket.on('message', (message: Buffer) => messages.push(message))
  await once(socket, 'open')
  // The handshake has a layout of its own: the command at byte 4, the user id as 64 bits at byte
  // 11 and the language at byte 36, the places from which the server reads them.
  const handshake = Buffer.alloc(70)
  handshake.writeUInt16BE(255, 4)
  handshake.writeBigUInt64BE(BigInt(user.uuid), 11)
  handshake[36] = 2
  socket.send(handshake)
  return {
    device,
    socket,
    token: user.userQuotaInfo as string,
    // Takes the first message with this command that contains the text, and waits if there is none
    // yet. It is removed, so the same call again gives a later one; messages that do not match
    // stay for other calls. If nothing ever fits, only the test's time limit ends the wait.
    next: async (command: number, matches = '') => {
      const isIt = (one: Buffer) => one.readUInt16BE(4) === command && one.includes(matches)
      while (!messages.some(isIt)) await once(socket, 'message')
      return messages.splice(messages.findIndex(isIt), 1)[0]!
    },
  }
}

const bodyOf = (message: Buffer) => JSON.parse(message.subarray(18).toString())

it('speaks in frames: greeting, authentication, heartbeat, subscription', async () => {
  const { socket, token, next } = await openWindow()
  expect(await next(255)).toEqual(frame(255))

  // Subscribing before authentication is refused with an error, but the socket stays open, as the
  // next steps show.
  socket.send(frame(1, '{"topic":["q.rt.v2.hk.00700.full"]}'))
  expect(bodyOf(await next(1)).error.code).not.toBe(0)
  socket.send(frame(5, '{"accesstoken":"somebody"}'))
  expect(bodyOf(await next(5)).error.code).not.toBe(0)
  // A wrong token before does no lasting harm: the right one is accepted on the same connection.
  socket.send(frame(5, `{"accesstoken":"${token}"}`))
  expect(await next(5)).toEqual(frame(5, '{"error":{"code":0,"msg":""}}'))
  socket.send(frame(254))
  expect(await next(254)).toEqual(frame(254))

  // The second topic has two dots in a row because the symbol .SPX begins with one.
  const topics = ['q.rt.v2.hk.00700.full', 'q.kl.v2.us..SPX.d.fw']
  socket.send(frame(1, JSON.stringify({ topic: topics })))
  // The server sends this quote before its answer to the subscription, which stays unread among
  // the messages.
  const { quote } = bodyOf(await next(3, topics[0]))
  expect(quote[0].rt.quote).toMatchObject({ id: { market: 3, code: '00700' }, quoteData: { priceBase: 3 } })
  expect(quote[0].rt.quote.pos.posData).toHaveLength(10)
  expect(bodyOf(await next(3, topics[1])).quote[0].kl).toMatchObject({ priceBase: 2 })
  // After the whole picture comes only what has changed.
  expect(bodyOf(await next(3, topics[0])).quote[0].rt.quote.quoteData).not.toHaveProperty('priceBase')
  socket.close()
})

it('is faulty on demand, and passes on notices', async () => {
  const { device, socket, token, next } = await openWindow()
  // With times at 1 the fault is used up by one attempt, so the valid token fails first and passes
  // the second time.
  await device.post('/practice/faults', { path: '/ws', kind: 'code', code: 7, times: 1 })
  socket.send(frame(5, `{"accesstoken":"${token}"}`))
  expect(bodyOf(await next(5)).error.code).toBe(7)
  socket.send(frame(5, `{"accesstoken":"${token}"}`))
  expect(bodyOf(await next(5)).error.code).toBe(0)

  // Names no user, so it goes to every window. Its texts are plain strings and must arrive
  // unchanged.
  const notice = { msgType: 6, title: '到价提醒', content: 'hk00700' }
  await device.post('/practice/notices', notice)
  expect(bodyOf(await next(4))).toEqual(notice)

  // The server cuts open connections at once, without waiting for the next message.
  await device.post('/practice/faults', { path: '/ws', kind: 'drop' })
  await once(socket, 'close')
  await device.post('/practice/faults', { path: '/ws', kind: 'refuse', times: 1 })
  const refused = new WebSocket(`ws://127.0.0.1:${practice.port}/ws`)
  // The refusal happens during the HTTP upgrade, so the client sees an error with the status and
  // never a socket that opens and closes.
  expect(String((await once(refused, 'error'))[0])).toContain('503')

  // The same faults work for plain requests: the first call gets the code, the second is answered
  // as usual.
  await device.post('/practice/faults', { path: '/lumo-desk', kind: 'code', code: 1, times: 1 })
  expect(await device.get('/lumo-desk/api/user/get-current-user/v1')).toMatchObject({ code: 1 })
  expect(await device.get('/lumo-desk/api/user/get-current-user/v1')).toMatchObject({ code: 0 })

  await device.post('/practice/faults', { path: '/lumo-desk', kind: 'drop', times: 1 })
  await expect(device.post('/lumo-desk/api/user/login-security-account/v1', {})).rejects.toThrow()
})

it('tells a window of what happens to orders: at once, and when the market fills one later', async () => {
  const { device, socket, token, next } = await openWindow()
  socket.send(frame(5, `{"accesstoken":"${token}"}`))
  // Notices about orders are for one user, and a window counts as his only once it is
  // authenticated.
  await next(5)
  // Eleven in the morning in Hong Kong, on a Wednesday.
  await device.post('/practice/clock', { time: '2026-07-08T03:00Z' })
  // The content of such a notice is itself JSON text, so it is parsed a second time.
  const about = async () => {
    const { msgType, content } = bodyOf(await next(4))
    return [msgType, JSON.parse(content).contentType]
  }
  const order = { account: '800001', symbol: '00700', entrustQty: 100 }
  await device.post('/practice/orders', { ...order, entrustProp: 'MKT' })
  expect(await about()).toEqual([17, 18])
  // A price is named this time, and the first notice has type 16. Only when the clock has moved on
  // to 20 July does the 18 follow that the market order got at once; GTC keeps the order alive
  // over the days between.
  await device.post('/practice/orders', { ...order, entrustPrice: 80, orderValidity: 'GTC' })
  expect(await about()).toEqual([17, 16])
  await device.post('/practice/clock', { time: '2026-07-20T03:00Z' })
  expect(await about()).toEqual([17, 18])
  await device.post('/practice/clock', {})
  socket.close()
})

it('goes on with a new share after its listing', async () => {
  const { device, socket, token, next } = await openWindow()
  socket.send(frame(5, `{"accesstoken":"${token}"}`))
  await next(5)
  // Five in the afternoon in Hong Kong, on the day before the share is listed, while it is still
  // on the grey market.
  await device.post('/practice/clock', { time: '2026-07-07T09:00Z' })
  const { data } = await device.post('/lumo-desk/api/query-ipo-grey/v1', {})
  const topic = `q.rt.v2.hk.${data.greyIpoInfoDTOS[0].stockCode}.full`
  socket.send(frame(1, JSON.stringify({ topic: [topic] })))
  // Makes sure that a quote from the evening has arrived before the clock moves on.
  await next(3, '"latestTime":20260707')
  await device.post('/practice/clock', { time: '2026-07-08T03:00Z' })
  // The topic's text is the same, but after the listing it leads to another security. The
  // publisher notices this at its next beat and subscribes the window again, which brings the
  // whole picture and not just changes.
  const { quote } = bodyOf(await next(3, '"latestTime":20260708'))
  // Of what has changed since the evening alone nobody could tell the day's first price.
  expect(quote[0].rt.quote.quoteData).toHaveProperty('open')
  // The following test uses the same server, so the clock must not stay where it is.
  await device.post('/practice/clock', {})
  socket.close()
})

it('leaves it to the caller to say that a port is busy', async () => {
  // The port belongs to the practice that is already running. The error has to come out of
  // createPractice with Node's own code, although the push service sharing that server keeps quiet
  // about it.
  await expect(createPractice({ port: practice.port })).rejects.toMatchObject({ code: 'EADDRINUSE' })
})
