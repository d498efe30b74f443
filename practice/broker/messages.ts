import type { Text } from '../../src/core/texts/texts'
import { SITE } from '../service'
import type { User } from './users'

/** Kinds of the message centre. */
export const MessageType = { system: 1, service: 2, priceAlert: 6 } as const

export interface Message {
  msgType: number
  title: Text | string
  /** As HTML. */
  content: Text | string
  /** What a click does. */
  pushPloy?: object
  /** Milliseconds. */
  at: number
}

const WEEK = 7 * 86_400_000
/** A Saturday, 10:00 in Hong Kong. */
const FIRST_MAINTENANCE = Date.UTC(2025, 0, 4, 2)

/** What users find in their inbox. */
export function createMessages() {
  const personal = new Map<User, Message[]>()

  return {
    add(user: User, message: Omit<Message, 'at'>) {
      personal.set(user, [{ ...message, at: Date.now() }, ...(personal.get(user) ?? [])])
    },

    /** The newest ones from before a time. */
    before(user: User, msgType: number, time: number, count: number): Message[] {
      const all = msgType === MessageType.system ? announcements(time) : (personal.get(user) ?? [])
      return all.filter((message) => message.msgType === msgType && message.at < time).slice(0, count)
    },
  }
}

/** The broker's systems are maintained every Saturday, and each time it says so. */
function announcements(before: number): Message[] {
  const weeks = Math.ceil((before - FIRST_MAINTENANCE) / WEEK)
  return Array.from({ length: Math.max(weeks, 0) }, (_, i) =>
    maintenance(FIRST_MAINTENANCE + (weeks - 1 - i) * WEEK),
  )
}

function maintenance(at: number): Message {
  const day = new Date(at).toISOString().slice(0, 10)
  const page = `<a href="${SITE}/maintenance">${SITE}</a>`
  return {
    msgType: MessageType.system,
    title: ['系统维护通知', '系統維護通知', 'System maintenance'],
    content: [
      `<p>本公司交易系统将于 ${day} 14:00 至 18:00 进行维护，期间无法下单。详情请见 ${page}。</p>`,
      `<p>本公司交易系統將於 ${day} 14:00 至 18:00 進行維護，期間無法下單。詳情請見 ${page}。</p>`,
      `<p>Our trading systems are maintained on ${day} from 14:00 to 18:00. No orders can be placed. See ${page}.</p>`,
    ],
    at,
  }
}
