import { onScopeDispose, ref, shallowRef, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { $bus } from '../../core/session/bus'
import { againAfter } from '../http/again'
import { failureText } from '../http/httpClient'
import { useNextRound } from './useNextRound'

interface Options {
  /**
   * Asks again so many milliseconds after each answer. While nobody can see the screen it waits, and then asks as
   * soon as somebody does.
   */
  every?: MaybeRefOrGetter<number | undefined>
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
  /** So often the client has tried again by itself since the last answer. */
  let tries = 0
  /** Requests are counted. An answer to this one or an earlier one no longer matters. */
  let settled = 0
  let newest = 0
  /** The answer is one to the question before. */
  let isOutdated = false

  const planNext = useNextRound(() => {
    if (failure.value) tries++
    void follow()
  })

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
      tries = 0
    } catch (error) {
      if (turn <= settled || turn !== newest) return
      console.warn('useAnswer', error)
      if (isOutdated) answer.value = undefined
      failure.value = failureText(error)
    }
    isLoading.value = false
    planNext(failure.value ? againAfter(tries + 1, toValue(every)) : toValue(every))
  }
  const reload = () => load(false)
  /** Loads what has changed without a hand of the user: a failure on screen stays as it is. */
  const follow = () => load(!!failure.value)

  const keyOf = () => JSON.stringify(about())
  watch(
    keyOf,
    () => {
      if (!staysUntilNext || about() === undefined) answer.value = undefined
      isOutdated = true
      settled = newest
      failure.value = ''
      tries = 0
      void reload()
    },
    { immediate: true, flush: 'sync' },
  )
  watch(
    () => $bus.socketClosed,
    (isClosed) => void (!isClosed && failure.value && follow()),
  )
  onScopeDispose(() => {
    settled = Infinity
    isLoading.value = false // nobody must go on waiting for it
  })

  return { answer, isLoading, failure, reload, follow }
}
