import { useDocumentVisibility } from '@vueuse/core'
import {
  computed,
  getCurrentInstance,
  onActivated,
  onDeactivated,
  onScopeDispose,
  ref,
  shallowRef,
  watch,
} from 'vue'
import { $bus } from '../core/bus'
import { failureText } from './httpClient'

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
  let timer: ReturnType<typeof setTimeout> | undefined
  /** The answer is one to the question before. */
  let isOutdated = false

  const isSeen = useIsSeen()
  /** Its time came while nobody could see the screen. */
  let isDue = false
  watch(isSeen, () => void (isDue && load()))

  async function load() {
    clearTimeout(timer)
    isDue = false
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
    if (every !== undefined) timer = setTimeout(() => (isSeen.value ? load() : (isDue = true)), every)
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
    clearTimeout(timer)
  })

  return { answer, isLoading, failure, reload: load }
}

/** The page is not hidden, nor is the screen kept for later. */
function useIsSeen() {
  const visibility = useDocumentVisibility()
  const isKept = ref(false)
  if (getCurrentInstance()) {
    onDeactivated(() => (isKept.value = true))
    onActivated(() => (isKept.value = false))
  }
  return computed(() => visibility.value === 'visible' && !isKept.value)
}
