import { createListings, type Listings } from './listings'
import { readQuote, type Quote } from './quote'
import type { Market, Security } from './security'

export type PracticeMarket = ReturnType<typeof createMarket>

/** The one market behind all practice services. What happens in it follows from the clock alone. */
export function createMarket() {
  let known: Listings | undefined
  let shift = 0

  return {
    /** Made when somebody first wants them. */
    get listings(): ReadonlyMap<string, Security> {
      return (known ??= createListings())
    },
    find(market: string, symbol: string): Security | undefined {
      return this.listings.get(market + symbol)
    },

    /** The market's clock goes with the machine's, unless somebody has set it. */
    now: () => Date.now() + shift,
    /** Without a time the clock is right again. */
    setClock(time = Date.now()) {
      shift = time - Date.now()
    },

    quote: (security: Security, time = Date.now() + shift): Quote => readQuote(security, time),
  }
}

export type { Market, Quote, Security }
