import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { BEST_LEVEL } from '../net/quotes/quoteFeeds'
import type { QuoteRow } from '../net/records/quoteRow'
import { hasMembers, SecurityKind, SecurityTypeCodes } from '../quote'
import { isGrey } from '../quotepanels'

type Row = Partial<QuoteRow>

/** `qtType` of what has no order book, and of what can't be traded. */
const CALCULATED = 5
const NOT_TRADED = 7

/** Options on indices, whose last days need a warning. */
const INDEX_OPTIONS = ['SPXW', 'SPX', 'VIXW', 'VIX', 'OEX', 'DJX', 'NDXP', 'NDX', 'XSP']
const DAYS_OF_NOTICE = 7

const isRealTime = ({ level = 0 }: Row) => level >= 2

function hasOrderBook(quote: Row): boolean {
  const { market, qtType, type1 } = quote
  const { hkQuoteLevel, usQuoteLevel, usaNationQuoteLevel } = $bus
  if (qtType === CALCULATED || type1 === SecurityKind.sector) return false
  if (market === 'hk') return isGrey(quote) || (hkQuoteLevel !== 0 && hkQuoteLevel !== 1)
  if (market !== 'us') return true
  return (usaNationQuoteLevel === 1 || usQuoteLevel === 2 || usQuoteLevel === 6) && isRealTime(quote)
}

/** A US stock that comes late although the user has real-time quotes: it trades, but shows no book. */
function isLateAnyway({ market, level }: Row): boolean {
  return market === 'us' && level === 0 && ($bus.usQuoteLevel === 2 || $bus.usaNationQuoteLevel === 1)
}

/** What a security is as far as its name and kind tell. */
export const likeMost = (quote: Row): Row => ({
  ...quote,
  level: BEST_LEVEL,
  type1: quote.type1 ?? SecurityKind.stock,
  type3: quote.type3 ?? (quote.market === 'usoption' ? SecurityTypeCodes.option : undefined),
  qtType: hasMembers(quote) ? CALCULATED : undefined,
})

/** Which parts of the quote tab there are for a security, as the user's quote rights have it now. */
export function visiblePanels(quote: Row) {
  const { market, type1, type3, level, optionSymbol, remainingTime = -1 } = quote
  const switches = $bus.fucCfgData.function
  const { usQuoteLevel, usArcaQuoteLevel } = $bus

  const order = hasOrderBook(quote)
  const levelUpGrade = !hasMembers(quote) && !order && !isLateAnyway(quote)
  const hasDepth =
    !levelUpGrade &&
    switches.stock_arcabook &&
    market === 'us' &&
    isRealTime(quote) &&
    type3 !== SecurityTypeCodes.usIndex
  const isTraded = quote.qtType !== CALCULATED && quote.qtType !== NOT_TRADED
  return {
    noticeBar:
      INDEX_OPTIONS.includes(optionSymbol?.symbol ?? '') &&
      remainingTime >= 0 &&
      remainingTime <= DAYS_OF_NOTICE,
    levelUpGrade,
    order: order && !levelUpGrade,
    calculator: !levelUpGrade && market === 'usoption' && !!switches.option_price_calculator,
    depthGuide: !!hasDepth && (usQuoteLevel === 2 || usQuoteLevel === 6) && usArcaQuoteLevel !== 2,
    depth: !!hasDepth && type1 !== SecurityKind.sector && usArcaQuoteLevel === 2,
    orderEconomic:
      !levelUpGrade && market === 'hk' && !isGrey(quote) && !hasMembers(quote) && level !== 0 && level !== 1,
    tradeDetail: !levelUpGrade && !hasMembers(quote) && !!market,
    stocks: !levelUpGrade && hasMembers(quote),
    buttons:
      !$env.isQuelvar &&
      (market === 'usoption'
        ? !!(switches.option_account_open || switches.option_shortselling_account_open)
        : isTraded),
  }
}
