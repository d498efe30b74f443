import { computed, onScopeDispose, ref, watch } from 'vue'
import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { MINUTE, PATIENCE, throttle, waitAtMost } from '../core/timing'
import { tradesAnswered } from '../net/http/tradesUnderWay'
import { useAnswer } from '../net/asking/useAnswer'
import { $message } from '../ui/dialogs/toast'
import { onTradeChange } from './tradeEvents'

/** Shortest time between two loads of the same list. */
const PACE = 300
/** For so long rows may lack a change before they are marked. */
const GRACE = 1_000

/** In milliseconds, while the push service is away: nobody else tells of a fill. */
const UNPUSHED = 10_000

/** Tells the broker that no hand of the user has asked. */
type ActionType = 'push' | undefined

/**
 * What the broker holds for the fund account in use. Another query or account loads at once, with nothing left of the
 * answer before. Changes load it again, paced; while that fails the answer stays, and `isOld` says so. Without any
 * answer the screen shows `failure`. `every`: so many milliseconds after an answer it loads again by itself, should a
 * push get lost.
 */
export function useTradeList<Query, Answer>(
  query: () => Query,
  ask: (query: Query, actionType: ActionType) => Promise<Answer>,
  every = MINUTE,
) {
  let actionType: ActionType
  /** So many changes the window has heard of, and so many of them are in the answer. */
  const changes = ref(0)
  const shown = ref(0)
  const list = useAnswer(
    () => ({ asked: query(), account: $bus.fundAccount }),
    async ({ asked }) => {
      const cause = actionType
      const known = changes.value
      actionType = undefined
      const answer = await ask(asked, cause)
      shown.value = Math.max(shown.value, known)
      return answer
    },
    { every: () => ($bus.socketClosed ? UNPUSHED : every) },
  )
  const follow = throttle(list.follow, PACE)

  const isLate = ref(false)
  watch(
    () => (changes.value > shown.value ? shown.value : undefined),
    (outdated, _, onCleanup) => {
      if (outdated === undefined) return void (isLate.value = false)
      const timer = setTimeout(() => (isLate.value = true), GRACE)
      onCleanup(() => clearTimeout(timer))
    },
    { flush: 'sync' },
  )
  const isOld = computed(() => !!list.answer.value && (!!list.failure.value || isLate.value))

  let isLeft = false
  async function askAnew() {
    await tradesAnswered()
    void list.reload()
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
    if (!isNew) $message(list.failure.value || $env.errorTips)
    return isNew ? list.answer.value : undefined
  }

  onTradeChange((byPush, isBeginning) => {
    actionType = byPush ? 'push' : undefined
    if (!isBeginning) changes.value++
    follow()
  })
  onScopeDispose(() => {
    isLeft = true
    follow.cancel()
  })

  return { ...list, isOld, renew }
}
