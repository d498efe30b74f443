/*
 * Works out how much is traded in Hong Kong's warrants, bull and bear contracts, by kind and by
 * underlying, and how many bull and bear contracts the public holds at which call prices. Live
 * figures come from readTurnovers, which walks the whole market and keeps its last result for a
 * short while. The history is an estimate made of usual turnovers, the activity of the index and a
 * daily mood. For holdings, a client first asks for ranges and dates and sends one of each back to
 * get the cells that toCells builds.
 */
import type { Sent } from '../../src/core/price'
import type {
  CallPriceRanges,
  ContractKind,
  NetInflowRow,
  StreetGoodsCell,
  StreetGoodsDetails,
  TopContract,
  TurnoverShare,
  WarrantCbbcAmount,
  WarrantCbbcStats,
  WarrantCbbcTop,
} from '../../src/net/calls/derivativeApi'
import { KLineDirection, KLineType } from '../../src/net/records/klineTypes'
import { WarrantType } from '../../src/net/records/warrantRow'
import { readBars } from '../market/bars'
import { chance, seedOf } from '../market/chance'
import type { Contract } from '../market/contract'
import { dateNumber, dateOf, readDay, type Day } from '../market/exchanges'
import { closeOn } from '../market/history'
import type { Security } from '../market/market'
import { readQuote } from '../market/quote'
import { isCalculated } from '../market/security'
import { below, type Call, type Service } from '../service'
import { outstandingShare } from './contractFields'
import type { QuoteDesk, View } from './desk'
import { percentOf } from './percent'
import { Reading } from './reading'

const kinds = ['call', 'put', 'bull', 'bear'] as const
type Turnovers = Record<ContractKind, number>
/**
 * Gives a new object each time, since callers add to it in place.
 */
const nothing = (): Turnovers => ({ call: 0, put: 0, bull: 0, bear: 0 })
/**
 * Inline contracts belong to none of the four kinds. In the sums of the market they count with the
 * other securities.
 */
const isCounted = ({ contract }: Security) => !!contract && contract.kind !== 'inline'

/** Money traded today. */
const turnoverOf = (security: Security, time: number) =>
  (readQuote(security, time).bar?.amount ?? 0) / 10 ** security.priceBase

/** Sums over the whole market take time, and are the same for everybody who asks within this. */
const FRESH = 3000

