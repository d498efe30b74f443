import type { KlinePoint } from '../klineTypes'
import type { BrokerQueue, MarketState, OrderBook, QuoteRow } from '../quoteRow'

/** The body of a push. Which part the entry of `quote` holds follows from the topic. */
export interface QuotePush {
  topic: string
  quote?: [
    {
      rt?: { quote: PushedQuote }
      ts?: PushedPoint
      kl?: PushedPoint
      tk?: { data: Tick }
      ob?: { order_book: Record<'ask' | 'bid', { price: number; size: number }[]> }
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

export interface PushedPoint {
  data: KlinePoint
  priceBase: number
}

export interface Tick {
  id: number
  time: number
  price: number
  volume: number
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

/** The row of a pushed quote, with what is empty left out. */
export function readPushedRow(push: QuotePush): QuoteRow | undefined {
  const quote = push.quote?.[0]?.rt?.quote
  if (!quote) return undefined
  const { option, ...quoteData } = quote.quoteData ?? {}
  const { pos, brokerData, msInfo, sQuote } = quote
  const row = {
    ...quoteData,
    ...option,
    _fetch_type: 'socket',
    market: SOCKET_MARKETS[quote.id.market] ?? '',
    symbol: quote.id.code,
    ...{ pos, brokerData, msInfo, sQuote },
  }
  return Object.fromEntries(Object.entries(row).filter(([, value]) => value != null)) as unknown as QuoteRow
}
