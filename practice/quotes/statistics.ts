import { dateNumber, dateOf, readDay, type Session } from '../market/exchanges'
import type { Security } from '../market/market'
import { tradesBack } from '../market/tape'
import type { Call, Service } from '../service'
import type { QuoteDesk } from './desk'
import { percentOf } from './percent'
import { sessionsOf } from './sessions'

interface PriceLevel {
  tradePrice: number
  /** Bought, sold, and neither. */
  bidSize: number
  askSize: number
  bothSize: number
  volume: number
  /** Share of the day's volume. */
  rate: number
}

const sortKeys: (keyof PriceLevel)[] = ['tradePrice', 'bidSize', 'askSize', 'bothSize', 'volume', 'rate']

/** What a trade's direction counts as. */
const sides = ['bothSize', 'bidSize', 'askSize'] as const

/** The directions behind the number of a trade type. */
const tradeTypes = [[0, 1, 2], [1], [2], [1, 2], [0]]

/** Only US stocks trade outside the regular hours, and no stock has auctions here. */
function statisticSessions(security: Security, asked: unknown): Session[] {
  if (security.market === 'us') return sessionsOf(security, asked ?? 0)
  return [undefined, '0', '3'].includes(asked as string | undefined) ? ['regular'] : []
}

/** How a day's trades divide by price and by who began them. */
export const statistics = ({ market, find, viewOf }: QuoteDesk): Service => ({
  'GET /api/v1/statistic': (call) => {
    const security = find(call.params)
    const { time } = viewOf(security, call)
    const { tradeDay, bidOrAskType, marketTimeType, sortType, sortMode } = call.params
    const sessions = statisticSessions(security, marketTimeType)
    const today = security.hours.dayAt(time, sessions[0])
    const day = Number(tradeDay) ? Math.min(readDay(Number(tradeDay)), today) : today
    const directions = tradeTypes[Number(bidOrAskType ?? 0)]
    const trades = tradesBack(security, day, time, Infinity, { sessions }).filter(({ direction }) =>
      directions.includes(direction),
    )

    const levels = new Map<number, PriceLevel>()
    for (const { price, volume, direction } of trades) {
      const level = levels.get(price) ?? {
        ...{
          tradePrice: security.ladder.priceAt(price),
          bidSize: 0,
          askSize: 0,
          bothSize: 0,
          volume: 0,
          rate: 0,
        },
      }
      levels.set(price, level)
      level[sides[direction]] += volume * security.lot
      level.volume += volume * security.lot
    }
    const list = [...levels.values()]
    const sum = (field: keyof PriceLevel) => list.reduce((all, level) => all + level[field], 0)
    const volume = sum('volume')
    const worth = list.reduce((all, level) => all + level.tradePrice * level.volume, 0)
    for (const level of list) level.rate = percentOf(level.volume, volume)

    const key = sortKeys[Number(sortType ?? 4)]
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
    const any = [...market.listings.values()].find((one) => one.market === call.params.market)!
    const today = any.hours.dayAt(market.now())
    return { list: [0, 1, 2, 3, 4].map((back) => dateNumber(dateOf(today - back))) }
  },
})
