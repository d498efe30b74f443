import type { Subscriber } from './pushHub'
import type { QuotePush } from './quotePush'

const clients = new Set<Subscriber>()

/**
 * For tests, in place of the window's push connection:
 * `vi.mock('…/push/windowPush', async () => ({ windowPush: (await import('…/push/fakePush')).fakePush }))`
 */
export const fakePush = {
  isLive: true,
  join: (client: Subscriber) => clients.add(client),
  leave: (client: Subscriber) => clients.delete(client),
  isHeld: (topic: string) => [...clients].some(({ onPushMap }) => onPushMap.has(topic)),
  send: () => {},

  get topics() {
    return [...clients].flatMap(({ onPushMap }) => [...onPushMap.keys()])
  },
  deliver(push: QuotePush) {
    for (const { onPushMap } of clients) onPushMap.get(push.topic)?.(push)
  },
  reconnect() {
    for (const client of clients) client.onRenew?.()
  },
}
