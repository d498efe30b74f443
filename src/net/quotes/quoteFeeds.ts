import { $bus } from '../../core/session/bus'

/** Asks the quote service for the best quotes that the user's rights allow. */
export const BEST_LEVEL = 4

/** How the quotes of a stock reach the user: by push, by polls, delayed by polls, or only when he asks. */
export type Feed = 'pushed' | 'polled' | 'delayed' | 'onRequest'

/** By market, as the user's quote levels have it now. Markets that are missing here have no quotes. */
const feeds: Record<string, (isBasic: boolean) => Feed> = {
  hk: (isBasic) => {
    if ($bus.hkQuoteLevel === 3) return 'pushed'
    const isDelayed = $bus.hkQuoteLevel === 0 || ($bus.hkQuoteLevel === 1 && !isBasic)
    return isDelayed ? 'delayed' : 'onRequest'
  },
  us: () => ($bus.isUsRealTime ? 'pushed' : $bus.usQuoteLevel === 0 ? 'delayed' : 'onRequest'),
  sh: mainland,
  sz: mainland,
  sg: () => 'polled',
  fx: () => 'polled',
  usoption: () => ($bus.usoQuoteLevel ? 'pushed' : 'onRequest'),
}

function mainland(): Feed {
  return $bus.hsQuoteLevel === 2 ? 'pushed' : $bus.hsQuoteLevel === 0 ? 'delayed' : 'onRequest'
}

/** US indices that take a quote right of their own. */
const RESERVED_INDICES = ['.SPX', '.IXIC', '.DJI']

export function hasChartRight({ market, symbol }: { market: string; symbol: string }): boolean {
  if (market === 'usoption') return !!$bus.usoQuoteLevel
  return !RESERVED_INDICES.includes(symbol) || !!$bus.usaThreeQuoteLevel
}

export const hasQuotes = (market: string) => market in feeds

/** `isBasic`: the stock is one of those for which the user has basic Hong Kong quotes on request. */
export const feedOf = (market: string, isBasic: boolean) => feeds[market]?.(isBasic)
