import { randomUUID } from 'node:crypto'
import { makeToken, readToken } from './tokens'
import type { Client, FundAccount, User } from './users'

const LIFE = 7 * 86_400_000
const KEY_LIFE = 60_000

/** A user who is logged in: from where, and to which of his accounts. */
export interface Session {
  id: string
  user: User
  client?: Client
  account?: FundAccount
  device: string
}

interface Claims {
  login: string
  uuid: string
  clientId?: string
  fundAccount?: string
  device: string
  expires: number
}

export function createSessions(users: User[]) {
  const ended = new Set<string>()
  const keys = new Map<string, { session: Session; expires: number }>()

  return {
    /** A new login, or the next token of one that goes on. */
    open({
      id = randomUUID(),
      user,
      client,
      account,
      device,
    }: Omit<Session, 'id'> & { id?: string }): string {
      return makeToken({
        login: id,
        uuid: user.uuid,
        clientId: client?.clientId,
        fundAccount: account?.fundAccount,
        device,
        expires: Date.now() + LIFE,
      } satisfies Claims)
    },

    /** Nothing for a token that is wrong or too old. A new device has only the right to give the login password. */
    read(token: unknown, { onNewDevice = false } = {}): Session | undefined {
      const claims = readToken<Claims>(token)
      const user = users.find((one) => one.uuid === claims?.uuid)
      if (!claims?.login || !user || claims.expires < Date.now() || ended.has(claims.login)) return undefined
      if (!onNewDevice && user.knownDevices?.has(claims.device) === false) return undefined
      const client = user.clients.find((one) => one.clientId === claims.clientId)
      const account = client?.accounts.find((one) => one.fundAccount === claims.fundAccount)
      return { id: claims.login, user, client, account, device: claims.device }
    },

    end({ id }: Session) {
      ended.add(id)
    },

    /** A key that hands the login to a web page. It opens one door, once. */
    makeKey(session: Session): string {
      const key = randomUUID()
      keys.set(key, { session, expires: Date.now() + KEY_LIFE })
      return key
    },

    useKey(key: string): Session | undefined {
      const known = keys.get(key)
      keys.delete(key)
      return known && Date.now() < known.expires ? known.session : undefined
    },
  }
}
