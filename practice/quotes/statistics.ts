/*
 * Sums up one day's trades of a security by price. The request's numbers are first turned into
 * sessions, parts of the day and directions; the trades that pass are gathered into levels, and
 * shares, the average price and totals are worked out from those. A second call lists the recent
 * days for which a client may ask.
 */
import type { Sent } from '../../src/core/price'
import type { TradeStatistic, TradeStatisticRow } from '../../src/net/calls/stockTrades'
import { dateNumber, dateOf, readDay } from '../market/exchanges'
import type { LegKind } from '../market/legs'
import { tradesBack } from '../market/tape'
import type { Call, Service } from '../service'
import type { QuoteDesk } from './desk'
import { percentOf } from './percent'
import { sessionsOf } from './sessions'

type PriceLevel = Sent<TradeStatisticRow>

/**
 * The place in this list is the sortType that a client sends, so the order must not change.
 */
const sortKeys: (keyof PriceLevel)[] = ['tradePrice', 'bidSize', 'askSize', 'bothSize', 'volume', 'rate']

/** What a trade's direction counts as. */
const sides = ['bothSize', 'bidSize', 'askSize'] as const

/** The directions behind the number of a trade type. */
const tradeTypes = [[0, 1, 2], [1], [2], [1, 2], [0]]

const isOf = (kinds: LegKind[]) => (kind: LegKind) => kinds.includes(kind)
const isAuction = isOf(['opening', 'closing'])
const isAny = () => true

/** What trades count, by the number that a client sends for a part of the day. US stocks have sessions instead. */
const partsOfDay = {
  hk: [(kind: LegKind) => !isAuction(kind), isOf(['opening']), isOf(['closing']), isAny],
  others: [(kind: LegKind) => !isAuction(kind), isAuction, isAny, isAny],
}

/** How a day's trades divide by price and by who began them. */
export const statistics = ({ market, find, viewOf }: QuoteDesk): Service => ({
  'GET /api/v1/statistic': (call): Sent<TradeStatistic> => {
    const security = find(call.params)
    const { time } = viewOf(security, call)
    const { tradeDay, bidOrAskType, marketTimeType, sortType, sortMode } = call.params
    const isUs = security.market === 'us'
    // US stocks choose by session, and without a number they get 0, which is the three sessions
    // together. Other markets get the regular session whatever is sent.
    const sessions = sessionsOf(security, marketTimeType ?? 0)
    // For US stocks the sessions have made the choice already, so each kind of trade passes.
    // Elsewhere a missing or unknown number means the whole day.
    const isPart = isUs
      ? isAny
      : (partsOfDay[security.market === 'hk' ? 'hk' : 'others'][Number(marketTimeType ?? 3)] ?? isAny)
    const today = security.hours.dayAt(time, sessions[0])
    // No tradeDay, or 0, means today, and a day still to come is drawn back to today.
    const day = Number(tradeDay) ? Math.min(readDay(Number(tradeDay)), today) : today
    const directions = tradeTypes[Number(bidOrAskType ?? 0)] ?? [0, 1, 2]
    const trades = tradesBack(security, day, time, Infinity, { sessions }).filter(
      ({ direction, kind }) => directions.includes(direction) && isPart(kind),
    )

    // The key is the price as the trade holds it; the ladder turns it into the price that is sent.
    const levels = new Map<number, PriceLevel>()
    for (const { price, volume, direction } of trades) {
      const level = levels.get(price) ?? {
        tradePrice: security.ladder.priceAt(price),
        ...{ bidSize: 0, askSize: 0, bothSize: 0, volume: 0, rate: 0 },
      }
      levels.set(price, level)
      // Trades count in lots and the answer in shares: 3 lots of 100 add 300. The same amount goes
      // to one side and to the volume, so the three sides of a level add up to its volume.
      level[sides[direction]] += volume * security.lot
      level.volume += volume * security.lot
    }
    const list = [...levels.values()]
    const sum = (field: keyof PriceLevel) => list.reduce((all, level) => all + level[field], 0)
    const volume = sum('volume')
    // For the average, prices weigh by their shares: 300 at 100 and 100 at 102 make 40200, over
    // 400 shares 100.5, sent as 101.
    const worth = list.reduce((all, level) => all + level.tradePrice * level.volume, 0)
    // The shares need the total, so they come after the loop, and before the sort, which may be by
    // rate.
    for (const level of list) level.rate = percentOf(level.volume, volume)

    const key = sortKeys[Number(sortType ?? 4)] ?? 'volume'
    // Only 1 sorts upwards; anything else, or nothing, puts the largest first.
    const sign = Number(sortMode) === 1 ? 1 : -1
    return {
      market: security.market,
      priceBase: security.priceBase,
      avgTradePrice: volume ? Math.round(worth / volume) : 0,
      totalTradeCount: trades.length,
      totalTradeVol: volume,
      totalBidCount: sum('bidSize'),
      totalAskCount: sum('askSize'),
      totalBothCount: sum('bothSize'),
      priceData: list.sort((a, b) => sign * (a[key] - b[key])),
    }
  },

  'GET /api/v1/statisticdays': (call: Call) => {
    // One listing of the market is enough, as just its hours are used.
    const any = [...market.listings.values()].find((one) => one.market === call.params.market)!
    // Before New York opens, its day has begun already.
    const today = any.hours.dayAt(market.now(), any.market === 'us' ? 'pre' : 'regular')
    return { list: [0, 1, 2, 3, 4].map((back) => dateNumber(dateOf(today - back))) }
  },
})
