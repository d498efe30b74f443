import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { $bus } from '../core/bus'
import { againAfter } from './again'
import { failureText } from './httpClient'
import { useNextRound } from './useNextRound'

interface Options {
  /**
   * Asks again so many milliseconds after each answer. While nobody can see the screen it waits, and then asks as
   * soon as somebody does.
   */
  every?: number
  /** The answer before stays until the next one or its failure: for views that say themselves what they show. */
  staysUntilNext?: boolean
}

/**
 * What a server says about something that may change under the question: a stock, an order, a filter, or all of
 * them in a record. With every change the answer before is gone at once, and what still comes for it is dropped.
 * `about` undefined: there is nothing to ask. A failure keeps the answer to the same question, which is soon asked
 * again, and at once when a lost connection is back.
 */
export function useAnswer<About, Answer>(
  about: () => About | undefined,
  ask: (about: About) => Promise<Answer>,
  { every, staysUntilNext }: Options = {},
) {
  const answer = shallowRef<Answer>()
  /** Not while a failure is shown and nobody but the client tries again: that would make the screen flicker. */
  const isLoading = ref(false)
  /** Why the last request failed, for the user; empty when it did not. It stays until there is an answer. */
  const failure = ref('')
  /** So many requests have failed since the last answer. */
  let failures = 0
  /** Requests are counted. An answer to this one or an earlier one no longer matters. */
  let settled = 0
  let newest = 0
  /** The answer is one to the question before. */
  let isOutdated = false

  const planNext = useNextRound(() => load(!!failure.value))

  async function load(isQuiet: boolean) {
    planNext()
    const subject = about()
    const turn = ++newest
    if (!isQuiet) isLoading.value = subject !== undefined
    if (subject === undefined) return
    try {
      const reply = await ask(subject)
      if (turn <= settled) return
      settled = turn
      answer.value = reply
      isOutdated = false
      if (turn !== newest) return
      failure.value = ''
      failures = 0
    } catch (error) {
      if (turn <= settled || turn !== newest) return
      console.warn('useAnswer', error)
      if (isOutdated) answer.value = undefined
      failure.value = failureText(error)
      failures++
    }
    isLoading.value = false
    planNext(failures ? againAfter(failures, every) : every)
  }
  const reload = () => load(false)

  const keyOf = () => JSON.stringify(about())
  watch(
    keyOf,
    () => {
      if (!staysUntilNext || about() === undefined) answer.value = undefined
      isOutdated = true
      settled = newest
      failure.value = ''
      failures = 0
      void reload()
    },
    { immediate: true, flush: 'sync' },
  )
  watch(
    () => $bus.socketClosed,
    (isClosed) => void (!isClosed && failure.value && load(true)),
  )
  onScopeDispose(() => {
    settled = Infinity
    isLoading.value = false // nobody must go on waiting for it
  })

  return { answer, isLoading, failure, reload }
}
