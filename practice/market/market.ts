import { exchanges } from './exchanges'
import { createListings, type Listings } from './listings'
import { createLists } from './lists'
import { createOption } from './options'
import type { Security } from './security'

export type PracticeMarket = ReturnType<typeof createMarket>

/**
 * The one market behind all practice services. What happens in it follows from the clock alone: `readQuote`,
 * `readOrderBook`, `readBars` and the others tell how a security stands at any moment.
 */
export function createMarket(machineTime = Date.now) {
  let known: Listings | undefined
  let lists: ReturnType<typeof createLists> | undefined
  const options = new Map<string, Security | undefined>()
  let shift = 0

  return {
    /** Made when somebody first wants them. */
    get listings(): ReadonlyMap<string, Security> {
      return (known ??= createListings(exchanges.hk.dayAt(this.now())))
    },
    find(market: string, symbol: string): Security | undefined {
      if (market !== 'usoption') return this.listings.get(market + symbol)
      if (!options.has(symbol))
        options.set(
          symbol,
          createOption(symbol, (us) => this.find('us', us)),
        )
      return options.get(symbol)
    },
    /** The members of a list such as `HK_ALL`, of an index or of a sector. Nothing for an unknown list. */
    listOf(market: string, list: string): Security[] | undefined {
      lists ??= createLists(this.listings.values())
      return lists(market, list)
    },

    /** The market's clock goes with the machine's, unless somebody has set it. */
    now: () => machineTime() + shift,
    /** Without a time the clock is right again. */
    setClock(time = machineTime()) {
      shift = time - machineTime()
    },
  }
}

export type { Security }
