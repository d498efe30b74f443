import { refuse } from './refusals'
import type { Session } from './sessions'
import type { User } from './users'

const TRIES = 5

/** Whether a login may trade: the trade password unlocks it for a time. */
export function createTradeAccess() {
  const unlockedAt = new Map<string, number>()
  const identified = new Set<string>()

  return {
    isUnlocked: ({ id, user }: Session) =>
      Date.now() < (unlockedAt.get(id) ?? 0) + user.tradeUnlockTime * 60_000,
    /** It was unlocked, and nobody has locked it since. */
    hasLapsed(session: Session) {
      return unlockedAt.has(session.id) && !this.isUnlocked(session)
    },
    unlock: ({ id }: Session) => void unlockedAt.set(id, Date.now()),
    lock: ({ id }: Session) => void unlockedAt.delete(id),

    /** The identity document has been named. A first or a forgotten trade password needs it. */
    identify({ id, user }: Session, idNumber: unknown) {
      if (user.idNumber !== idNumber) throw refuse('wrongIdNumber')
      identified.add(id)
    },

    requireIdentity({ id }: Session) {
      if (!identified.has(id)) throw refuse('wrongIdNumber')
    },

    setPassword(session: Session, password: string) {
      if (!/^\d{6}$/.test(password)) throw refuse('notSixDigits')
      Object.assign(session.user, { tradePassword: password, wrongTradePasswords: 0 })
      this.unlock(session)
    },

    checkPassword(user: User, password: string) {
      if (user.wrongTradePasswords >= TRIES) throw refuse('tradePasswordLocked')
      if (!user.tradePassword || user.tradePassword !== password) {
        user.wrongTradePasswords++
        throw refuse(user.wrongTradePasswords < TRIES ? 'wrongTradePassword' : 'tradePasswordLocked')
      }
      user.wrongTradePasswords = 0
    },
  }
}
