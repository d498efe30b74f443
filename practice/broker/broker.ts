import type { Text } from '../../src/core/texts/texts'
import type { PracticeMarket } from '../market/market'
import { createCodes } from './codes'
import type { Deliver } from './deliver'
import { createMessages, MessageType } from './messages'
import { createPictureCodes } from './pictureCodes'
import { createQuoteRights } from './quoteRights'
import { refuse, type Reason } from './refusals'
import { createSessions } from './sessions'
import { createTradeAccess } from './tradeAccess'
import { createTrading } from './trading'
import { practiceUsers, type Client, type User } from './users'

export type Broker = ReturnType<typeof createBroker>

/** A message that the push service carries to all devices of a user. */
export interface Notice {
  uuid: string
  msgType: number
  title: Text | string
  /** A text for people, or JSON for the client. */
  content: Text | string
}

const NOTICE_OF_QUOTE_RIGHTS = 15
const NOTICE_OF_ACCOUNT = 17
/** What a notice about an account is about. */
const AccountNews = { order: 16, deal: 18 }

/** The one model of users, logins, accounts and their orders. Every service on it answers from here. */
export function createBroker({ deliver, market }: { deliver: Deliver; market: PracticeMarket }) {
  const users = structuredClone(practiceUsers)
  const messages = createMessages()
  const listeners = new Set<(notice: Notice) => void>()

  function notify(notice: Notice) {
    for (const listener of listeners) listener(notice)
  }

  return {
    users,
    deliver,
    messages,
    notify,

    /** A message about the user's own business, in the inbox and on the screen. */
    remind(user: User, title: Text, content: Text) {
      const message = { msgType: MessageType.service, title, content }
      messages.add(user, message)
      notify({ uuid: user.uuid, ...message })
    },

    /** Returns the end of it. */
    onNotice(listener: (notice: Notice) => void) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },

    sessions: createSessions(users),
    codes: createCodes(deliver),
    pictureCodes: createPictureCodes(),
    tradeAccess: createTradeAccess(),
    trading: createTrading(market, ({ fundAccount }, { deal }) => {
      const owner = users.find(({ clients }) =>
        clients.some(({ accounts }) => accounts.some((one) => one.fundAccount === fundAccount)),
      )!
      notify({
        uuid: owner.uuid,
        msgType: NOTICE_OF_ACCOUNT,
        title: deal ? ['成交提醒', '成交提醒', 'Order filled'] : ['订单提醒', '訂單提醒', 'Order update'],
        content: JSON.stringify({ contentType: deal ? AccountNews.deal : AccountNews.order, fundAccount }),
      })
    }),
    quoteRights: createQuoteRights(users, ({ uuid }, device) =>
      notify({
        uuid,
        msgType: NOTICE_OF_QUOTE_RIGHTS,
        title: ['行情变化提醒', '行情變化提醒', 'Market change alert'],
        content: JSON.stringify({ sessionId: device }),
      }),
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
    findAccount(number: unknown, otherwise: Reason = 'unknownAccount') {
      for (const user of users)
        for (const client of user.clients) {
          const account = client.accounts.find(({ fundAccount }) => fundAccount === number)
          if (account || client.clientId === number)
            return { user, client, account: account ?? client.accounts[0] }
        }
      throw refuse(otherwise)
    },
  }
}

export const phoneOf = ({ areaCode, phoneNumber }: User) => `+${areaCode} ${phoneNumber}`

/** The flag bits of a user; the first one tells that a login password is set. */
export const statusBits = ({ loginPassword, confirmed }: User) => (loginPassword ? 1 : 0) | confirmed

export const clientInfo = ({ clientId, clientName, email }: Client) => ({ clientId, clientName, email })
