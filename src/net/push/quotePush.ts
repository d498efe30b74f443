import type { Scaled } from '../../core/price'
import type { KlinePoint } from '../records/klineTypes'
import type { BrokerQueue, MarketState, OrderBook, QuoteRow } from '../records/quoteRow'
import { readFigures } from './readFigures'
import { parseBody, type Message } from './frames'

/** The body of a push. Which part the entry of `quote` holds follows from the topic. */
export interface QuotePush {
  topic: string
  quote?: [
    {
      rt?: { quote: PushedQuote }
      ts?: PushedPoint
      kl?: PushedPoint
      tk?: { data: Tick }
      ob?: { order_book?: Record<'ask' | 'bid', DepthLevel[]> }
    },
  ]
}

export interface PushedQuote {
  id: { market: number; code: string }
  /** Only the fields that have changed. */
  quoteData?: Partial<QuoteRow> & { option?: Partial<QuoteRow> }
  pos?: OrderBook
  brokerData?: BrokerQueue
  msInfo?: MarketState
  sQuote?: QuoteRow['sQuote']
}

interface PushedPoint {
  data: KlinePoint
  priceBase: number
}

/** An entry of the full order book, or a point of its chart. */
export interface DepthLevel {
  price: Scaled
  size: number
}

export interface Tick {
  /** Counted within the day. */
  id: number
  /** The digits YYYYMMDDHHmmssSSS. */
  time: number
  price: Scaled
  volume: number
  /** 1 active buy, 2 active sell, else neutral. */
  direction: number
  trdType?: number | string
  /** US stocks: where it was made. */
  exchange?: number
}

/** Market numbers inside pushed quotes. */
export const SOCKET_MARKETS: Record<number, string> = {
  1: 'sh',
  2: 'sz',
  3: 'hk',
  4: 'us',
  5: 'sg',
  11: 'hkf',
  12: 'usoption',
}

export function parsePush(message: Message): QuotePush | undefined {
  const push = parseBody<QuotePush>(message)
  readFigures(push?.quote)
  return push
}

/**
 * Lays the fields of a push over a record. One without a value has not changed: only a snapshot takes a figure back.
 * Copied field by field, which is by far the fastest.
 */
export function layPush<Held extends object>(held: Held, push: Partial<Held> | undefined): Held {
  for (const field in push) {
    const value = push[field]
    if (value !== undefined) held[field] = value
  }
  return held
}

const PARTS = ['pos', 'brokerData', 'msInfo', 'sQuote'] as const

/** The row of a pushed quote, with what has changed. */
export function readPushedRow(push: QuotePush): QuoteRow | undefined {
  const quote = push.quote?.[0]?.rt?.quote
  if (!quote) return undefined
  const { option, stock, ...figures } = quote.quoteData ?? {}
  const row: Record<string, unknown> = {}
  for (const part of [figures, option, stock]) layPush(row, part)
  for (const part of PARTS) if (quote[part]) row[part] = quote[part]
  return Object.assign(row, {
    _fetch_type: 'socket' as const,
    market: SOCKET_MARKETS[quote.id.market] ?? '',
    symbol: quote.id.code,
  })
}
