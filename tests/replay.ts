import type { Page } from '@playwright/test'

export type Change = (data: unknown) => unknown

interface Reply {
  data: unknown
}

/** Long enough for the next request, which an answer may have brought about. */
const REST = 120

/** Gives the true answers of the services again and again, so that a screen shows the same each time; or others. */
export async function replay(page: Page) {
  /** By the whole question, and the newest of each address: questions may tell the time. */
  const replies = new Map<string, Reply>()
  const asked = new Set<string>()
  let changed: string[] = []
  let change: Change | undefined
  let waiting = 0
  let last = 0

  await page.route(/^[^?]*\/(lumo-desk|[a-z]+-[a-z]+)(-[a-z]+)*\/api\//, async (route) => {
    const request = route.request()
    const address = new URL(request.url())
    const question = address.pathname + address.search + request.postData()
    waiting++
    asked.add(address.pathname)
    let reply = replies.get(question) ?? (change && replies.get(address.pathname))
    if (!reply) {
      const { hostname } = address
      const answer = await route.fetch({ url: request.url().replace(hostname, '127.0.0.1') })
      reply = (await answer.json()) as Reply
      replies.set(question, reply).set(address.pathname, reply)
    }
    const isChanged = change && changed.some((call) => address.pathname.endsWith(call))
    await route.fulfill({
      headers: {
        'access-control-allow-origin': request.headers().origin!,
        'access-control-allow-credentials': 'true',
      },
      json: isChanged ? { ...reply, data: change!(reply.data) } : reply,
    })
    waiting--
    last = Date.now()
  })

  return {
    asked,
    /** From now on the answers to these calls are others. A call is told by how its address ends. */
    change(calls: string[], by?: Change) {
      changed = calls
      change = by
    },
    /** Nothing is asked for any more. */
    async rest() {
      last = Date.now()
      while (waiting || Date.now() - last < REST) await page.waitForTimeout(20)
    },
  }
}
