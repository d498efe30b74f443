import { onScopeDispose, watch } from 'vue'
import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { PATIENCE, throttle, waitAtMost } from '../core/timing'
import { tradesAnswered } from '../net/tradesUnderWay'
import { useAnswer } from '../net/useAnswer'
import { $message } from '../ui/toast'
import { onTradeChange } from './tradeEvents'

/** Shortest time between two loads of the same list. */
const PACE = 300

/** Tells the broker that no hand of the user has asked. */
export type ActionType = 'push' | undefined

export interface ListOptions {
  /** Also loads again so many milliseconds after each answer. */
  every?: number
}

/**
 * What the broker holds for the fund account in use. Another query or account loads at once, with nothing left of the
 * answer before. Changes load it again, paced; a failure then leaves the answer and tells why. Without any answer
 * the screen shows `failure`. `query` undefined: the list is not on screen.
 */
export function useTradeList<Query extends object, Answer>(
  query: () => Query | undefined,
  ask: (query: Query, actionType: ActionType) => Promise<Answer>,
  options?: ListOptions,
) {
  let actionType: ActionType
  const list = useAnswer(
    () => {
      const asked = query()
      return asked && { asked, account: $bus.fundAccount }
    },
    ({ asked }) => {
      const cause = actionType
      actionType = undefined
      return ask(asked, cause)
    },
    options,
  )

  function load() {
    list.failure.value = '' // else the same one again would go untold
    return list.reload()
  }
  const reload = throttle(load, PACE)

  let isLeft = false
  async function askAnew() {
    await tradesAnswered()
    void load()
    // Should somebody else ask meanwhile, his answer counts.
    if (list.isLoading.value)
      await new Promise((resolve) => watch(list.isLoading, resolve, { once: true, flush: 'sync' }))
    return isLeft ? undefined : !list.failure.value
  }

  /**
   * The list with all that the user has done so far, also what is still on its way to the broker. Nothing when it can't
   * be had in time, or before he leaves, which he is told.
   */
  async function renew(): Promise<Answer | undefined> {
    const isNew = await waitAtMost(PATIENCE, askAnew())
    if (isNew === undefined) $message($env.errorTips)
    return isNew ? list.answer.value : undefined
  }

  onTradeChange((byPush) => {
    actionType = byPush ? 'push' : undefined
    reload()
  })
  watch(list.failure, (text) => void (text && list.answer.value && $message(text)), { flush: 'sync' })
  onScopeDispose(() => {
    isLeft = true
    reload.cancel()
  })

  return { ...list, reload: () => reload(), renew }
}
