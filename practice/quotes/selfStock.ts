import type { SelfData } from '../../src/core/session/selfStock'
import type { Broker } from '../broker/broker'
import { refuse } from '../broker/refusals'
import type { User } from '../broker/users'
import { Refusal, type Call, type Service } from '../service'

export type WatchLists = Map<User, SelfData>

/**
 * An answer for logged-in users only. The edition quelvar knows its user by the login of the page around it, which it
 * does not show here: there the quote token tells who asks.
 */
export const forUser = (broker: Broker, answer: (user: User, call: Call) => unknown) => (call: Call) => {
  const { authorization, 'x-quotestoken': quoteToken } = call.headers
  const { user } = broker.sessions.read(authorization) ?? broker.quoteRights.read(quoteToken) ?? {}
  if (!user) throw refuse('notLoggedIn')
  return answer(user, call)
}

/** The watch lists. Each upload replaces the user's whole document and gives it the next version. */
export function selfStock(broker: Broker, lists: WatchLists): Service {
  return {
    'GET /api/v2/getgroup': forUser(broker, (user) => {
      const list = lists.get(user)
      if (!list) throw new Refusal(806907, ['尚无自选股', '尚無自選股', 'No watch list yet'])
      return list
    }),
    'POST /api/v2/setgroup': forUser(broker, (user, { params }) => {
      const { group } = params as unknown as SelfData
      if (!Array.isArray(group))
        throw new Refusal(806901, ['自选股数据有误', '自選股數據有誤', 'This is no watch list'])
      const version = (lists.get(user)?.version ?? 0) + 1
      lists.set(user, { sortflag: 0, ...params, group, version })
      return { version }
    }),
  }
}
