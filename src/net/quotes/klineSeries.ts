import { $bus } from '../../core/session/bus'
import type { UsSession } from '../../core/session/usSession'
import {
  isTimeSharing,
  KLineDirection,
  KLineType,
  type KlinePoint,
  type KlineSeries,
} from '../records/klineTypes'
import { layPush } from '../push/quotePush'
import { quoteApi } from '../calls/quoteApi'
import { BEST_LEVEL } from './quoteFeeds'

/** Which series of a stock is meant. */
export interface SeriesOptions {
  type: KLineType
  direction?: KLineDirection
  /** Number of bars. */
  count?: number
  /** Time-sharing of US stocks: the part of the day. */
  session?: UsSession
  /** Source of the pushes of a stock on the grey market. */
  greyMarket?: number
  /** Of the quotes that the service is asked for. */
  level?: number
}

const AFTER_HALF_DAY = 6

export async function fetchSeries(
  { market, symbol }: { market: string; symbol: string },
  { type, direction = KLineDirection.KD_NONE, count = 0, session, level = BEST_LEVEL }: SeriesOptions,
): Promise<KlineSeries> {
  const request = { market, symbol, greyMarket: $bus.greyMarket, level }
  if (!isTimeSharing(type)) {
    const series = await quoteApi.getKlineData({ ...request, type, direction, count })
    return { ...series, list: series.list ?? [] }
  }

  const days = type === KLineType.TIME_SHARING_DAY5 ? 5 : 1
  const { data, ...series } = await quoteApi.timeSharingV31({ ...request, days, session })
  const parts = (data ?? []).flatMap((day) => day.list)
  const traded = (data ?? []).filter((day) => day.list.some(({ list }) => list.length))
  return {
    ...series,
    list: parts.flatMap(({ list }) => list),
    dayKind: parts[0]?.type,
    halfDays: traded.map((day) => day.list.at(-1)?.type === AFTER_HALF_DAY),
  }
}

/** Puts a pushed point in its place: a new one goes to the end, a known one takes the new values. */
export function layPoint({ list }: KlineSeries, point: KlinePoint) {
  const place = list.findLastIndex(({ latestTime }) => latestTime <= point.latestTime)
  const known = list[place]
  if (known?.latestTime === point.latestTime) list[place] = layPush({ ...known }, point)
  else if (place === list.length - 1) list.push(point)
}

/** Whether a line of one or five days ends with the day before this point. */
export function beginsNewDay({ days, list }: KlineSeries, point: KlinePoint): boolean {
  const last = list.at(-1)
  return !!days && !!last && dayOf(last) !== dayOf(point)
}

/** Month and day. */
const dayOf = ({ latestTime }: KlinePoint) => String(latestTime).slice(4, 8)
