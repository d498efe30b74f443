import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { $bus } from '../core/bus'
import { failureText } from './httpClient'
import { useNextRound } from './useNextRound'

interface Options {
  /**
   * Asks again so many milliseconds after each answer or failure. While nobody can see the screen it waits, and then
   * asks as soon as somebody does.
   */
  every?: number
  /** The answer before stays until the next one or its failure: for views that say themselves what they show. */
  staysUntilNext?: boolean
}

/**
 * What a server says about something that may change under the question: a stock, an order, a filter, or all of
 * them in a record. With every change the answer before is gone at once, and what still comes for it is dropped.
 * `about` undefined: there is nothing to ask. A failure keeps the answer to the same question, and what failed
 * without a connection is asked for again when it is back.
 */
export function useAnswer<About, Answer>(
  about: () => About | undefined,
  ask: (about: About) => Promise<Answer>,
  { every, staysUntilNext }: Options = {},
) {
  const answer = shallowRef<Answer>()
  const isLoading = ref(false)
  /** Why the last request failed, for the user; empty when it did not. */
  const failure = ref('')
  /** The newest request: no other counts. */
  let newest: object | undefined
  /** The answer is one to the question before. */
  let isOutdated = false

  const planNext = useNextRound(load)

  async function load() {
    planNext()
    const subject = about()
    const turn = (newest = {})
    isLoading.value = subject !== undefined
    if (subject === undefined) return
    try {
      const reply = await ask(subject)
      if (turn !== newest) return
      answer.value = reply
      isOutdated = false
      failure.value = ''
    } catch (error) {
      if (turn !== newest) return
      console.warn('useAnswer', error)
      if (isOutdated) answer.value = undefined
      failure.value = failureText(error)
    }
    isLoading.value = false
    planNext(every)
  }

  const keyOf = () => JSON.stringify(about())
  watch(
    keyOf,
    () => {
      if (!staysUntilNext || about() === undefined) answer.value = undefined
      isOutdated = true
      failure.value = ''
      void load()
    },
    { immediate: true, flush: 'sync' },
  )
  watch(
    () => $bus.socketClosed,
    (isClosed) => void (!isClosed && failure.value && load()),
  )
  onScopeDispose(() => {
    newest = undefined
    isLoading.value = false // nobody must go on waiting for it
  })

  return { answer, isLoading, failure, reload: load }
}