/** How much is traded of Hong Kong's warrants, and bull and bear contracts, and on what. */
export function derivatives({ market, find, viewOf }: QuoteDesk): Service {
  // Read anew on each request, so the result follows the market's current listings.
  const inHk = () => [...market.listings.values()].filter((security) => security.market === 'hk')
  const contractsOn = (underlying: Security) =>
    inHk().filter((security) => isCounted(security) && security.contract!.underlying === underlying)

  let known: { time: number; byUnderlying: Map<Security, Turnovers>; others: number } | undefined

  function readTurnovers({ time }: View) {
    // The distance counts in both directions, as the next view may be of an earlier time. Sums
    // made for 10,000 serve any time from 7,001 to 12,999; beyond that they are made anew and
    // replace the old ones.
    if (known && Math.abs(time - known.time) < FRESH) return known
    const byUnderlying = new Map<Security, Turnovers>()
    let others = 0
    for (const security of inHk()) {
      // Calculated securities, such as an index, stay out of these sums. usualTurnovers leaves
      // them out as well, so live figures and history cover the same kind of market.
      if (isCalculated(security)) continue
      const turnover = turnoverOf(security, time)
      if (!isCounted(security)) others += turnover
      else {
        const { underlying, kind } = security.contract!
        const sums = byUnderlying.get(underlying) ?? nothing()
        sums[kind as ContractKind] += turnover
        byUnderlying.set(underlying, sums)
      }
    }
    return (known = { time, byUnderlying, others })
  }

  return {
    ...below('/quotes-derivative-app/api/v1/warrantcbbc', {
      'GET /amount'(call): Sent<WarrantCbbcAmount> {
        const view = viewOf({ market: 'hk' }, call)
        const { byUnderlying, others } = readTurnovers(view)
        const sums = nothing()
        for (const one of byUnderlying.values()) for (const kind of kinds) sums[kind] += one[kind]
        const { call: calls, put, bull, bear } = sums
        // The whole includes ordinary securities, so the shares of warrants, of bull and bear
        // contracts and of the rest make up 100% together, apart from rounding.
        const all = others + calls + put + bull + bear
        const part = (amount: number) => shareOf(amount, all, 2)
        return {
          market: 'hk',
          priceBase: 2,
          latestTime: Math.floor(find({ market: 'hk', symbol: 'HSI' }).hours.stamp(view.time) / 1e3),
          ...{ warrant: part(calls + put), cbbc: part(bull + bear), other: part(others) },
          ...{ call: part(calls), put: part(put), bull: part(bull), bear: part(bear) },
          ...{ longPos: part(calls + bull), shortPos: part(put + bear) },
        }
      },

      'POST /stathistory'(call): Sent<WarrantCbbcStats> {
        const types = call.params.types as number[]
        const { time } = viewOf({ market: 'hk' }, call)
        const index = find({ market: 'hk', symbol: 'HSI' })
        const wanted = kinds.filter((kind) => types.includes(WarrantType[kind]))
        // One bar more than needed is read, so that 120 full days remain once the last is cut off.
        const bars = readBars(index, time, {
          type: KLineType.KT_DAY,
          direction: KLineDirection.KD_NONE,
          count: HISTORY + 1,
        }).slice(0, -1) // today is not over
        const usual = usualTurnovers(inHk())
        // The index's own mean over these days is the measure of a normal day: a day with 1.2
        // times the mean has an activity of 1.2.
        const average = bars.reduce((all, { amount }) => all + amount, 0) / bars.length
        const stats = bars.map(({ stamp, close, amount }) => {
          const date = Math.floor(stamp / 1e9)
          const activity = amount / average
          // A kind that usually trades 500 comes to 600 on a day with an activity of 1.2 and a
          // mood of 1. Activity also scales the market in the percentage below, where it cancels
          // out, so the share moves with the mood alone.
          const turnover = wanted.reduce(
            (all, kind) => all + usual[kind] * activity * moodOn(kind, readDay(date)),
            0,
          )
          return {
            date,
            hsiLatestPrice: close * 10 ** (4 - index.priceBase),
            derivativePercent: percentOf(turnover, usual.market * activity),
            derivativeTurnover: Math.round(turnover * 1e4),
          }
        })
        // The bars run oldest first. The last date has to be read before reverse, which turns the
        // array round in place. A date of 20260602 gives 202606021600.
        return { lastUpdateTime: stats.at(-1)!.date * 1e4 + 1600, priceBase: 4, stats: stats.reverse() }
      },

      'GET /netinflowrank'(call): { data: Sent<NetInflowRow>[] } {
        const view = viewOf({ market: 'hk' }, call)
        const { sortRule, from, count } = call.params
        // Rule 7 asks for warrants; any other number gives bull and bear contracts.
        const areWarrants = Number(sortRule) === 7
        const [first, second] = areWarrants ? (['call', 'put'] as const) : (['bull', 'bear'] as const)
        // Underlyings with contracts of the other two kinds alone stay in the ranking, with a
        // turnover of 0. The percentage is the share of the first kind, calls or bulls.
        const ranking = [...readTurnovers(view).byUnderlying]
          .map(([underlying, sums]) => ({
            underlying,
            turnover: sums[first] + sums[second],
            percent: percentOf(sums[first], sums[first] + sums[second]),
          }))
          .sort((a, b) => b.turnover - a.turnover)
          .slice(Number(from), Number(from) + Number(count))
        return {
          data: ranking.map(({ underlying, turnover, percent }) => {
            const traded = Math.round(turnover * 100)
            return {
              asset: {
                market: underlying.market,
                secuCode: underlying.symbol,
                name: new Reading(underlying, view).text(underlying.name),
                priceBase: 2,
                turnover: Math.round(turnoverOf(underlying, view.time) * 100),
                ...(areWarrants
                  ? { subPutTurnover: traded, subPercent: percent }
                  : { bullBearTurnover: traded, bearPercent: percent }),
              },
            }
          }),
        }
      },

      /** The contract of each kind that is traded most. */
      'GET /top'(call): Sent<WarrantCbbcTop> {
        const view = viewOf({ market: 'hk' }, call)
        const contracts = contractsOn(find(call.params))
        if (!contracts.length) return {}
        // The order matters: topOf takes the first reading of a kind, which is its most traded one
        // only because the list is sorted by turnover.
        const readings = contracts
          .map((security) => ({
            reading: new Reading(security, view),
            turnover: turnoverOf(security, view.time),
          }))
          .sort((a, b) => b.turnover - a.turnover)
        const sumOf = (...wanted: Contract['kind'][]) =>
          readings
            .filter(({ reading }) => wanted.includes(reading.security.contract!.kind))
            .reduce((all, { turnover }) => all + turnover, 0)
        const [rise, fall] = [sumOf('call', 'bull'), sumOf('put', 'bear')]
        // A kind without contracts on this underlying gives null.
        const topOf = (kind: ContractKind) =>
          toTopContract(readings.find(({ reading }) => reading.security.contract!.kind === kind)?.reading)
        return {
          ...{ bull: topOf('bull'), bear: topOf('bear'), call: topOf('call'), put: topOf('put') },
          ...{ rise: shareOf(rise, rise + fall, 4), fall: shareOf(fall, rise + fall, 4) },
        }
      },
    }),

    ...below('/quotes-cbbc/api/v1', {
      'GET /ranges'(call): Sent<CallPriceRanges> {
        const underlying = find(call.params)
        if (!contractsOn(underlying).length) return { priceBase: 3, range: [], date: [] }
        const { time } = viewOf(underlying, call)
        const { price, day } = readQuote(underlying, time)
        // Aims at half a percent of the price. At 25,000 that is 125, rounded to 100, so the
        // ranges offered are 50, 100 and 200, sent as 50,000, 100,000 and 200,000.
        const width = roundWidth((price / 10 ** underlying.priceBase) * 0.005)
        // The dates are the ten trading days before the current one, with six zeros for the time,
        // which streetGoods divides away again.
        return {
          priceBase: 3,
          range: [width / 2, width, width * 2].map((one) => Math.round(one * 1000)),
          date: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((back) => dateNumber(dateOf(day - back)) * 1e6),
        }
      },
      'GET /details': (call) => streetGoods(call),
    }),
  }

  function streetGoods({ params }: Call): Sent<StreetGoodsDetails> {
    const underlying = find(params)
    const day = readDay(Math.floor(Number(params.date) / 1e6))
    // In plain units of price, unlike the thousandths in which the ranges are sent. It must not be
    // zero, as call prices are divided by it.
    const width = Number(params.range)
    const contracts = market.callables.filter(({ contract }) => contract!.underlying === underlying)
    const cellsOf = (kind: 'bull' | 'bear') =>
      toCells(
        contracts.filter(({ contract }) => contract!.kind === kind),
        width,
        day,
      )
    const [bulls, bears] = [cellsOf('bull'), cellsOf('bear')]
    const sum = (cells: Sent<StreetGoodsCell>[]) => cells.reduce((all, cell) => all + cell.outstanding, 0)
    // Summed before the lists are cut to the nearest cells, so the ratios cover everything the
    // public holds.
    const all = sum(bulls) + sum(bears)
    const { ladder, priceBase } = underlying
    // Cells of bulls are sorted downwards and those of bears upwards, because bulls are called
    // below the price and bears above it.
    return {
      date: dateNumber(dateOf(day)),
      bullRatio: percentOf(sum(bulls), all),
      bearRatio: percentOf(sum(bears), all),
      close: Math.round(ladder.priceAt(closeOn(underlying, day)) * 10 ** (3 - priceBase)),
      priceBase: 3,
      // Nearest to the price first.
      bullCell: bulls.sort((a, b) => b.prcLower - a.prcLower).slice(0, MOST_CELLS),
      bearCell: bears.sort((a, b) => a.prcLower - b.prcLower).slice(0, MOST_CELLS),
    }
  }
}

