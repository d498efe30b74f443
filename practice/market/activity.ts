import { chance } from './chance'
import type { Day } from './exchanges'
import { tradingOn } from './history'
import type { Quote } from './quote'
import type { Sum } from './run'
import type { Security } from './security'
import { sumUntil } from './tape'

/** Trading so far against the same time on the five days before. */
export function readVolumeRatio(security: Security, time: number, { day, sum }: Quote): number {
  const passed = partOfDay(security, day, time)
  const usual = usualVolume(security, day)
  return sum && usual && passed ? sum.volume / (usual * passed) : 0
}

/** How much of a day's regular hours has passed, from 0 to 1. */
export function partOfDay({ hours }: Security, day: Day, time: number): number {
  let passed = 0
  let all = 0
  for (const { session, opens, closes } of hours.stretches(day)) {
    if (session !== 'regular') continue
    passed += Math.min(Math.max(time - opens, 0), closes - opens)
    all += closes - opens
  }
  return passed / all
}

/** Trading units in a whole day, without what is traded in the pauses. */
function volumeOn(security: Security, day: Day): number {
  if (security.contract) return sumUntil(security, day)?.volume ?? 0
  const trading = tradingOn(security, day)
  if (!trading) return 0
  const { whole, auctions } = trading
  return whole.bought + whole.sold + auctions.opening + auctions.closing
}

const usualVolumes = new WeakMap<Security, { day: Day; volume: number }>()

/** Trading units a day, over the five days before. */
function usualVolume(security: Security, day: Day): number {
  const known = usualVolumes.get(security)
  if (known?.day === day) return known.volume
  let volume = 0
  for (let back = 1; back <= 5; back++) volume += volumeOn(security, day - back) / 5
  usualVolumes.set(security, { day, volume })
  return volume
}

/** Money that buyers and sellers have moved, by the size of their orders. */
export interface Flow {
  in: [large: number, medium: number, small: number]
  out: [large: number, medium: number, small: number]
}

/** Buyers bring the money of the trades that they began, sellers take out that of theirs. */
export function readFlow({ fate, lot }: Security, { boughtAmount, soldAmount }: Sum): Flow {
  const split = (amount: number, luck: number): Flow['in'] => {
    const money = amount * lot
    const [large, medium] = [Math.round(money * (0.25 + 0.3 * luck)), Math.round(money * 0.3)]
    return [large, medium, money - large - medium]
  }
  return { in: split(boughtAmount, chance(fate, 40)), out: split(soldAmount, chance(fate, 41)) }
}

const total = (parts: Flow['in']) => parts[0] + parts[1] + parts[2]

export const netFlow = (flow: Flow) => total(flow.in) - total(flow.out)
export const largeNetFlow = (flow: Flow) => flow.in[0] - flow.out[0]
