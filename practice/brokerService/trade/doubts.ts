import type { Wish } from '../../broker/trading/order'
import { refuseTrade, type TradeReason } from '../../broker/trading/refusals'
import type { User } from '../../broker/users'

/** Questions that the broker asks back. The same order coming again answers the last one with yes. */
export function createDoubts() {
  const asked = new Map<User, { order: string; doubts: TradeReason[] }>()

  return (user: User, { security, ...wish }: Wish, doubts: TradeReason[]) => {
    const order = JSON.stringify([security.id, wish])
    const last = asked.get(user)
    const answered = last?.order === order ? last.doubts : []
    const next = doubts.find((doubt) => !answered.includes(doubt))
    if (!next) return void asked.delete(user)
    asked.set(user, { order, doubts: [...answered, next] })
    throw refuseTrade(next)
  }
}
