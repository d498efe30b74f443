/*
 * Carries on the conversation with one client over one socket. The handshake stores who the client
 * says he is, authentication compares that with the owner of the quote token, and only then are
 * topics accepted and passed to the publisher. The publisher pushes back through the subscriber
 * object made here, while notices arrive through the returned object. All state is held in this
 * closure and ends with the socket.
 */
import type { WebSocket } from 'ws'
import { readBody, readCommand, socketCommand, socketFrame } from '../../src/net/push/frames'
import type { Broker, Notice } from '../broker/broker'
import { PUSH, type Faults } from '../faults'
import type { PracticeMarket } from '../market/market'
import { viewAt } from '../quotes/desk'
import { quoteLevelOf } from '../quotes/levels'
import { textIn } from '../service'
import type { Publisher, Subscriber } from './publisher'

export interface PushServices {
  market: PracticeMarket
  broker: Broker
  publisher: Publisher
  faults: Faults
}

/** Where a handshake holds the user id and the language. */
const USER = 11
const LANGUAGE = 36

/** One window of a client: it says who it is, shows its quote token, and then may subscribe. */
export function serveConnection(socket: WebSocket, { market, broker, publisher, faults }: PushServices) {
  let uuid = ''
  let language = 1
  let holder: ReturnType<Broker['quoteRights']['read']>

  // Asked anew for each frame, so a stall takes hold of open connections at once. Frames held back
  // this way are dropped, not sent later.
  const isSilent = () => faults.list().some(({ path, kind }) => path === PUSH && kind === 'stall')
  const send = (frame: Uint8Array) => {
    if (!isSilent()) socket.send(frame)
  }
  const subscriber: Subscriber = {
    send,
    // Reads holder and language at the time of the call, so later pushes follow a new
    // authentication.
    viewOf: (code) => viewAt(market, quoteLevelOf(broker, holder, code), language),
  }

  /** What goes back to the client, by the command that it sent. */
  const answers: Record<number, (message: Buffer) => object | undefined> = {
    [socketCommand.handshake](message) {
      // The id takes 64 bits, more than a plain number holds exactly, so it is read as a BigInt
      // and kept as text.
      uuid = String(message.readBigUInt64BE(USER))
      language = message.readUInt8(LANGUAGE)
      return undefined
    },
    [socketCommand.authenticate](message) {
      const fault = faults.meet(PUSH, 'code')
      const shown = broker.quoteRights.read(readBody<{ accesstoken?: string }>(message)?.accesstoken)
      // The token must belong to the user of the handshake, which therefore has to come first. A
      // failed attempt also clears an earlier holder, and with it the right to change topics.
      holder = !fault && shown?.user.uuid === uuid ? shown : undefined
      if (holder) return { error: { code: 0, msg: '' } }
      return { error: { code: fault?.code ?? 300101, msg: fault?.msg ?? 'Unknown quote token' } }
    },
    [socketCommand.subscribe]: (message) => changeTopics(message, publisher.subscribe),
    [socketCommand.cancel]: (message) => changeTopics(message, publisher.cancel),
    [socketCommand.heartbeat]: () => undefined,
  }

  // A subscription sends its first quotes while this loop runs, so they reach the client before
  // the answer does. Topics that the publisher ignores still get code 0, and a message without
  // topics changes nothing.
  function changeTopics(message: Buffer, change: (topic: string, subscriber: Subscriber) => void) {
    if (!holder) return { error: { code: 300101, msg: 'Not authenticated' } }
    for (const topic of readBody<{ topic?: string[] }>(message)?.topic ?? []) change(topic, subscriber)
    return { error: { code: 0, msg: '' } }
  }

  socket.on('message', (message: Buffer) => {
    try {
      const command = readCommand(message)
      const answer = answers[command]
      // Commands without an entry are ignored. An entry that returns undefined, such as the
      // heartbeat, is still answered, with an empty body.
      if (answer) send(socketFrame(command, answer(message)))
    } catch {
      // Also reached when a message is too short for the fields read from it, since Buffer reads
      // throw when out of range.
      socket.close(1002, 'Unreadable message')
    }
  })
  // Without this the publisher would go on making frames for a closed socket.
  socket.on('close', () => publisher.leave(subscriber))

  return {
    notify({ msgType, title, content }: Omit<Notice, 'uuid'>) {
      const notice = { msgType, title: textIn(title, language), content: textIn(content, language) }
      send(socketFrame(socketCommand.notice, notice))
    },
    // False until the client has authenticated, so notices for one user pass by an anonymous
    // window.
    isOf: (user: string) => holder?.user.uuid === user,
  }
}
