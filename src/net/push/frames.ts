import { exactIds } from '../http/exactIds'
import { withoutNull } from '../http/withoutNull'

/**
 * The messages of the push connection as bytes. All but the client's handshake begin with a header of
 * 18 bytes, big-endian: total length (4), command (2), sub-command (2), zeros. A body in JSON may follow.
 */
export const socketCommand = {
  subscribe: 1,
  cancel: 2,
  push: 3,
  notice: 4,
  authenticate: 5,
  heartbeat: 254,
  handshake: 255,
} as const

export type TopicCommand = typeof socketCommand.subscribe | typeof socketCommand.cancel

const HEADER_LENGTH = 18

const encoder = new TextEncoder()
const decoder = new TextDecoder()

function acheader({ command = 0, bodyLength = 0, subCommand = 0 }) {
  const header = new Uint8Array(HEADER_LENGTH)
  const view = new DataView(header.buffer)
  view.setUint32(0, HEADER_LENGTH + bodyLength)
  view.setUint16(4, command)
  view.setUint16(6, subCommand)
  return header
}

export function socketFrame(command: number, body?: object, subCommand?: number) {
  const text = encoder.encode(body && JSON.stringify(body))
  const frame = new Uint8Array(HEADER_LENGTH + text.length)
  frame.set(acheader({ command, bodyLength: text.length, subCommand }))
  frame.set(text, HEADER_LENGTH)
  return frame
}

/** The server takes the topics of each feed in a frame of their own, told apart by the sub-command. */
const socketSubCommand = {
  usOptions: { [socketCommand.subscribe]: 34, [socketCommand.cancel]: 16 },
  other: { [socketCommand.subscribe]: 0, [socketCommand.cancel]: 0 },
  usConsolidated: { [socketCommand.subscribe]: 36, [socketCommand.cancel]: 38 },
}

function feedOf(topic: string): keyof typeof socketSubCommand {
  if (topic.split('.')[3] === 'usoption') return 'usOptions'
  return topic.includes('.uscomp') ? 'usConsolidated' : 'other'
}

/** The frames that subscribe or cancel a list of topics. */
export function topicFrames(command: TopicCommand, topics: string[]) {
  const feeds: Record<keyof typeof socketSubCommand, string[]> = {
    usOptions: [],
    other: [],
    usConsolidated: [],
  }
  for (const topic of topics) feeds[feedOf(topic)].push(topic)

  return (Object.keys(feeds) as (keyof typeof feeds)[])
    .filter((feed) => feeds[feed].length)
    .map((feed) => socketFrame(command, { topic: feeds[feed] }, socketSubCommand[feed][command]))
}

export interface Handshake {
  /** User id, a decimal number of up to 64 bits. */
  uuid: string
  appType: number
  langType: number
  /** 32 characters. */
  machineId: string
}

/** Opens the session. Its layout, the length of 67 for 70 bytes included, is the server's. */
export function handshakeFrame({ uuid, appType, langType, machineId }: Handshake) {
  const frame = new Uint8Array(70)
  const view = new DataView(frame.buffer)
  view.setUint32(0, 67)
  view.setUint16(4, socketCommand.handshake)
  view.setUint32(6, 1)
  view.setUint8(10, 1)
  view.setBigUint64(11, BigInt(uuid))
  view.setUint8(31, 3)
  view.setUint32(32, appType)
  view.setUint8(36, langType)
  encoder.encodeInto(machineId, frame.subarray(37, 69))
  return frame
}

/** A frame taken apart, its body still unread. */
export interface Message {
  command: number
  /** JSON, or nothing. */
  body: string
}

export const readCommand = (frame: Uint8Array) => (frame[4]! << 8) | frame[5]!

export function readMessage(frame: Uint8Array): Message {
  return { command: readCommand(frame), body: decoder.decode(frame.subarray(HEADER_LENGTH)) }
}

/** Text is no frame. */
export const receiveMessage = (data: unknown) =>
  data instanceof ArrayBuffer ? readMessage(new Uint8Array(data)) : undefined

export const readBody = <T>(frame: Uint8Array) => parseBody<T>(readMessage(frame))

/** Nothing when the body is empty or no JSON. */
export function parseBody<T>({ body }: Message): T | undefined {
  try {
    return withoutNull(JSON.parse(exactIds(body)) as T)
  } catch {
    return undefined
  }
}

const TOPIC_FIELD = '"topic":"'

/**
 * The topic of a push, found without parsing its body. Nothing when the body is written in an unusual way;
 * only parsing it then tells.
 */
export function findTopic({ body }: Message): string | undefined {
  const field = body.indexOf(`${TOPIC_FIELD}q.`)
  if (field < 0) return undefined
  const start = field + TOPIC_FIELD.length
  return body.slice(start, body.indexOf('"', start))
}
