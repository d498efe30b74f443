import { $env } from '../core/environment/env'
import { UsSession } from '../core/session/usSession'
import type { QuoteRow } from '../net/records/quoteRow'
import { QuoteLevelCode, TradingStatus } from './codes'
import { titleDetailTexts as t } from './titleDetailTexts'

type Row = Partial<QuoteRow>

/** Market states (`msInfo.status`) of US extended hours. */
const PRE_MARKET = 31
const AFTER_MARKET: (number | undefined)[] = [1, 7, 32]

/** The part of the US day that a market state belongs to. */
export function usSessionOf(status: number | undefined): UsSession {
  if (status === PRE_MARKET) return UsSession.PRE
  return AFTER_MARKET.includes(status) ? UsSession.AFTER : UsSession.INTRADAY
}

/** In which part of its day a US stock has its newest price; any other stock has but one. */
export const sessionOf = ({ market, msInfo, sQuote }: Row) =>
  market === 'us' && msInfo && sQuote ? usSessionOf(msInfo.status) : UsSession.INTRADAY

/** Why a stock does not trade, by `trdStatus`. */
export const tradingStatusWords: Record<number, string | undefined> = {
  [TradingStatus.suspended]: t.suspended,
  [TradingStatus.circuitBreaker]: t.circuitBreaker,
  [TradingStatus.unlisted]: t.unlisted,
  [TradingStatus.listingSuspended]: t.listingSuspended,
  [TradingStatus.delisted]: t.delisted,
  [TradingStatus.waitingToOpen]: t.waitingToOpen,
}

/** What the market of a stock is doing, in the words of the server. */
const marketWord = ({ msInfo }: Row) => msInfo?.statusDesc?.[Number($env.langType) - 1]?.name || msInfo?.desc

/** In which state the trade is. In extended hours the price of the regular session is its closing price. */
export const securityStatus = (row: Row, isSimpleAfterHouse = false, isSimplePreHouse = false) =>
  tradingStatusWords[row.trdStatus ?? 0] ??
  (isSimpleAfterHouse || isSimplePreHouse ? t.closingPrice : marketWord(row))

export const isReference = ({ showLevel }: Row) => showLevel === QuoteLevelCode.reference

/** The quote comes late. One for reference is live, whatever its level says. */
export const isDelayed = (row: Row) => row.level === QuoteLevelCode.delayed && !isReference(row)

/** Month, day, hour and minute of a quote, at the stock's exchange; empty without a time. */
export function quoteTime(latestTime: number | undefined): string {
  const [, month, day, hour, minute] = /^\d{4}(\d\d)(\d\d)(\d\d)(\d\d)/.exec(String(latestTime)) ?? []
  return month ? `${month}-${day} ${hour}:${minute}` : ''
}
