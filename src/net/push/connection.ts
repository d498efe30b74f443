import { handshakeFrame, parseBody, socketCommand, socketFrame, type Handshake, type Message } from './frames'
import type { PushSocket } from './pushSocket'

/** For whom the connection is. Without a user id it stays open, but nothing is asked of the server. */
interface PushSession extends Handshake {
  userQuotaInfo: string
}

/** Milliseconds. */
const TIMES = {
  /** From the loss of a connection to the next attempt. */
  reconnect: 5000,
  /** A connection to which the server has not let the session in by then is given up. */
  attempt: 10_000,
  heartbeat: 10_000,
}

export interface ConnectionOptions {
  openSocket(beatTime: number): PushSocket
  session(): PushSession
  /** The server has let the session in: from now on it takes topics. */
  onReady(): void
  /** The server does not know the quote token. It is shown to it again until there is another. */
  onRefused?(): void
  /** Pushes and notices come as they are: few of them are worth parsing. */
  onMessage(message: Message): void
  /** The computer has slept: what was pushed last is old, and the connection is lost. */
  onWoken(): void
  /** Nothing is pushed any more, or again. */
  onClosed(closed: boolean): void
  times?: typeof TIMES
}

/** Heartbeats without a sign of life after which a server that answers them counts as gone. */
const SILENT_BEATS = 2

/** A window's connection to the push service. Once begun, it comes back by itself whenever it is lost. */
export class PushConnection {
  private socket?: PushSocket
  isOpen = false
  isReady = false
  private lastToken?: string
  private reconnecting?: ReturnType<typeof setTimeout>
  private silentBeats = 0
  /** Once the server has answered a heartbeat, its silence tells, on later connections too. */
  private answersBeats = false
  private readonly times: typeof TIMES

  constructor(private readonly options: ConnectionOptions) {
    this.times = options.times ?? TIMES
  }

  /** Connects for the first time; after that the connection sees to itself. */
  begin() {
    if (this.reconnecting === undefined) this.connect()
  }

  /** Begins anew, whatever there was. */
  connect() {
    if (this.socket) this.close()
    const socket = (this.socket = this.options.openSocket(this.times.heartbeat))
    this.connectIn(this.times.attempt)

    // A connection that has been replaced has no say any more.
    const isCurrent = () => this.socket === socket
    socket.onopen = () => isCurrent() && this.handshake()
    socket.onmessage = (message) => isCurrent() && this.receive(message)
    socket.onbeat = () => isCurrent() && this.heartbeat()
    socket.onwoken = () => {
      if (!isCurrent()) return
      this.connect()
      this.options.onWoken()
    }
    socket.onclose = () => {
      if (!isCurrent()) return
      this.close()
      this.connectIn(this.times.reconnect)
    }
  }

  /** A session stands and falls with the quote token that opened it. */
  renewToken(token: string) {
    if (token !== this.lastToken) this.connect()
  }

  /** Drops what comes before the connection is ready: `onReady` tells when to say it all. */
  send(frames: Uint8Array<ArrayBuffer>[]) {
    if (this.isReady) for (const frame of frames) this.socket!.send(frame)
  }

  close() {
    clearTimeout(this.reconnecting)
    this.isOpen = this.isReady = false
    this.silentBeats = 0
    this.socket?.close()
    this.socket = undefined
    this.options.onClosed(true)
  }

  private connectIn(delay: number) {
    clearTimeout(this.reconnecting)
    this.reconnecting = setTimeout(() => this.connect(), delay)
  }

  private handshake() {
    this.isOpen = true
    const session = this.options.session()
    if (session.uuid) return this.socket!.send(handshakeFrame(session))
    clearTimeout(this.reconnecting)
    this.options.onClosed(false)
  }

  private authenticate() {
    this.lastToken = this.options.session().userQuotaInfo
    this.socket!.send(socketFrame(socketCommand.authenticate, { accesstoken: this.lastToken }))
  }

  private receive(message: Message) {
    const { command } = message
    this.silentBeats = 0
    if (command === socketCommand.heartbeat) this.answersBeats = true

    if (command === socketCommand.handshake) this.authenticate()
    else if (command === socketCommand.authenticate) this.enter(parseBody(message))
    else this.options.onMessage(message)
  }

  private enter(reply?: { error?: { code: number } }) {
    if (reply?.error?.code !== 0) {
      console.warn('socket:鉴权不通过', reply)
      this.options.onClosed(true)
      return this.options.onRefused?.()
    }
    clearTimeout(this.reconnecting)
    console.info('socket:鉴权通过', reply)
    this.isReady = true
    this.options.onClosed(false)
    this.options.onReady()
    this.heartbeat()
  }

  private heartbeat() {
    if (!this.isReady) return
    if (this.answersBeats && this.silentBeats >= SILENT_BEATS) return this.connect()
    this.silentBeats++
    this.send([socketFrame(socketCommand.heartbeat)])
  }
}
