/** What happens to positions and orders before an exchange opens. */
import type { Text } from '../../../src/core/texts/texts'
import { payoutOf } from '../../market/contract'
import type { Day, Exchange } from '../../market/exchanges'
import { underlyingCloseOn } from '../../market/history'
import type { Security } from '../../market/market'
import { endOrder, payDividend, type Book } from './book'
import { actionDays, applyAction } from './corporateActions'
import { tradeAtOnce } from './deliveries'

const changed: Text = ['因公司行动撤销', '因公司行動撤銷', 'Cancelled by a corporate action']

/**
 * Pays out contracts whose last day is over, applies dividends and splits to the other holdings,
 * then cancels orders whose price or quantity dates from before the action. A contract still
 * stands on its last day itself.
 */
export function beginDay(book: Book, hours: Exchange, day: Day) {
  for (const holding of book.holdings.values()) {
    const { security, quantity } = holding
    if (security.hours !== hours || !quantity) continue
    if (security.contract && security.lastDay < day) expire(book, security, quantity)
    else if (actionDays(security, day - 1, day).length) payDividend(book, security, applyAction(holding, day))
  }
  // Walks a copy, as endOrder takes orders out of the live set. An attached order that went with
  // its parent turns up again here, and endOrder leaves it alone.
  for (const order of [...book.live])
    if (order.security.hours === hours && actionDays(order.security, day - 1, day).length)
      endOrder(book, order, 'cancelled', changed)
}

/** A contract that nobody has exercised is paid out: by what it was worth at the end. */
function expire(book: Book, security: Security, quantity: number) {
  const contract = security.contract!
  const last = contract.underlying.ladder.priceAt(underlyingCloseOn(contract, security.lastDay))
  // Back to the way the market writes prices: a payout of 2.5 with a price base of 3 becomes 2500.
  const price = Math.round(payoutOf(contract, last) * 10 ** security.priceBase)
  tradeAtOnce(book, security, quantity > 0 ? 'S' : 'B', Math.abs(quantity), price)
}
