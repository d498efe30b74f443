import { createCodes } from './codes'
import type { Deliver } from './deliver'
import { createQuoteRights } from './quoteRights'
import { refuse } from './refusals'
import { createSessions } from './sessions'
import { practiceUsers, type Client, type User } from './users'

export type Broker = ReturnType<typeof createBroker>

/** A message that the push service carries to all devices of a user. */
export interface Notice {
  uuid: string
  msgType: number
  title: string
  content: string
}

/** The one model of users, logins and accounts. Every service on it answers from here. */
export function createBroker({ deliver }: { deliver: Deliver }) {
  const users = structuredClone(practiceUsers)
  const listeners = new Set<(notice: Notice) => void>()

  function notify(notice: Notice) {
    for (const listener of listeners) listener(notice)
  }

  return {
    users,
    deliver,
    notify,
    /** Returns the end of it. */
    onNotice(listener: (notice: Notice) => void) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },

    sessions: createSessions(users),
    codes: createCodes(deliver),
    quoteRights: createQuoteRights(users, ({ uuid }, device) =>
      notify({ uuid, msgType: 15, title: '行情变化提醒', content: JSON.stringify({ sessionId: device }) }),
    ),

    findByPhone(areaCode: unknown, phoneNumber: string, userType: unknown): User | undefined {
      return users.find(
        (user) =>
          user.areaCode === String(areaCode) &&
          user.phoneNumber === phoneNumber &&
          user.userType === Number(userType ?? 0),
      )
    },

    /** By customer number or by the number of a fund account. */
    findAccount(number: unknown) {
      for (const user of users)
        for (const client of user.clients) {
          const account = client.accounts.find(({ fundAccount }) => fundAccount === number)
          if (account || client.clientId === number)
            return { user, client, account: account ?? client.accounts[0] }
        }
      throw refuse('wrongLogin')
    },
  }
}

export const phoneOf = ({ areaCode, phoneNumber }: User) => `+${areaCode} ${phoneNumber}`

/** The flag bits of a user; the first one tells that a login password is set. */
export const statusBits = ({ loginPassword, confirmed }: User) => (loginPassword ? 1 : 0) | confirmed

export const clientInfo = ({ clientId, clientName, email }: Client) => ({ clientId, clientName, email })
