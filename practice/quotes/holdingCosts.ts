import { KLineDirection, KLineType } from '../../src/net/records/klineTypes'
import { readBars, type PeriodBar } from '../market/bars'
import { dateNumber, dateOf, readDayOfTime } from '../market/exchanges'
import type { Service } from '../service'
import type { QuoteDesk } from './desk'

/** Prices are gathered in at most so many steps. */
const STEPS = 60

/** In days. What was bought longer ago counts no more. */
const MEMORY = 120

/**
 * At which prices the holders on the last of some days have bought: on each day some of the free shares change
 * hands at that day's prices, and the others stay where they were.
 */
function holdingCosts(bars: PeriodBar[], freeShares: number) {
  const lowest = Math.min(...bars.map(({ low }) => low))
  const span = Math.max(...bars.map(({ high }) => high)) - lowest
  const steps = Math.min(STEPS, span + 1)
  const step = span / (steps - 1) || 1
  const stepOf = (price: number) => Math.round((price - lowest) / step)
  const shares = Array.from({ length: steps }, () => 0)

  for (const bar of bars) {
    const traded = Math.min(bar.volume / freeShares, 0.9)
    const [from, to] = [stepOf(bar.low), stepOf(bar.high)]
    for (const [i, share] of shares.entries()) {
      const bought = i >= from && i <= to ? traded / (to - from + 1) : 0
      shares[i] = share * (1 - traded) + bought
    }
  }
  return shares.map((share, i) => ({ price: Math.round(lowest + i * step), share }))
}

type Costs = ReturnType<typeof holdingCosts>

const sharesIn = (costs: Costs) => costs.reduce((sum, { share }) => sum + share, 0)

function describe(bar: PeriodBar, shares: Costs) {
  const all = sharesIn(shares)
  const priceAt = (part: number) => {
    let sum = 0
    return shares.find(({ share }) => (sum += share) >= part * all)?.price ?? 0
  }
  const rangeOf = (part: number) => ({
    beginPrice: priceAt((1 - part) / 2),
    endPrice: priceAt((1 + part) / 2),
  })
  const width = ({ beginPrice, endPrice }: ReturnType<typeof rangeOf>) => endPrice - beginPrice
  const [ninetyPer, seventyPer] = [rangeOf(0.9), rangeOf(0.7)]
  const below = shares.filter(({ price }) => price <= bar.close)
  const above = shares.filter(({ price }) => price > bar.close)
  const busiest = (list: Costs) =>
    list.reduce((best, one) => (one.share > best.share ? one : best), { price: bar.close, share: 0 }).price
  return {
    tradeDay: bar.stamp,
    close: bar.close,
    supPosition: busiest(below),
    pressPosition: busiest(above),
    avgCost: Math.round(shares.reduce((sum, { price, share }) => sum + price * share, 0) / all),
    ninetyPer,
    seventyPer,
    chipCoincidence: Math.round((width(seventyPer) / (width(ninetyPer) || 1)) * 10_000),
    winnerRate: Math.round((sharesIn(below) / all) * 10_000),
    /** From the highest price down. */
    column: shares.map(({ price, share }) => ({ price, vol: Math.round((share / all) * 1e6) })).reverse(),
  }
}

/** Pages of days, each page before the one that it is asked after. */
export const costs = ({ findById, viewOf }: QuoteDesk): Service => ({
  'GET /api/v1/positioncost': (call) => {
    const { id, nextPageRef, count, rights } = call.params
    const security = findById(id)
    const { time } = viewOf(security, call)
    const days = Number(count ?? 120)
    const bars = readBars(security, time, {
      type: KLineType.KT_DAY,
      direction: Number(rights ?? 0) as KLineDirection,
      count: days + MEMORY,
      until: Number(nextPageRef) || undefined,
    })
    const { issuedShares, free, turnover, price, priceBase } = security
    // Whatever an index stands for changes hands in a hundred days.
    const freeShares = issuedShares * free || (100 * turnover * 10 ** priceBase) / price
    const first = Math.max(0, bars.length - days)
    const list = bars.slice(first).map((bar, i) => {
      const end = first + i + 1
      return describe(bar, holdingCosts(bars.slice(Math.max(0, end - MEMORY), end), freeShares))
    })
    const [oldest] = list
    const before = oldest ? readDayOfTime(oldest.tradeDay) - 1 : 0
    return {
      priceBase: security.priceBase,
      nextPageRef: before && dateNumber(dateOf(before)) * 1e9,
      list,
    }
  },
})
