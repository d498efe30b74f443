import { watch } from 'vue'
import { useAnswer } from '../../net/asking/useAnswer'
import { $message } from '../../ui/dialogs/toast'

/** What a picker offers; `failure` tells the user why that is not there yet. */
export function useOffer<Entry>(load: () => Promise<Entry[]>, failure: string) {
  const offer = useAnswer(() => 'offer', load)
  watch(offer.failure, (reason) => reason && $message(failure))
  return offer
}
