import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { formatBigNumber, formatBigNumberEn, riseFallClass } from '../../core/texts/formatters'
import { difference, type Scaled } from '../../core/price'
import { parseStockIdStr } from '../../core/session/stockId'
import { $t } from '../../core/texts/texts'
import { UsSession } from '../../core/session/usSession'
import type { Tick } from '../../net/push/quotePush'
import { quoteApi } from '../../net/calls/quoteApi'
import type { PageContext, TickPage } from '../../net/calls/stockTrades'
import { isMainland } from '../../quote'
import { tickTexts as t } from './tickTexts'

/** The trades of one stock, of US stocks in one part of the day. */
export interface TickSource {
  stockId: string
  session: number
}

export const usSessions = [
  { value: UsSession.FULL, label: t.allDay },
  { value: UsSession.INTRADAY, label: t.regular },
  { value: UsSession.PRE, label: t.before },
  { value: UsSession.AFTER, label: t.after },
]

/** The user's quotes bring single trades of this stock. */
export function isHighLevel(stockId: string, isGreyFlag: boolean): boolean {
  const { market } = parseStockIdStr(stockId)
  if (market === 'usoption') return $bus.usoQuoteLevel === 1
  if (market === 'us') return $bus.usQuoteLevel === 2
  if (market === 'hk') return isGreyFlag || $bus.hkQuoteLevel === 3
  return !isMainland(market) || $bus.hsQuoteLevel === 2
}

/** Kind words of the topics for each part of a US trading day. */
const usKinds: Record<number, string[] | undefined> = {
  [UsSession.FULL]: ['tk', 'tkpre', 'tkafter'],
  [UsSession.PRE]: ['tkpre'],
  [UsSession.AFTER]: ['tkafter'],
}

export function topicsOf({ stockId, session }: TickSource): string[] {
  const { market, symbol } = parseStockIdStr(stockId)
  if (market !== 'us') return [`q.tk.v2.${market}.${symbol}`]
  const suffix = $bus.usaNationQuoteLevel === 1 ? '.uscomp' : ''
  return (usKinds[session] ?? ['tk']).map((kind) => `q.${kind}.v2.us.${symbol}${suffix}`)
}

const PAGE_SIZE = 156
const NEWEST: PageContext = { seq: 0, from: 0, session: 0 }

/** Newest first. What comes after `last` in a list of options, and after `pageCtx` in any other; else the newest. */
export function loadTicks(
  { stockId, session }: TickSource,
  { last, pageCtx }: { last?: Tick; pageCtx?: PageContext } = {},
): Promise<TickPage> {
  const { market, symbol } = parseStockIdStr(stockId)
  if (market === 'usoption') {
    const after = last && { start: last.id, tradeTime: last.time, sortDirection: 0 as const }
    return quoteApi.tick({ market, symbol, count: PAGE_SIZE, level: 2, ...after })
  }
  return quoteApi.tickV31({
    id: { market, symbol },
    pageCtx: pageCtx ?? NEWEST,
    count: PAGE_SIZE,
    level: 4,
    session: market === 'us' ? session : 1,
    ...(pageCtx && { sortDirection: 0 }),
  })
}

export const keyOf = ({ id, time }: Tick) => `${time}-${id}`

/** Sorts trades, the newest first. */
const byAge = (a: Tick, b: Tick) => b.time - a.time || b.id - a.id
export const isOlder = (tick: Tick, than: Tick) => byAge(than, tick) < 0

/** Joins lists of trades, the newest first. Some may stand in both, and either may have the newer ones. */
export function joinTicks(some: readonly Tick[], others: readonly Tick[]): Tick[] {
  const all = new Map([...some, ...others].map((tick) => [keyOf(tick), tick]))
  return [...all.values()].sort(byAge)
}

/** Shares; of mainland stocks lots of 100. */
export function filterSize(volume: number, market: string): string {
  if (!isMainland(market)) return formatBigNumberEn(volume)
  return $env.isLangEn ? formatBigNumberEn(volume / 100) : formatBigNumber(volume / 100) + $t(['手'])
}

export const lookOfPrice = (price: Scaled, preClose: Scaled | undefined) =>
  price && preClose ? riseFallClass(difference(price, preClose)) : ''

/** Why a trade is not one like others, as the exchanges write it. */
const TRADE_LETTERS: Record<string, string | undefined> = {
  ...{ 4: 'P', 22: 'M', 100: 'Y', 101: 'X', 102: 'D', 103: 'U' },
  ...Object.fromEntries([...'BCFGHIKLMNOPQRTUVWZ045679'].map((letter, place) => [201 + place, letter])),
}
export const filterTrdType = (code: Tick['trdType']) => TRADE_LETTERS[code ?? ''] ?? ''

const EXCHANGES: Record<number, string | undefined> = {
  301: 'NASDAQ',
  302: 'NYSE',
  303: 'ARCA',
  304: 'AMEX',
  305: 'BATS',
  306: 'OTC',
  308: 'IEX',
  309: 'FINRA',
  310: 'EDGX',
  311: 'AMEX',
  312: 'MEMX',
  313: 'BX',
  314: 'EDGA',
  315: 'PSX',
  316: 'BYX',
  317: 'NSX',
  318: 'MIAX',
  319: 'CHX',
}
export const filterExchange = (code: number | undefined) => EXCHANGES[code ?? 0] ?? ''
