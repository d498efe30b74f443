import type { Text } from '../../src/core/texts/texts'
import type { QuoteRights } from '../../src/core/settings/user'
import { makeToken, readToken } from './tokens'
import type { User } from './users'

interface Product {
  productCode: number
  shorterName: Text
}
export type Products = Partial<Record<keyof QuoteRights, Product>>

const realTime: Text = ['实时行情', '實時報價', 'Real-time']
const level2: Text = ['LV2 实时行情', 'LV2 實時報價', 'Level 2']
const delayedQuotes: Text = ['延时行情', '延時報價', 'Delayed']

const delayed: Products = {
  hk: { productCode: 2, shorterName: delayedQuotes },
  usa: { productCode: 0, shorterName: delayedQuotes },
  zht: { productCode: 1, shorterName: realTime },
}
const streaming: Products = {
  ...delayed,
  hk: { productCode: 4, shorterName: level2 },
  usa: { productCode: 1, shorterName: realTime },
  uso: { productCode: 1, shorterName: realTime },
  usaArca: { productCode: 1, shorterName: level2 },
  usaThree: { productCode: 1, shorterName: realTime },
}

/** What users may buy. */
const products: Record<User['quotes'], Products> = {
  delayed,
  basic: {
    ...delayed,
    hk: { productCode: 16, shorterName: ['BMP 基本行情', 'BMP 基本報價', 'Basic (BMP)'] },
  },
  realTime: streaming,
  consolidated: {
    ...streaming,
    usaNation: { productCode: 1, shorterName: ['全美综合行情', '全美綜合報價', 'Consolidated'] },
  },
}

interface Claims {
  quotes: string
  device: string
}

/** Streaming quotes are for one device of a user at a time. `onTaken` learns which device has lost them. */
export function createQuoteRights(users: User[], onTaken: (user: User, device: string) => void) {
  const holders = new Map<User, string>()
  const streams = (user: User) => user.quotes === 'realTime' || user.quotes === 'consolidated'

  return {
    /** Gives the rights to a device: when it asks for them, or when no other has them. */
    claim(user: User, device: string, take: boolean) {
      const holder = holders.get(user)
      if (holder === device || (holder !== undefined && !take)) return
      holders.set(user, device)
      if (holder !== undefined && streams(user)) onTaken(user, holder)
    },

    release(user: User, device: string) {
      if (holders.get(user) === device) holders.delete(user)
    },

    /** The products in force on a device, and the best ones that the user has. */
    of(user: User, device: string) {
      const best = products[user.quotes]
      return { best, inForce: streams(user) && holders.get(user) !== device ? delayed : best }
    },

    /** The same for as long as a user stays on his device, so that the push connection need not change. */
    tokenFor: (user: User, device: string) => makeToken({ quotes: user.uuid, device } satisfies Claims),

    /** Whose quotes a token stands for. */
    read(token: unknown) {
      const claims = readToken<Claims>(token)
      const user = users.find((one) => one.uuid === claims?.quotes)
      return user && claims ? { user, device: claims.device } : undefined
    },
  }
}
