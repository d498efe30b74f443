import type { Text } from '../../src/core/texts'
import { readCompany } from '../market/company'
import { compareContract } from '../market/contract'
import type { Security } from '../market/market'
import { readOrderBook, type OrderBook } from '../market/orderBook'
import { readExtendedBar, readQuote, type Quote } from '../market/quote'
import { readYearRange } from '../market/yearRange'
import { textIn } from '../service'
import type { View } from './desk'

/** A security as somebody sees it at a moment. What costs time is read when it is first wanted. */
export class Reading {
  #book: OrderBook | undefined
  #contract: ReturnType<typeof compareContract> | undefined

  constructor(
    readonly security: Security,
    readonly view: View,
    readonly quote: Quote = readQuote(security, view.time),
  ) {}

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

  get extended() {
    return readExtendedBar(this.security, this.view.time)
  }

  get year() {
    return readYearRange(this.security, this.view.time, this.quote)
  }
}
