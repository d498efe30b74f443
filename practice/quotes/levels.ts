import type { Broker } from '../broker/broker'

type Holder = ReturnType<Broker['quoteRights']['read']>

/** The best quote level that a device of a user has in a market now: 0 delayed, 1 on request, above in real time. */
export function quoteLevelOf(broker: Broker, holder: Holder, market: string): number {
  if (market === 'sg') return 3
  if (market === 'sh' || market === 'sz' || market === 'hs') return 2
  const rights = holder && broker.quoteRights.of(holder.user, holder.device).inForce
  if (market === 'usoption') return rights?.uso ? 1 : 0
  if (market === 'hk') return { 4: 3, 16: 1 }[rights?.hk?.productCode ?? 0] ?? 0
  return rights?.usaNation ? 5 : rights?.usa?.productCode ? 2 : 0
}
