import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { socketCommand } from './frames'
import { PushHub } from './pushHub'
import type { PushSocket } from './pushSocket'
import { SocketClient } from './socketClient'
import {
  fallsSilentAfterOneBeat,
  knowsOnlyToken,
  neverAnswers,
  openPlainSocket,
  startPushServer,
} from '../../../tests/standInServer'

const { subscribe, cancel, push, notice, handshake } = socketCommand
const A = 'q.rt.v2.hk.00001.full'
const B = 'q.rt.v2.hk.00002.full'

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => vi.restoreAllMocks())

async function setUp(
  faults?: Parameters<typeof startPushServer>[0],
  times = {},
  onOpen = (_socket: PushSocket) => {},
) {
  const server = await startPushServer(faults)
  const session = { uuid: '7', appType: 23, langType: 1, machineId: 'm'.repeat(32), userQuotaInfo: 'token' }
  const states: boolean[] = []
  const onNotice = vi.fn()
  const onRefused = vi.fn()
  const hub = new PushHub({
    openSocket(beatTime) {
      const socket = openPlainSocket(server.address, beatTime)
      onOpen(socket)
      return socket
    },
    session: () => session,
    onNotice,
    onRefused,
    onClosed: (closed) => states.push(closed),
    times: { reconnect: 30, attempt: 10_000, heartbeat: 10_000, ...times },
  })
  // The hub goes first, since losing the server would make it connect again.
  onTestFinished(() => {
    hub.connection.close()
    server.close()
  })
  const renewed = vi.fn()
  const client = new SocketClient({ push: hub, onRenew: renewed })
  return { server, session, states, hub, client, renewed, onNotice, onRefused }
}

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/**
 * The count is exact and runs from the start of the test: 3 means the third renewal, not three
 * more.
 */
const isReady = ({ renewed }: { renewed: ReturnType<typeof vi.fn> }, times = 1) =>
  vi.waitFor(() => expect(renewed).toHaveBeenCalledTimes(times))

test('a topic is subscribed once however many hold it, and cancelled with its last holder', async () => {
  const first = await setUp()
  const { server, hub, client } = first
  const second = new SocketClient({ push: hub })
  client.subscribe([A, A], vi.fn())
  second.subscribe(A, vi.fn())
  await isReady(first)
  client.subscribe(B, vi.fn())
  second.subscribe(B, vi.fn())
  // Nothing is sent for A here, nor for B by the destroy() below: the second client still holds
  // both. Only its own destroy() cancels them, together as [A, B].
  client.cancelSubscribe(A)
  client.destroy()
  second.subscribe([], vi.fn())
  second.destroy()

  // The cancel is the last thing sent, so once it has arrived the list of subscriptions is
  // complete.
  await vi.waitFor(() => expect(server.topics(cancel)).toEqual([[A, B]]))
  expect(server.topics(subscribe)).toEqual([[A], [B]])
})

test('a push reaches all who hold its topic, even if one of them fails', async () => {
  const one = await setUp()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const handler = vi.fn()
  // Joined first, so the hub calls it before the handler that must still get its push.
  one.client.subscribe(A, () => {
    throw new Error('broken screen')
  })
  new SocketClient({ push: one.hub }).subscribe(A, handler)
  await isReady(one)

  const parse = vi.spyOn(JSON, 'parse')
  one.server.send(push, { topic: B, quote: [] })
  one.server.send(push, { quote: [], topic: A })
  // Sent last as a marker: messages keep their order, so both pushes have been handled once it
  // arrives.
  one.server.send(notice, { msgType: 2 })
  await vi.waitFor(() => expect(one.onNotice).toHaveBeenCalledWith({ msgType: 2 }))
  expect(handler.mock.calls).toEqual([[{ topic: A, quote: [] }]])
  expect(parse).not.toHaveBeenCalledWith(expect.stringContaining(B)) // nobody listens to it
})

test('a lost connection comes back with all topics', async () => {
  const { server, client, renewed, states } = await setUp()
  const both = [A, B]
  client.subscribe(both, vi.fn())
  await vi.waitFor(() => expect(server.topics(subscribe)).toEqual([both]))
  server.cut()
  await vi.waitFor(() => expect(server.topics(subscribe)).toEqual([both, both]))
  expect(renewed).toHaveBeenCalledTimes(2)
  expect(states).toEqual([false, true, false])
})

test('after a sleep all is asked for at once, and again by the connection that follows', async () => {
  let wake = () => {}
  // The handler is looked up only when wake() is called: as onOpen runs, the hub has not yet
  // received the socket and cannot have set it.
  const one = await setUp({}, {}, (socket) => (wake = () => socket.onwoken!()))
  one.client.subscribe(A, vi.fn())
  await isReady(one)
  wake()
  // One from the first connection, one from the wake itself; the new connection brings the third.
  expect(one.renewed).toHaveBeenCalledTimes(2)
  expect(one.hub.isLive).toBe(false)
  await isReady(one, 3)
})

test('hasty reconnects end in one connection, which no earlier one disturbs', async () => {
  const { server, hub, states, ...one } = await setUp()
  await isReady(one)
  server.cut()
  hub.connection.connect()
  await wait(10) // the end of the first connection becomes known
  hub.connection.connect()
  hub.connection.connect()
  states.length = 0
  // Ten times the reconnect time of 30, so a retry still pending would show up.
  await wait(300)
  expect(states).toEqual([false])
  expect(server.connections).toBe(1)
})

test('without a user nothing is asked of the server; his token begins the session', async () => {
  const one = await setUp(knowsOnlyToken('fresh'))
  // Still in time: the socket cannot open before this test next waits.
  one.session.uuid = ''
  await vi.waitFor(() => expect(one.states).toEqual([false]))
  await wait(200)
  expect(one.server.received(handshake)).toBe(0)

  one.session.uuid = '7'
  // The server knows only 'fresh', so this token is refused: no renewal, and the last state is
  // closed.
  one.hub.connection.renewToken('token')
  await vi.waitFor(() => expect(one.onRefused).toHaveBeenCalledOnce())
  expect([one.renewed.mock.calls, one.hub.isLive, one.states.at(-1)]).toEqual([[], false, true])

  one.session.userQuotaInfo = 'fresh'
  one.hub.connection.renewToken('fresh')
  await isReady(one)
  one.hub.connection.renewToken('fresh')
  expect(one.hub.connection.isOpen).toBe(true)
})

test.each([
  ['never answers', neverAnswers],
  ['refuses the token', knowsOnlyToken('another')],
])('a server that %s is tried again', async (_fault, answers) => {
  const { server, states } = await setUp(answers, { attempt: 100 })
  await vi.waitFor(() => expect(server.received(handshake)).toBeGreaterThan(2))
  expect(states).not.toContain(false) // the user sees that nothing is pushed
  expect(server.connections).toBe(1)
})

test('a connection that falls silent at once is given up, and so is the next one', async () => {
  // Three renewals mean that two connections in a row were given up after falling silent.
  const one = await setUp(fallsSilentAfterOneBeat(), { heartbeat: 30 })
  await isReady(one, 3)
  await vi.waitFor(() => expect(one.server.connections).toBe(1)) // it may hear later of the end of the one before
})
