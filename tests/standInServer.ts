import type { AddressInfo } from 'node:net'
import { WebSocket, WebSocketServer } from 'ws'
import { readBody, readCommand, readMessage, socketCommand, socketFrame } from '../src/net/push/frames'
import type { PushSocket } from '../src/net/push/pushSocket'

/** For tests, which have no workers. */
export function openPlainSocket(address: string, beatTime: number): PushSocket {
  const plain = new WebSocket(address)
  const socket: PushSocket = { send: (frame) => plain.send(frame), close: () => plain.close() }
  plain.on('open', () => socket.onopen?.())
  plain.on('message', (message: Buffer) => socket.onmessage?.(readMessage(message)))
  const beating = setInterval(() => socket.onbeat?.(), beatTime)
  plain.on('close', () => {
    clearInterval(beating)
    socket.onclose?.()
  })
  plain.on('error', () => {}) // its end follows
  return socket
}

/** What a stand-in answers to a command, and whether it stays on the line. */
type Answers = Partial<Record<number, (socket: WebSocket, message: Uint8Array) => void>>

const letsIn = (socket: WebSocket) =>
  socket.send(socketFrame(socketCommand.authenticate, { error: { code: 0 } }))

const normal: Answers = {
  [socketCommand.handshake]: (socket) => socket.send(socketFrame(socketCommand.handshake)),
  [socketCommand.authenticate]: letsIn,
  [socketCommand.heartbeat]: (socket) => socket.send(socketFrame(socketCommand.heartbeat)),
}

export const neverAnswers: Answers = { [socketCommand.handshake]: () => {} }

export const knowsOnlyToken = (known: string): Answers => ({
  [socketCommand.authenticate]: (socket, message) => {
    const { accesstoken } = readBody<{ accesstoken: string }>(message)!
    if (accesstoken === known) letsIn(socket)
    else socket.send(socketFrame(socketCommand.authenticate, { error: { code: 1 } }))
  },
})

/** As after a fallen network: the line seems to stand, but nothing comes any more. */
export function fallsSilentAfterOneBeat(): Answers {
  let beats = 0
  return {
    [socketCommand.heartbeat]: (socket) => {
      if (++beats === 1) normal[socketCommand.heartbeat]!(socket, new Uint8Array())
    },
  }
}

/** A push server for tests, with the faults that are asked for. */
export async function startPushServer(faults: Answers = {}) {
  const answers = { ...normal, ...faults }
  const server = new WebSocketServer({ port: 0, host: '127.0.0.1' })
  await new Promise((resolve) => server.once('listening', resolve))
  const frames: { command: number; topic?: string[] }[] = []

  server.on('connection', (socket) =>
    socket.on('message', (message: Buffer) => {
      const command = readCommand(message)
      const body = command === socketCommand.handshake ? {} : readBody<{ topic?: string[] }>(message)
      frames.push({ command, topic: body?.topic })
      answers[command]?.(socket, message)
    }),
  )

  return {
    address: `ws://127.0.0.1:${(server.address() as AddressInfo).port}`,
    get connections() {
      return server.clients.size
    },
    /** The topics of all frames of a command so far. */
    topics: (command: number) =>
      frames.filter((frame) => frame.command === command).map(({ topic }) => topic),
    received: (command: number) => frames.filter((frame) => frame.command === command).length,
    send(command: number, body: object) {
      for (const socket of server.clients) socket.send(socketFrame(command, body))
    },
    cut() {
      for (const socket of server.clients) socket.terminate()
    },
    close() {
      this.cut()
      server.close()
    },
  }
}
