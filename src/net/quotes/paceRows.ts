import { throttle } from '../../core/timing'
import { layQuote, type QuoteRow } from '../records/quoteRow'

/** Broker queues change all the time, and take the most to draw. */
const periodOf = (row: QuoteRow) => (row.brokerData ? 300 : 150)

/** Hands over the rows of each stock at most once in its period, with all that has changed since. */
export function paceRows(deliver: (id: string, row: QuoteRow) => void) {
  const waiting = new Map<string, QuoteRow>()
  const paced = new Map<string, () => void>()

  function deliverWaiting(id: string) {
    const row = waiting.get(id)
    if (!row) return
    waiting.delete(id)
    deliver(id, row)
  }

  return (id: string, row: QuoteRow) => {
    waiting.set(id, layQuote(waiting.get(id), row))
    const period = periodOf(row)
    const key = `${id} ${period}`
    if (!paced.has(key))
      paced.set(
        key,
        throttle(() => deliverWaiting(id), period),
      )
    paced.get(key)!()
  }
}
