/*
 * Tells how much money went into and out of a security during the day, once as totals by three
 * sizes and once as a line over the minutes. Both answers start from a reading at the time the
 * user may see, so a delayed user gets the flow of that earlier moment.
 */
import type { CapitalDistribution, CapitalTrend } from '../../src/net/calls/stockTrades'
import { netFlow, readFlow, type Flow } from '../market/activity'
import { join, type Sum } from '../market/run'
import { slotsUntil } from '../market/tape'
import type { Call, Service } from '../service'
import type { QuoteDesk } from './desk'
import { Reading } from './reading'

const add = (parts: number[]) => parts.reduce((all, part) => all + part, 0)

/** Where the day's money went. The stock comes as one text. */
export function flows({ findById, viewOf }: QuoteDesk): Service {
  const readingOf = (call: Call) => {
    const security = findById(call.params.id)
    return new Reading(security, viewOf(security, call))
  }

  return {
    'GET /api/v2/mincapflow': (call): CapitalDistribution => {
      const { security, quote } = readingOf(call)
      // Without a sum for the day, the answer is zeros in all fields.
      const flow: Flow = quote.sum ? readFlow(security, quote.sum) : { in: [0, 0, 0], out: [0, 0, 0] }
      const [all, gone] = [add(flow.in), add(flow.out)]
      return {
        price_base: security.priceBase,
        ...{ in: all, out: gone, netin: all - gone },
        ...{ bin: flow.in[0], min: flow.in[1], sin: flow.in[2] },
        ...{ bout: flow.out[0], mout: flow.out[1], sout: flow.out[2] },
      }
    },

    /** A point for every minute, the newest first. Where trading resumes after a break, that minute has none. */
    'GET /api/v2-2/capflow': (call): CapitalTrend => {
      const { security, view, quote } = readingOf(call)
      const slots = slotsUntil(security, quote.day, view.time)
      let total: Sum | undefined
      const points = slots.map(({ stretch, minute, sum }) => {
        // Joins the trades so far. A minute without any keeps the earlier total, and the first one
        // with some starts it. The flow is then read from the joined sum, not added up from the
        // minutes.
        total = total && sum ? join(total, sum) : (sum ?? total)
        return {
          isResumption: minute === stretch.from && stretch !== slots[0]?.stretch,
          netin: total ? netFlow(readFlow(security, total)) : 0,
          time: security.hours.minuteStamp(quote.day, minute),
        }
      })
      // Drops the points only after the totals are made, so trades in a resuming minute still
      // count in the next point. The day's opening minute stays.
      const shown = points.filter(({ isResumption }) => !isResumption)
      return { list: shown.map(({ netin, time }) => ({ netin, time })).reverse() }
    },
  }
}
