import type { Broker } from '../broker/broker'
import type { PracticeMarket, Security } from '../market/market'
import { languageOf, Refusal, type Call } from '../service'
import { quoteLevelOf } from './levels'

const DELAY = 15 * 60_000

/** As whom and when somebody sees the market. */
export interface View {
  market: PracticeMarket
  level: number
  time: number
  /** Which of the three languages, from 1. */
  language: number
}

/** Delayed quotes are the true ones of 15 minutes ago. */
export const viewAt = (market: PracticeMarket, level: number, language: number): View => ({
  market,
  level,
  time: market.now() - (level === 0 ? DELAY : 0),
  language,
})

/** Market and symbol of a text that holds both. */
export function splitId(id: unknown) {
  const [, market = '', symbol = ''] = String(id).match(/^(usoption|..)(.*)$/) ?? []
  return { market, symbol }
}

export type QuoteDesk = ReturnType<typeof createQuoteDesk>

/** What all quote answers begin with: which security, and how much of it this user may see. */
export function createQuoteDesk(market: PracticeMarket, broker: Broker) {
  function find({ market: code, symbol }: Call['params']): Security {
    const security = market.find(String(code), String(symbol))
    if (!security) throw new Refusal(404001, `No security ${code}${symbol} is listed here.`)
    return security
  }

  return {
    market,
    find,
    /** By market and symbol in one text. */
    findById: (id: unknown) => find(splitId(id)),

    /** Never more than was asked for. */
    viewOf({ market: code }: { market: string }, { params, headers }: Call): View {
      const best = quoteLevelOf(broker, broker.quoteRights.read(headers['x-quotestoken']), code)
      const asked = Number(params.level ?? 4)
      return viewAt(market, asked < 2 ? Math.min(asked, best) : best, languageOf(headers))
    },
  }
}
