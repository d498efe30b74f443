import { netFlow, readFlow } from '../market/activity'
import { barOf, type Bar } from '../market/quote'
import { join, type Sum } from '../market/run'
import { slotsUntil } from '../market/tape'
import type { Call, Service } from '../service'
import type { QuoteDesk } from './desk'
import { Reading } from './reading'

const noTrade: Bar = { open: 0, high: 0, low: 0, close: 0, volume: 0, amount: 0 }

/** Where the day's money went. The stock comes as one text. */
export function flows({ find, viewOf }: QuoteDesk): Service {
  const readingOf = (call: Call) => {
    const id = String(call.params.id)
    const security = find({ market: id.slice(0, 2), symbol: id.slice(2) })
    return new Reading(security, viewOf(security, call))
  }

  return {
    'GET /api/v2/mincapflow': (call) => {
      const { security, quote } = readingOf(call)
      const flow = readFlow(security, quote.bar ?? noTrade)
      const sum = (parts: number[]) => parts.reduce((all, part) => all + part, 0)
      return {
        price_base: security.priceBase,
        in: sum(flow.in),
        out: sum(flow.out),
        netin: netFlow(flow),
        ...{ bin: flow.in[0], min: flow.in[1], sin: flow.in[2] },
        ...{ bout: flow.out[0], mout: flow.out[1], sout: flow.out[2] },
      }
    },

    /** A point for every minute, the newest first. Where trading resumes after a break, that minute has none. */
    'GET /api/v2-2/capflow': (call) => {
      const { security, view, quote } = readingOf(call)
      const slots = slotsUntil(security, quote.day, view.time)
      let total: Sum | undefined
      const points = slots.map(({ stretch, minute, sum }) => {
        total = total && sum ? join(total, sum) : (sum ?? total)
        return {
          isResumption: minute === stretch.from && stretch !== slots[0].stretch,
          netin: total ? netFlow(readFlow(security, barOf(security, total))) : 0,
          time: security.hours.minuteStamp(quote.day, minute),
        }
      })
      const shown = points.filter(({ isResumption }) => !isResumption)
      return { list: shown.map(({ netin, time }) => ({ netin, time })).reverse() }
    },
  }
}
