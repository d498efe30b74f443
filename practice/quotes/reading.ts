/*
 * Bundles a security, a view and a quote, and derives from them what rows and rankings ask for.
 * The getters hand the view's time to the market's readers, so that the parts of one row belong to
 * the same moment. An index or sector leads to Readings of its members under the same view, and
 * the breadth is counted from those.
 */
import type { Text } from '../../src/core/texts/texts'
import { readCompany } from '../market/company'
import { compareContract } from '../market/contract'
import type { Security } from '../market/market'
import { isCalculated } from '../market/security'
import { readOrderBook, type OrderBook } from '../market/orderBook'
import { readExtendedBar, readQuote, type Quote } from '../market/quote'
import { readWholeRange, readYearRange } from '../market/pastRange'
import { textIn } from '../service'
import { breadthOf } from './breadth'
import type { View } from './desk'

/** A security as somebody sees it at a moment. What costs time is read when it is first wanted. */
export class Reading {
  /**
   * Filled by the getters through ??=, so a result is kept for the life of the Reading, while one
   * that came out undefined is worked out again at the next access.
   */
  #book: OrderBook | undefined
  #members: Reading[] | undefined
  #breadth: ReturnType<typeof breadthOf> | undefined
  #contract: ReturnType<typeof compareContract> | undefined

  /**
   * A caller that already has a quote may pass it in; otherwise it is read at once, at the view's
   * time.
   */
  constructor(
    readonly security: Security,
    readonly view: View,
    readonly quote: Quote = readQuote(security, view.time),
  ) {}

  /**
   * An arrow function held in a field, so it still works when taken out of the reading by
   * destructuring.
   */
  text = (text: Text) => textIn(text, this.view.language)

  get book() {
    return (this.#book ??= readOrderBook(this.security, this.view.time))
  }

  get company() {
    return readCompany(this.security)
  }

  /** The terms of a contract, at the prices of this moment. */
  get contract() {
    const { security, quote, view } = this
    if (!security.contract) return undefined
    const { price } = readQuote(security.contract.underlying, view.time)
    return (this.#contract ??= compareContract(security, quote.price, price, quote.day))
  }

  /** Of an index or a sector. */
  get members() {
    const { security, view } = this
    // A plain security has no members, and breadth then stays undefined too.
    if (!isCalculated(security)) return undefined
    return (this.#members ??= view.market.membersOf(security)?.map((member) => new Reading(member, view)))
  }

  get breadth() {
    return (this.#breadth ??= this.members && breadthOf(this.members))
  }

  get extended() {
    return readExtendedBar(this.security, this.view.time)
  }

  get year() {
    return readYearRange(this.security, this.view.time, this.quote)
  }

  get history() {
    return readWholeRange(this.security, this.view.time, this.quote)
  }
}
