import type { Text } from '../../src/core/texts'
import { readCompany } from '../market/company'
import type { Security } from '../market/market'
import { readOrderBook } from '../market/orderBook'
import { readExtendedBar, readQuote } from '../market/quote'
import { readYearRange } from '../market/yearRange'
import { textIn } from '../service'
import type { View } from './desk'

export type Reading = ReturnType<typeof readSecurity>

/** A security as somebody sees it at a moment. What costs time is worked out when it is first wanted. */
export function readSecurity(security: Security, view: View) {
  const quote = readQuote(security, view.time)
  return {
    security,
    view,
    quote,
    text: (text: Text) => textIn(text, view.language),
    book: once(() => readOrderBook(security, view.time)),
    company: once(() => readCompany(security)),
    extended: once(() => readExtendedBar(security, view.time)),
    year: once(() => readYearRange(security, view.time, quote)),
  }
}

function once<T>(work: () => T): () => T {
  let known: { value: T } | undefined
  return () => (known ??= { value: work() }).value
}
