/*
 * Answers how much money flows between Hong Kong and the mainland, by link, by stock and against
 * the quota. Everything starts from tradesThrough, which gives what was bought and sold of one
 * security through one link on one day. flowThrough adds that up for a link and feeds the series
 * and the quotas; tradesOn adds it up for a stock and feeds the two rankings. The one state kept
 * is the map of flows of past days. Days are counted per exchange, so a day number has to come
 * from the exchange of the market it is used on.
 */
import type {
  ConnectDirection,
  ConnectFlowRecord,
  ConnectQuota,
  ConnectRankRequest,
  ConnectTurnoverRecord,
  FlowSeries,
} from '../../src/net/calls/connectApi'
import { linkRules, tradesThrough, type ConnectLink, type LinkTrades } from '../market/connect'
import { dateNumber, dateOf, exchanges, readDayOfTime, type Day } from '../market/exchanges'
import { closeOn } from '../market/history'
import { readQuote } from '../market/quote'
import type { Security } from '../market/security'
import { languageOf, Refusal, textIn, type Call, type Service } from '../service'
import type { QuoteDesk } from './desk'
import { percentOf } from './percent'

/** Shenzhen's comes first, as in the answer about quotas. */
const linksOf: Record<ConnectDirection, ConnectLink[]> = {
  north: ['HKSCSZ', 'HKSCSH'],
  south: ['SZSCHK', 'SHSCHK'],
}
/** In which parts of money the series have their amounts. */
const seriesUnits: Record<ConnectDirection, number> = { north: 100, south: 1000 }

/** Who owns Hong Kong shares on the mainland is known when the trades are settled. */
const SETTLING_DAYS = 2

/** Amounts of money with two decimals. */
const PRICE_BASE = 2

/**
 * Nine zeros follow the eight digits of the date, in the place of the time of day down to the
 * millisecond.
 */
const stampOf = (day: Day) => dateNumber(dateOf(day)) * 1e9
const net = ({ bought, sold }: LinkTrades) => bought - sold