/** Days in a history. */
const HISTORY = 120
const MOST_CELLS = 15
/** What a futures contract on an index pays for each point. */
const INDEX_POINT = 50

/**
 * The ratio is in hundredths of a percent, the amount in the given decimals: 250 of 1000 with two
 * decimals gives 2500 and 25,000.
 */
const shareOf = (amount: number, all: number, priceBase: number): Sent<TurnoverShare> => ({
  ratio: percentOf(amount, all),
  amount: Math.round(amount * 10 ** priceBase),
})

/** On an average day. To read the trades of all contracts on all days would take minutes. */
function usualTurnovers(securities: Security[]) {
  const sums = { ...nothing(), market: 0 }
  for (const security of securities) {
    if (isCalculated(security)) continue
    // Contracts count here as well as under their kind, since the market is the whole of which
    // they are a share.
    sums.market += security.turnover
    if (isCounted(security)) sums[security.contract!.kind as ContractKind] += security.turnover
  }
  return sums
}

/** Some days they like one kind more, some days another. */
const moodOn = (kind: ContractKind, day: Day) => 0.9 + 0.2 * chance(seedOf(kind), day)

function toTopContract(reading: Reading | undefined): Sent<TopContract> | null {
  if (!reading) return null
  const { security, text } = reading
  // The readings passed in come from contractsOn, which keeps nothing but securities with a
  // contract, so the terms are there.
  const terms = reading.contract!
  const scaled = (value: number) => Math.round(value * 10_000)
  // A call price tells bull and bear contracts from warrants, which get volatility and effective
  // gearing instead. Volatility goes out as a percentage with four decimals: 0.25 becomes 250,000.
  return {
    market: security.market,
    symbol: security.symbol,
    name: text(security.name),
    priceBase: 4,
    exercisePrice: scaled(terms.strike),
    ...(terms.callPrice
      ? { recoveryPrice: scaled(terms.callPrice), gearing: scaled(terms.gearing) }
      : {
          impliedVolatility: scaled(terms.volatility * 100),
          effectiveGearing: scaled(terms.effectiveGearing),
        }),
  }
}

