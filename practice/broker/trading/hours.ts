/** When orders trade, and when they end. */
import type { TradePeriod } from '../../../src/net/trade/orderRecords'
import { readDay, readDayOfTime, type Day, type Exchange, type Session } from '../../market/exchanges'
import type { Security } from '../../market/market'

/** `night`: between two trading days in New York. `pause`: any other time at which the exchange is closed. */
type Phase = Session | 'night' | 'pause'

interface Order {
  security: Security
  period?: TradePeriod
}

/** Practice trades on while the exchanges are closed. Only New York's nights are for orders of the night. */
function phasesOf({ security: { market }, period }: Order): Phase[] {
  if (market === 'us' && period === 'NT') return ['night']
  if (market === 'us' && period === 'AB') return ['pre', 'regular', 'after', 'pause']
  return ['regular', 'pause']
}

function phaseAt({ hours, market }: Security, time: number): Phase {
  const stretch = hours.stretchAt(time)
  if (stretch) return stretch.session
  const isUs = market === 'us' || market === 'usoption'
  return isUs && isBetweenTradingDays(hours.stamp(time)) ? 'night' : 'pause'
}

/** From eight in the evening to four in the morning, Sunday to Friday; of a time as the exchange writes it. */
function isBetweenTradingDays(stamp: number): boolean {
  const [date, clock] = [Math.floor(stamp / 1e9), Math.floor(stamp / 1e5) % 1e4]
  const [year, month, day] = [Math.floor(date / 1e4), Math.floor(date / 100) % 100, date % 100]
  const weekday = new Date(Date.UTC(year, month - 1, day)).getUTCDay()
  return (clock >= 2000 && weekday <= 4) || (clock < 400 && weekday >= 1 && weekday <= 5)
}

export const isOpenFor = (order: Order, time: number) =>
  phasesOf(order).includes(phaseAt(order.security, time))

/** The sessions among whose trades an order may be filled. */
export const sessionsOf = (order: Order): Session[] =>
  phasesOf(order).includes('pre') ? ['pre', 'regular', 'after'] : ['regular']

/** When the exchange is done with an order of a day. */
function endOfDay({ security: { hours }, period }: Order, day: Day): number {
  const stretches = hours.stretches(day)
  const last = stretches.findLast(({ session }) => session === 'regular' || period === 'AB')!
  return last.closes
}

/** An order placed after the close belongs to the next day. */
export function dayOrderEnds(order: Order, time: number): number {
  const { hours } = order.security
  const today = readDayOfTime(hours.stamp(time))
  const ends = (day: Day) => (order.period === 'NT' ? hours.stretches(day)[0].opens : endOfDay(order, day))
  let day = today
  while (ends(day) <= time) day++
  return ends(day)
}

/** `date` is written year-month-day. */
export const dateOrderEnds = (order: Order, date: string) =>
  endOfDay(order, readDay(Number(date.replaceAll('-', ''))))

/** The day to whose figures a moment belongs: it begins with its first session, also for what does not trade then. */
export const figuresDayAt = ({ hours }: Security, time: number): Day =>
  hours.dayAt(time, hours.stretches(0)[0].session)

export const figuresDayBegins = ({ hours }: Security, day: Day): number => hours.stretches(day)[0].opens

/** The days that begin after a moment and up to another. */
export function daysBetween(hours: Exchange, from: number, to: number) {
  const days: { day: Day; begins: number }[] = []
  for (let day = hours.dayAt(from); ; day++) {
    const begins = hours.stretches(day)[0].opens
    if (begins > to) return days
    if (begins > from) days.push({ day, begins })
  }
}
