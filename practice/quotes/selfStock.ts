import type { SelfData } from '../../src/core/store/selfStock'
import type { Broker } from '../broker/broker'
import { loggedIn } from '../broker/request'
import type { User } from '../broker/users'
import { Refusal, type Service } from '../service'

/** The watch lists. Each upload replaces the user's whole document and gives it the next version. */
export function selfStock(broker: Broker): Service {
  const lists = new Map<User, SelfData>()
  return {
    'GET /api/v2/getgroup': loggedIn(broker, ({ user }) => {
      const list = lists.get(user)
      if (!list) throw new Refusal(806907, ['尚无自选股', '尚無自選股', 'No watch list yet'])
      return list
    }),
    'POST /api/v2/setgroup': loggedIn(broker, ({ user }, { params }) => {
      const { group } = params as unknown as SelfData
      if (!Array.isArray(group))
        throw new Refusal(806901, ['自选股数据有误', '自選股數據有誤', 'This is no watch list'])
      const version = (lists.get(user)?.version ?? 0) + 1
      lists.set(user, { sortflag: 0, ...params, group, version })
      return { version }
    }),
  }
}