/** The nearest of 1, 2 and 5 times a power of ten. */
function roundWidth(width: number): number {
  // Needs a width above zero. For 125 the power is 100 and 1.25 is nearest to 1, which gives 100.
  // The 10 is there for widths such as 8, which lies nearer to 10 than to 5. In a tie the smaller
  // step stays.
  const power = 10 ** Math.floor(Math.log10(width))
  return (
    power *
    [1, 2, 5, 10].reduce((a, b) => (Math.abs(b - width / power) < Math.abs(a - width / power) ? b : a))
  )
}

/** What the public holds on a day, by call price. */
function toCells(contracts: Security[], width: number, day: Day): Sent<StreetGoodsCell>[] {
  const cells = new Map<number, { outstanding: number; before: number }>()
  for (const security of contracts) {
    const { firstDay, lastDay } = security
    // A contract is still let in on the day after its last one, when it holds nothing but
    // yesterday's amount counts in the change. With a last day of 100, it takes part on 101 and no
    // longer on 102.
    if (day < firstDay || day - 1 > lastDay) continue
    const { underlying, callPrice, ratio, called } = security.contract!
    // The number of the range that holds the call price, counted from zero: 24,350 with a width of
    // 100 falls in 243, from 24,300 up to but not including 24,400.
    const place = Math.floor(callPrice! / 10 ** underlying.priceBase / width)
    const cell = cells.get(place) ?? { outstanding: 0, before: 0 }
    // How many contracts equal one future on the index, or one lot of a stock. A ratio of 10,000
    // on an index makes 500,000, so 60,000,000 contracts held count as 120, and as 12,000 with the
    // two decimals added below.
    const perFuture = ratio * (isCalculated(underlying) ? INDEX_POINT : underlying.lot)
    // On the day it is called a contract counts as held by nobody, though that day may lie within
    // its listed days.
    const heldOn = (one: Day) =>
      one < firstDay || one > lastDay || one === called?.day
        ? 0
        : (100 * outstandingShare(security, one) * security.issuedShares) / perFuture
    cell.outstanding += heldOn(day)
    cell.before += heldOn(day - 1)
    cells.set(place, cell)
  }
  // Ranges where nothing is held any more are dropped, even if something was held the day before.
  const held = [...cells].filter(([, { outstanding }]) => outstanding)
  // The change is taken between rounded amounts, so it fits the whole numbers sent for both days.
  const list = held.map(([place, { outstanding, before }]) => ({
    prcLower: Math.round(place * width * 1000),
    prcUpper: Math.round((place + 1) * width * 1000),
    outstanding: Math.round(outstanding),
    change: Math.round(outstanding) - Math.round(before),
  }))
  // Without cells this is minus infinity, which does no harm as there is then no cell to mark.
  const heaviest = Math.max(...list.map(({ outstanding }) => outstanding))
  const increase = Math.max(...list.map(({ change }) => change))
  // Marks are given within one kind, before the far cells are cut off, so the heaviest cell may be
  // missing from the answer. Cells that tie are all marked, and without a rise above zero none has
  // the greatest increase.
  return list.map((cell) => ({
    ...cell,
    heavyCargo: cell.outstanding === heaviest,
    maxIncrease: cell.change === increase && increase > 0,
  }))
}
