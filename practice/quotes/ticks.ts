/*
 * Hands out single trades, newest first, in pages. Three calls lead to readPage, which settles the
 * day and the sessions, takes the trades from the tape and turns them into ticks. The number of a
 * trade serves as its id and as the mark of a page: the client sends back the last one it has, and
 * the next page goes on with older trades.
 */
import type { Sent } from '../../src/core/price'
import type { Tick } from '../../src/net/push/quotePush'
import { readDayOfTime } from '../market/exchanges'
import type { Security } from '../market/market'
import { tradesBack, type NumberedTrade } from '../market/tape'
import type { Call, Service } from '../service'
import type { QuoteDesk } from './desk'
import { sessionsOf } from './sessions'

/** In Hong Kong, of an auction. */
const AUCTION_TRADE = 103

const isAuction = ({ kind }: NumberedTrade) => kind === 'opening' || kind === 'closing'

/**
 * Prices go through the ladder and volumes from lots to shares: 2 lots of 100 with a sharesBehind
 * of 1 are 200. Outside Hong Kong, trdType stays undefined.
 */
export const tickOf = (
  { ladder, lot, sharesBehind, hours, exchange, market }: Security,
  trade: NumberedTrade,
): Sent<Tick> => ({
  id: trade.number,
  time: hours.stamp(trade.time),
  price: ladder.priceAt(trade.price),
  volume: trade.volume * lot * sharesBehind,
  direction: trade.direction,
  exchange,
  trdType: market === 'hk' && isAuction(trade) ? AUCTION_TRADE : undefined,
})

interface Page {
  security: Security
  /** The number of the last trade that the client has; 0 for none. */
  after: number
  /** A day in the past, as the time of one of its trades. */
  tradeTime?: unknown
  isOver?: boolean
}

/** Trades, newest first, page by page. */
export const ticks = ({ find, viewOf }: QuoteDesk): Service => {
  function readPage({ security, after, tradeTime, isOver }: Page, call: Call) {
    const { time } = viewOf(security, call)
    const sessions = sessionsOf(security, call.params.session)
    const today = security.hours.dayAt(time, sessions[0])
    // A day later than today is drawn back to today; a missing or zero tradeTime means today as
    // well.
    const day = Number(tradeTime) ? Math.min(today, readDayOfTime(tradeTime)) : today
    // 100 trades unless asked otherwise, and no more than 1000 at once.
    const count = Math.min(Number(call.params.count ?? 100), 1000)
    // The mark becomes an upper bound, as pages run back in time. 0 turns into Infinity, which
    // starts at the newest trade.
    const trades = tradesBack(security, day, time, count, { before: after || Infinity, sessions, isOver })
    return { priceBase: security.priceBase, list: trades.map((trade) => tickOf(security, trade)) }
  }

  const byNumber = (call: Call, isOver = false) => {
    const { start, tradeTime } = call.params
    return readPage({ security: find(call.params), after: Number(start ?? 0), tradeTime, isOver }, call)
  }

  return {
    'GET /api/v3/tick': (call) => byNumber(call),
    'GET /api/v1/historytick': (call) => byNumber(call, true),

    'POST /api/v3-1/tick': (call) => {
      // Here the security sits in id, while count and session stay beside it in the params, where
      // readPage looks for them.
      const { id, pageCtx } = call.params as { id: Call['params']; pageCtx?: { seq?: number } }
      const page = readPage({ security: find(id), after: pageCtx?.seq ?? 0 }, call)
      const session = Number(call.params.session ?? 1)
      // The last trade of the page is its oldest and so the mark for the next. An empty page
      // repeats the mark it was given; falling to 0 at once would send the client back to the
      // newest trades.
      return { ...page, nextPageCtx: { seq: page.list.at(-1)?.id ?? pageCtx?.seq ?? 0, from: 0, session } }
    },
  }
}
