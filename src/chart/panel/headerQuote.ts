import { $env } from '../../core/env'
import { moneyOf } from '../../core/price'
import { UsSession } from '../../core/usSession'
import { isTimeSharing, KLineDirection, KLineType } from '../../net/klineTypes'
import type { QuoteRow } from '../../net/quoteRow'
import type { KLineBar } from '../model/klineBar'
import { texts } from './texts'

/** What `showLevel` says of reference quotes. */
export const REFERENCE_LEVEL = 1001

/** Market states of US extended hours. */
const PRE_MARKET = 31
const AFTER_MARKET = [1, 7, 32]

const tradingStatusWords: Record<number, string | undefined> = {
  1: texts.suspended,
  2: texts.circuitBreaker,
  3: texts.unlisted,
  4: texts.listingSuspended,
  5: texts.delisted,
  8: texts.waitingToOpen,
}

export function sessionOf({ market, msInfo, sQuote }: Partial<QuoteRow>): UsSession {
  if (market !== 'us' || !msInfo || !sQuote) return UsSession.INTRADAY
  if (msInfo.status === PRE_MARKET) return UsSession.PRE
  return AFTER_MARKET.includes(msInfo.status) ? UsSession.AFTER : UsSession.INTRADAY
}

/** Price and change of the day as decimal numbers. */
export interface ShownPrice {
  price?: number
  change?: number
  /** Hundredths of a percent. */
  percent?: number
}

export const priceOfQuote = ({
  latestPrice,
  netchng,
  pctchng,
  priceBase,
}: Partial<QuoteRow>): ShownPrice => ({
  price: moneyOf(latestPrice, priceBase),
  change: moneyOf(netchng, priceBase),
  percent: pctchng,
})

/** What the chart's last bar says of the price now and of today's change. Nothing: the quote row knows better. */
export function priceOfBar(
  { price, netchng, pctchng }: KLineBar,
  type: KLineType,
  direction: KLineDirection,
  { preClose, priceBase }: Partial<QuoteRow>,
): ShownPrice | undefined {
  const isLine = isTimeSharing(type)
  // Nobody has traded at the last price of a chart that leaves the oldest prices as they were.
  if (!preClose || (!isLine && direction === KLineDirection.KD_BACKWARD)) return undefined
  // The change of a longer or shorter bar is not that of the day.
  if ((isLine || type === KLineType.KT_DAY) && !Number.isNaN(netchng))
    return { price, change: netchng, percent: pctchng }

  const before = moneyOf(preClose, priceBase)
  const change = price - before
  return { price, change, percent: Math.round((change / before) * 10_000) }
}

/** In which state the trade is. `stockDetail`: the record that the screen around the chart holds. */
export function statusWord(
  { trdStatus = 0, msInfo }: Partial<QuoteRow>,
  stockDetail?: Partial<QuoteRow> | null,
) {
  const state = stockDetail?.market === 'us' ? (stockDetail.msInfo?.status ?? 0) : 0
  return (
    tradingStatusWords[trdStatus] ??
    ([PRE_MARKET, ...AFTER_MARKET].includes(state) ? texts.closingPrice : undefined) ??
    (msInfo?.statusDesc?.[Number($env.langType) - 1]?.name || msInfo?.desc)
  )
}

/** Month, day, hour and minute of the last trade, at the stock's exchange. */
export function tradeTime({ market, latestTime }: Partial<QuoteRow>): string {
  const [, month, day, hour, minute] = /^\d{4}(\d\d)(\d\d)(\d\d)(\d\d)/.exec(String(latestTime)) ?? []
  if (!month) return ''
  return `${month}-${day} ${hour}:${minute}${market?.startsWith('us') ? texts.usEastern : ''}`
}
