import { moneyOf } from '../../core/price'
import { UsSession } from '../../core/session/usSession'
import { isTimeSharing, KLineDirection, KLineType } from '../../net/records/klineTypes'
import type { QuoteRow } from '../../net/records/quoteRow'
import { quoteTime, securityStatus, TradingStatus, usSessionOf } from '../../quote'
import type { KLineBar } from '../model/klineBar'
import { texts } from './texts'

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
export function statusWord(quote: Partial<QuoteRow>, stockDetail?: Partial<QuoteRow> | null) {
  if (quote.trdStatus === TradingStatus.waitingToOpen) return texts.waitingToOpen
  const isExtended =
    stockDetail?.market === 'us' && usSessionOf(stockDetail.msInfo?.status) !== UsSession.INTRADAY
  return securityStatus(quote, isExtended)
}

/** When the last trade was, at the stock's exchange. */
export function tradeTime({ market, latestTime }: Partial<QuoteRow>): string {
  const time = quoteTime(latestTime)
  return time && market?.startsWith('us') ? time + texts.usEastern : time
}