/** Hong Kong and the mainland in each other's stocks. */
export function connect({ market }: QuoteDesk): Service {
  // Shanghai and Shenzhen share one calendar, so whatever is not 'hk' is read by the mainland's.
  const exchangeOf = (code: unknown) => exchanges[code === 'hk' ? 'hk' : 'cn']
  const today = (code: unknown) => exchangeOf(code).dayAt(market.now())

  /** What is over does not change. */
  const past = new Map<string, number>()
  // Net purchases through a link, negative when more was sold than bought. It walks the link's
  // whole list of securities, which is why the sums of past days are kept.
  function flowThrough(link: ConnectLink, day: Day): number {
    const key = `${link} ${day}`
    const known = past.get(key)
    // Compared with undefined, as a flow of 0 is a valid sum that need not be worked out again.
    if (known !== undefined) return known
    const { market: code, list } = linkRules[link]
    const flow = market
      .listOf(code, list)!
      .reduce((sum, security) => sum + net(tradesThrough(link, security, day, market.now())), 0)
    // Today's flow still grows with the clock. Kept now, it would stay at the value of the first
    // request.
    if (day < today(code)) past.set(key, flow)
    return flow
  }

  function seriesOf(code: string, count: number): FlowSeries {
    // Newest first: a last day of 100 and a count of 3 give 100, 99 and 98.
    const days = (last: Day) => Array.from({ length: count }, (_, back) => last - back)
    if (code in linkRules) {
      const link = code as ConnectLink
      const unit = seriesUnits[linksOf.north.includes(link) ? 'north' : 'south']
      const pointOn = (day: Day) => ({
        time: stampOf(day),
        amount: Math.round(flowThrough(link, day) * unit),
      })
      return { code, klineList: days(today(linkRules[link].market)).map(pointOn) }
    }
    const index = ['hk', 'sh', 'sz'].map((one) => market.find(one, code)).find(Boolean)
    if (!index) throw new Refusal(404001, `The practice market has no link and no index ${code}.`)
    const { day: last, price } = readQuote(index, market.now())
    // The newest point is the live price. Earlier ones are closes, which closeOn gives as a place
    // on the price ladder and priceAt turns into a price.
    const priceOn = (day: Day) => (day === last ? price : index.ladder.priceAt(closeOn(index, day)))
    return { code, klineList: days(last).map((day) => ({ time: stampOf(day), price: priceOn(day) })) }
  }

  /** What was traded in each stock of a market through its links. */
  function tradesOn({ market: code, direction }: ConnectRankRequest, day: Day) {
    // For 'hk' both southbound links remain, for 'sh' or 'sz' the single northbound one.
    const links = linksOf[direction].filter((link) => linkRules[link].market === code)
    const trades = new Map<Security, LinkTrades>()
    for (const link of links)
      for (const security of market.listOf(code, linkRules[link].list)!) {
        const { bought, sold } = tradesThrough(link, security, day, market.now())
        // A stock can be on the lists of both southbound links; its trades are then added up in
        // one entry, not listed twice.
        const sum = trades.get(security) ?? { bought: 0, sold: 0 }
        trades.set(security, { bought: sum.bought + bought, sold: sum.sold + sold })
      }
    // Stocks without any trade that day are dropped, so the rankings have no empty rows.
    return [...trades].filter(([, { bought, sold }]) => bought + sold)
  }
  const nameOf = ({ market: code, symbol, name }: Security, { headers }: Call) => ({
    market: code,
    code: symbol,
    name: textIn(name, languageOf(headers)),
  })

  return {
    'GET /quotes-scm/api/v1/trade-date': ({ params }) => ({
      tradeDataList: Array.from({ length: Number(params.count) }, (_, back) =>
        dateOf(today(params.market) - back)
          .toISOString()
          .slice(0, 10),
      ),
    }),

    'POST /quotes-scm/api/v1/capflow-kline': ({ params }) => ({
      codeKlineList: (params.codeList as string[]).map((code) => seriesOf(code, Number(params.count))),
    }),

    'POST /quotes-scm/api/v1/capflow-rank': (call) => {
      const query = call.params as unknown as ConnectRankRequest
      // With today as day 100, the newest southbound day is 98 and the newest northbound one 100.
      // A later day gets an empty list, not an error.
      const newest = today(query.market) - (query.direction === 'south' ? SETTLING_DAYS : 0)
      const day = query.day ? readDayOfTime(query.day) : newest
      const trades = day > newest ? [] : tradesOn(query, day)
      const rows = trades.map(([security, trade]) => {
        // Trades are known in money alone, so the number of shares is estimated at the day's
        // close: a net 1,000,000 at a price of 50 makes 20,000 shares, sent as a volume of
        // 2,000,000.
        const price = security.ladder.priceAt(closeOn(security, day)) / 10 ** security.priceBase
        const shares = Math.round(net(trade) / price)
        const ratio = percentOf(shares, security.issuedShares * security.free)
        return { security, shares, amount: net(trade), ratio }
      })
      const { sortKey, sortType } = call.params
      const field = ({ volume: 'shares', ratio: 'ratio' } as const)[String(sortKey)] ?? 'amount'
      // Sorting comes before the rows are cut and formatted: the ratio is still a number here and
      // becomes text with a plus sign later.
      rows.sort((a, b) => (sortType === 'asc' ? a[field] - b[field] : b[field] - a[field]))
      return {
        records: rows
          .slice(query.offset, query.offset + query.count)
          .map(({ security, shares, amount, ratio }): ConnectFlowRecord => ({
            ...nameOf(security, call),
            volume: shares * 100,
            amount: Math.round(amount * 100),
            ratio: ratio > 0 ? `+${ratio}` : String(ratio),
          })),
      }
    },

    'POST /quotes-scm/api/v1/traded-active': (call) => {
      const query = call.params as unknown as ConnectRankRequest
      // Unlike the ranking of flows, this one has today's southbound trades too, without waiting
      // for settlement.
      const day = query.day ? readDayOfTime(query.day) : today(query.market)
      const scaled = (money: number) => Math.round(money * 10 ** PRICE_BASE)
      const records = tradesOn(query, day)
        .sort(([, a], [, b]) => b.bought + b.sold - a.bought - a.sold)
        .slice(query.offset, query.offset + query.count)
        .map(([security, { bought, sold }]): ConnectTurnoverRecord => {
          // Both sides are rounded first and then added and subtracted, so total and netFlow fit
          // the numbers sent: 10.004 bought and 3.006 sold give 1000, 301, 1301 and 699.
          const [bid, ask] = [scaled(bought), scaled(sold)]
          return { ...nameOf(security, call), bid, ask, total: bid + ask, netFlow: bid - ask }
        })
      return { priceBase: PRICE_BASE, records }
    },

    'GET /quotes-dataservice-app/api/v2-2/scm': ({ params }) => ({
      list: linksOf[Number(params.type) === 2 ? 'north' : 'south'].map((link): ConnectQuota => {
        const { market: code, quota } = linkRules[link]
        // Net selling does not lift what is left above the quota. Of a quota of 100, a flow of 30
        // leaves 70 and a flow of -20 leaves 100, sent as 7000 and 10000.
        const flow = flowThrough(link, today(code))
        return {
          netTurnover: Math.round(flow * 100),
          posAmt: Math.round(Math.min(quota, quota - flow) * 100),
          thresholdAmount: quota * 100,
          priceBase: PRICE_BASE,
        }
      }),
    }),
  }
}
