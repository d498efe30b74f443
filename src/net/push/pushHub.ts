import { number, record, type Check } from '../../core/checked'
import { PushConnection, type ConnectionOptions } from './connection'
import { findTopic, parseBody, socketCommand, topicFrames, type Message, type TopicCommand } from './frames'
import { parsePush, type QuotePush } from './quotePush'

interface HubOptions extends Omit<ConnectionOptions, 'onReady' | 'onMessage' | 'onWoken'> {
  onNotice(notice: Notice): void
}

export type PushHandler = (push: QuotePush) => void

/** One of those who share the connection. */
export interface Subscriber {
  onPushMap: Map<string, PushHandler>
  /** Pushes may have been missed: the computer has slept, or a new connection has just taken all topics. */
  onRenew?(): void
}

/** A message of the server to the user, or to the client. */
export interface Notice {
  msgType: number
  title: string
  /** For some types JSON. */
  content: string
}

const readNotice = record({ msgType: number }) as Check<Notice>

/** Joins the clients of a window to its one connection. A topic is subscribed once, however many hold it. */
export class PushHub {
  readonly connection: PushConnection
  private clients: readonly Subscriber[] = []

  constructor(private readonly options: HubOptions) {
    this.connection = new PushConnection({
      ...options,
      onReady: () => this.renew(),
      onWoken: () => this.askAnew(),
      onMessage: (message) => this.receive(message),
    })
  }

  /** Pushes come, as far as anyone can tell. */
  get isLive() {
    return this.connection.isReady
  }

  get isUsed() {
    return this.clients.length > 0
  }

  join(client: Subscriber) {
    this.clients = [...this.clients, client]
    this.connection.begin()
  }

  leave(client: Subscriber) {
    this.clients = this.clients.filter((one) => one !== client)
  }

  isHeld(topic: string) {
    return this.clients.some(({ onPushMap }) => onPushMap.has(topic))
  }

  send(command: TopicCommand, topics: string[]) {
    this.connection.send(topicFrames(command, topics))
  }

  /** A new connection knows no topics yet. */
  private renew() {
    const topics = new Set(this.clients.flatMap(({ onPushMap }) => [...onPushMap.keys()]))
    this.send(socketCommand.subscribe, [...topics])
    this.askAnew()
  }

  private askAnew() {
    for (const client of this.clients) client.onRenew?.()
  }

  private receive(message: Message) {
    if (message.command === socketCommand.push) this.deliver(message)
    if (message.command !== socketCommand.notice) return
    const notice = readNotice(parseBody(message))
    if (notice) this.options.onNotice(notice)
  }

  private deliver(message: Message) {
    const found = findTopic(message)
    if (found !== undefined && !this.isHeld(found)) return
    const push = parsePush(message)
    if (!push) return

    for (const { onPushMap } of this.clients)
      try {
        onPushMap.get(push.topic)?.(push)
      } catch (error) {
        console.error(push.topic, error) // the others still get theirs
      }
  }
}
