import { socketCommand, socketFrame } from '../../src/net/push/frames'
import type { PracticeMarket } from '../market/market'
import type { View } from '../quotes/desk'
import { feeds, type Quote } from './feeds'
import { readTopic, type Topic } from './topic'

/** Somebody who gets pushes. */
export interface Subscriber {
  send(frame: Uint8Array): void
  /** How he sees a market right now. */
  viewOf(market: string): View
}

interface Channel {
  topic: Topic
  subscribers: Set<Subscriber>
  /** What was last told to those who see the market alike. */
  told: Map<number, { version: number; time: number }>
}

export type Publisher = ReturnType<typeof createPublisher>

/** How often the market is looked at, in ms. */
const BEAT = 100

/** Watches everything that somebody has subscribed, and tells what is new as it happens. */
export function createPublisher(market: PracticeMarket) {
  const channels = new Map<string, Channel>()
  /** Pushes a second that a test has asked for, whether there is news or not. */
  let rate = 0
  let turn = 0

  let since = Date.now()
  const timer = setInterval(() => {
    const now = Date.now()
    followListings()
    if (rate) pushInTurn(Math.round(((now - since) * rate) / 1000))
    else pushNews()
    since = now
  }, BEAT)

  /** A new share is another security from its listing on, also for those who have followed it on the grey market. */
  function followListings() {
    for (const [text, { topic, subscribers }] of [...channels]) {
      if (readTopic(text, market)?.security === topic.security) continue
      channels.delete(text)
      for (const subscriber of subscribers) subscribe(text, subscriber)
    }
  }

  function pushNews() {
    for (const channel of channels.values()) {
      const frames = new Map<number, Uint8Array[]>()
      for (const subscriber of channel.subscribers) {
        const view = subscriber.viewOf(channel.topic.security.market)
        const audience = audienceOf(view)
        if (!frames.has(audience)) frames.set(audience, newsFor(channel, view, audience))
        frames.get(audience)!.forEach(subscriber.send)
      }
    }
  }

  function newsFor({ topic, told }: Channel, view: View, audience: number): Uint8Array[] {
    const feed = feeds[topic.kind]!
    const version = feed.version(topic, view.time)
    const last = told.get(audience)
    if (last?.version === version) return []
    told.set(audience, { version, time: view.time })
    return last ? encode(topic, feed.read(topic, view, last.time)) : []
  }

  function pushInTurn(count: number) {
    const list = [...channels.values()]
    for (let i = 0; i < count && list.length; i++) {
      const { topic, subscribers } = list[turn++ % list.length]!
      const feed = feeds[topic.kind]!
      for (const subscriber of subscribers) {
        const view = subscriber.viewOf(topic.security.market)
        encode(topic, feed.invent?.(topic, view, turn) ?? feed.read(topic, view)).forEach(subscriber.send)
      }
    }
  }

  /** First comes the whole picture, then what changes. Unknown topics stay silent. */
  function subscribe(text: string, subscriber: Subscriber) {
    const topic = readTopic(text, market)
    if (!topic || !feeds[topic.kind]) return
    const channel = channels.get(text) ?? { topic, subscribers: new Set(), told: new Map() }
    channels.set(text, channel)
    channel.subscribers.add(subscriber)

    const feed = feeds[topic.kind]!
    const view = subscriber.viewOf(topic.security.market)
    encode(topic, feed.read(topic, view)).forEach(subscriber.send)
    // What happens before the next beat is news too.
    const audience = audienceOf(view)
    if (!channel.told.has(audience))
      channel.told.set(audience, { version: feed.version(topic, view.time), time: view.time })
  }

  function cancel(text: string, subscriber: Subscriber) {
    const channel = channels.get(text)
    channel?.subscribers.delete(subscriber)
    if (!channel?.subscribers.size) channels.delete(text)
  }

  return {
    subscribe,
    cancel,
    leave(subscriber: Subscriber) {
      for (const text of [...channels.keys()]) cancel(text, subscriber)
    },
    setRate(pushesPerSecond: number) {
      rate = pushesPerSecond
    },
    topics: () => [...channels.keys()],
    stop: () => clearInterval(timer),
  }
}

/** Those who see a market alike. */
const audienceOf = ({ level, language }: View) => level * 4 + language

const encode = (topic: Topic, quotes: Quote[]): Uint8Array[] =>
  quotes.map((quote) => socketFrame(socketCommand.push, { topic: topic.text, quote: [quote] }))
