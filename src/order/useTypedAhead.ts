import { watch, type Ref } from 'vue'
import type { Ticket } from './useTicket'

/** In milliseconds: who types on without such a pause has not seen yet that he can. */
const PAUSE = 1000

/**
 * Whoever is in a hurry types on while his stock is still being searched. Until it has come the ticket itself has the
 * keyboard, and takes nothing: a price would be searched as if it were a stock, here or in the search of the window.
 */
export function useTypedAhead(
  { search, isHeld, isUnheard, isSettled }: Ticket,
  ticket: Readonly<Ref<HTMLElement | null>>,
) {
  let refusedAt = -PAUSE
  function refusePress({ target, timeStamp }: Event) {
    if (!isHeld.value || (target as Element).closest('.stock')) return
    refusedAt = timeStamp
    isSettled()
  }
  function refuseKey(event: KeyboardEvent) {
    const { key, ctrlKey, altKey, metaKey, timeStamp } = event
    if (key.length > 1 || ctrlKey || altKey || metaKey) return
    if (isHeld.value) isSettled()
    else if (timeStamp - refusedAt > PAUSE) return
    refusedAt = timeStamp
    isUnheard.value = true
    event.preventDefault()
  }

  let isAwaited = false
  watch(search, (search) => {
    isAwaited = search === 'searched'
    if (isAwaited) ticket.value?.focus({ preventScroll: true })
  })
  /** Whether the keyboard goes on to the next field, now that the stock is there. */
  const goesOn = () =>
    !isAwaited || (document.activeElement === ticket.value && performance.now() - refusedAt > PAUSE)

  return { refusePress, refuseKey, goesOn }
}
