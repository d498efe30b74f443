import { createCallables } from './callable'
import { exchanges, type Day } from './exchanges'
import { createListings, inventNewcomers, type Listings } from './listings'
import { createLists } from './lists'
import { createNewIssues, type NewIssue } from './newIssues'
import { createOption } from './options'
import { isCalculated, type Security } from './security'

export type PracticeMarket = ReturnType<typeof createMarket>

/**
 * The one market behind all practice services. What happens in it follows from the clock alone: `readQuote`,
 * `readOrderBook`, `readBars` and the others tell how a security stands at any moment.
 */
export function createMarket(machineTime = Date.now) {
  let known: Listings | undefined
  let newIssues: ReturnType<typeof createNewIssues> | undefined
  let callables: ReturnType<typeof createCallables> | undefined
  /** The bull and bear contracts whose codes are taken today. */
  let contracts: ReadonlyMap<string, Security> = new Map()
  /** The day whose new issues and contracts are in the listings. */
  let day: Day | undefined
  let lists: ReturnType<typeof createLists> | undefined
  const options = new Map<string, Security | undefined>()
  let shift = 0
  let standsAt: number | undefined

  return {
    /** Made when somebody first wants them. */
    get listings(): ReadonlyMap<string, Security> {
      const today = exchanges.hk.dayAt(this.now())
      if (!known) {
        day = today
        known = createListings(today)
        for (const security of known.values())
          if (isCalculated(security)) tradeAsMembers(security, this.membersOf(security))
        day = undefined
      }
      if (day !== today) {
        day = today
        lists = undefined
        if (!newIssues) {
          const taken = new Set(known.keys())
          newIssues = createNewIssues(inventNewcomers(known), (symbol) => taken.has(`hk${symbol}`))
        }
        putIssues(known, newIssues(today), today)
        callables ??= createCallables(underlyingsIn(known))
        for (const id of contracts.keys()) known.delete(id)
        contracts = new Map(callables(today).map((contract) => [contract.id, contract]))
        for (const [id, contract] of contracts) if (contract.lastDay >= today) known.set(id, contract)
      }
      return known
    },
    /** Bull and bear contracts, also those that have ended lately. */
    get callables(): Security[] {
      return this.listings && [...contracts.values()]
    },
    /** Hong Kong's new issues, also those that are listed by now. */
    get newIssues(): NewIssue[] {
      return [...this.listings.values()].flatMap(({ issue }) => issue ?? [])
    },
    find(market: string, symbol: string): Security | undefined {
      const id = market + symbol
      if (market !== 'usoption') return this.listings.get(id) ?? contracts.get(id)
      if (!options.has(symbol))
        options.set(
          symbol,
          createOption(symbol, (us) => this.find('us', us)),
        )
      return options.get(symbol)
    },
    /** The members of a list such as `HK_ALL`, of an index or of a sector. Nothing for an unknown list. */
    listOf(market: string, list: string): Security[] | undefined {
      const { listings } = this
      lists ??= createLists(listings.values(), exchanges.hk.dayAt(this.now()))
      return lists(market, list)
    },

    /** Of an index or a sector. The mainland's sectors take from both of its exchanges. */
    membersOf({ market, symbol, type3 }: Security): Security[] | undefined {
      return this.listOf(type3 === 90_101 ? 'hs' : market, symbol)
    },

    /** The market's clock goes with the machine's, unless somebody has set it. */
    now: () => standsAt ?? machineTime() + shift,
    /** Without a time the clock is right again. One that stands still stays at its time. */
    setClock(time = machineTime(), { stands = false } = {}) {
      shift = time - machineTime()
      standsAt = stands ? time : undefined
    },
  }
}

/** Each is there as what can be traded of it now. */
function putIssues(listings: Listings, issues: NewIssue[], today: Day) {
  // Somebody may have set the clock back.
  for (const { id, issue } of listings.values()) if (issue) listings.delete(id)
  for (const { early, share } of issues) listings.set(share.id, share.firstDay <= today ? share : early)
}

/** The stocks and the index in Hong Kong that have warrants have bull and bear contracts too. */
const underlyingsIn = (listings: Listings) => [
  ...new Set(
    [...listings.values()].flatMap(({ market, contract }) =>
      market === 'hk' && contract ? contract.underlying : [],
    ),
  ),
]

/** What is traded of an index or a sector is what is traded of its members. */
function tradeAsMembers(security: Security, members: Security[] = []) {
  if (!members.length) return
  const unitOf = ({ price, priceBase }: Security) => price / 10 ** priceBase
  const sum = (read: (member: Security) => number) => members.reduce((all, member) => all + read(member), 0)
  security.turnover = sum(({ turnover }) => turnover)
  const shares = sum((member) => member.turnover / unitOf(member))
  security.sharesBehind = Math.max(1, Math.round((shares * unitOf(security)) / security.turnover))
}

export type { Security }
