import { onScopeDispose, shallowRef } from 'vue'
import { $message } from '../../ui/toast'

/** What a picker offers: nothing yet while it loads, an empty list if that has failed. */
export function useOffer<Entry>(load: () => Promise<Entry[]>, failure: string) {
  const offer = shallowRef<Entry[]>()
  let isAsked = true
  onScopeDispose(() => (isAsked = false))
  load().then(
    (entries) => (offer.value = entries),
    () => {
      offer.value = []
      if (isAsked) $message(failure)
    },
  )
  return offer
}
