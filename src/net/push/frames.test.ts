import { expect, test } from 'vitest'
import {
  findTopic,
  handshakeFrame,
  parseBody,
  readBody,
  readCommand,
  receiveMessage,
  socketCommand,
  socketFrame,
  topicFrames,
} from './frames'

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex')
const HEADER_END = '00'.repeat(10)

test('a heartbeat is a bare header', () => {
  expect(hex(socketFrame(socketCommand.heartbeat))).toBe('00000012' + '00fe' + '0000' + HEADER_END)
})

test('a body follows the header as JSON', () => {
  const frame = socketFrame(socketCommand.authenticate, { accesstoken: 'q1' })
  const body = Buffer.from('{"accesstoken":"q1"}').toString('hex')
  expect(hex(frame)).toBe('00000026' + '0005' + '0000' + HEADER_END + body)
})

test('the handshake names user, client and machine', () => {
  const machineId = '0123456789abcdef0123456789abcdef'
  expect(hex(handshakeFrame({ uuid: '18446744073709551614', appType: 23, langType: 2, machineId }))).toBe(
    [
      '00000043' + '00ff' + '00000001' + '01',
      'fffffffffffffffe' + '000000000000000000000000' + '03',
      '00000017' + '02' + Buffer.from(machineId).toString('hex') + '00',
    ].join(''),
  )
})

test('topics of different feeds go out in frames of their own', () => {
  const topics = [
    'q.rt.v2.hk.00700.mobile_brf1',
    'q.rt.v2.us.AAAA.mobile_brf1.uscomp',
    'q.rt.v2.usoption.AAAA260116C100000.desktop_brf1',
    'q.rt.v2.sh.600000.mobile_brf1',
  ]
  const sent = (command: 1 | 2) =>
    topicFrames(command, topics).map((frame) => [readCommand(frame), frame[7], readBody(frame)])

  expect(sent(socketCommand.subscribe)).toEqual([
    [1, 34, { topic: [topics[2]] }],
    [1, 0, { topic: [topics[0], topics[3]] }],
    [1, 36, { topic: [topics[1]] }],
  ])
  expect(sent(socketCommand.cancel).map(([, subCommand]) => subCommand)).toEqual([16, 0, 38])
  expect(topicFrames(socketCommand.subscribe, [])).toEqual([])
})

test.each([
  ['first', '{"topic":"q.rt.v2.hk.00700.full","quote":[]}', 'q.rt.v2.hk.00700.full'],
  ['last', '{"quote":[{"rt":{"name":"\\"甲\\"","topic":"x"}}],"topic":"q.ts.v2.us.A"}', 'q.ts.v2.us.A'],
  ['with blanks', '{ "topic" : "q.ts.v2.us.A" }', undefined],
  ['nowhere', '', undefined],
])('finds the topic of a push when it stands %s', (_where, body, topic) => {
  expect(findTopic({ command: socketCommand.push, body })).toBe(topic)
})

test('what is no frame is dropped', () => {
  expect(receiveMessage(socketFrame(3, { a: 1 }).buffer)).toEqual({ command: 3, body: '{"a":1}' })
  expect(receiveMessage('4000000000')).toBeUndefined()
})

test('a body that is no JSON reads as nothing', () => {
  expect(readBody(Buffer.concat([socketFrame(3), Buffer.from('{"topic":')]))).toBeUndefined()
  expect(readBody(socketFrame(3))).toBeUndefined()
})

test('an id that a number cannot hold is read as it was written', () => {
  expect(parseBody({ command: 4, body: '{"orderId":9007199254740993,"price":1.5}' })).toEqual({
    orderId: '9007199254740993',
    price: 1.5,
  })
})
