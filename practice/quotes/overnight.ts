import { barOf } from '../market/quote'
import { slotsUntil, sumUntil } from '../market/tape'
import { Reading } from './reading'

/** What a US stock has traded in the night after its regular hours, against its price at their end. */
export function readOvernight({ security, view, quote }: Reading): Reading {
  const closes = security.hours.stretches(quote.day).find(({ session }) => session === 'regular')!.closes
  const day = sumUntil(security, quote.day, Math.min(view.time, closes - 1))
  const preClose = day ? barOf(security, day).close : quote.preClose
  const night =
    view.time >= closes
      ? slotsUntil(security, quote.day, view.time, { since: closes }).at(-1)?.sum
      : undefined
  const bar = night && barOf(security, night)
  return new Reading(security, view, {
    day: quote.day,
    preClose,
    price: bar?.close ?? preClose,
    sum: night,
    bar,
  })
}
