import { chance } from './chance'
import type { Day } from './exchanges'
import type { Bar, Quote } from './quote'
import type { Security } from './security'
import { sumUntil } from './tape'

/** Trading so far against the same time on the five days before. */
export function readVolumeRatio(security: Security, time: number, { day, bar }: Quote): number {
  const { hours, lot } = security
  let passed = 0
  let all = 0
  for (const { session, opens, closes } of hours.stretches(day)) {
    if (session !== 'regular') continue
    passed += Math.min(Math.max(time - opens, 0), closes - opens)
    all += closes - opens
  }
  const usual = usualVolume(security, day) * lot
  return bar && usual && passed ? bar.volume / (usual * (passed / all)) : 0
}

const usualVolumes = new WeakMap<Security, { day: Day; volume: number }>()

/** Trading units a day, over the five days before. */
function usualVolume(security: Security, day: Day): number {
  const known = usualVolumes.get(security)
  if (known?.day === day) return known.volume
  let volume = 0
  for (let back = 1; back <= 5; back++) volume += (sumUntil(security, day - back)?.volume ?? 0) / 5
  usualVolumes.set(security, { day, volume })
  return volume
}

/** Money that buyers and sellers have moved, by the size of their orders. */
interface Flow {
  in: [large: number, medium: number, small: number]
  out: [large: number, medium: number, small: number]
}

/** A tenth of the turnover belongs to neither side; of the rest, buyers have more when prices end high. */
export function readFlow({ fate }: Security, { amount, high, low, close }: Bar): Flow {
  const lead = high > low ? (2 * close - high - low) / (high - low) : 0
  const shareOfBuyers = 0.5 + 0.15 * lead
  const large = 0.25 + 0.3 * chance(fate, 40)
  const split = (money: number, large: number): Flow['in'] => {
    const parts = [Math.round(money * large), Math.round(money * 0.3)]
    return [parts[0], parts[1], Math.round(money) - parts[0] - parts[1]]
  }
  return {
    in: split(amount * 0.9 * shareOfBuyers, large * (1 + 0.2 * lead)),
    out: split(amount * 0.9 * (1 - shareOfBuyers), large * (1 - 0.2 * lead)),
  }
}

const total = (parts: Flow['in']) => parts[0] + parts[1] + parts[2]

export const netFlow = (flow: Flow) => total(flow.in) - total(flow.out)
export const largeNetFlow = (flow: Flow) => flow.in[0] - flow.out[0]
