import { watch, type Ref } from 'vue'
import type { Ticket } from './useTicket'

/** In milliseconds: who types on without such a pause has not seen yet that he can. */
const PAUSE = 1000

/**
 * Whoever is in a hurry types on while his stock is still being searched. Until it has come the ticket itself has the
 * keyboard, and takes nothing: a price would be searched as if it were a stock, here or in the search of the window.
 */
export function useTypedAhead(
  { search, choice, isHeld, isUnheard, isSettled }: Ticket,
  ticket: Readonly<Ref<HTMLElement | null>>,
) {
  let refusedAt = -PAUSE
  function refusePress({ target, timeStamp }: Event) {
    if (!isHeld.value || (target as Element).closest('.stock')) return
    refusedAt = timeStamp
    isSettled()
  }
  /** Also Tab, which leads to the stock field, where figures choose another stock, and Escape, which leaves the screen. */
  function refuseKey(event: KeyboardEvent) {
    const { key, shiftKey, ctrlKey, altKey, metaKey, timeStamp } = event
    const isFigure = key.length === 1
    const isTab = key === 'Tab' && !shiftKey
    if (!(isFigure || isTab || key === 'Escape') || ctrlKey || altKey || metaKey) return
    const isFree = isHeld.value ? isTab && choice.value === 'missing' : !(isTab && isUnheard.value)
    if (isFree && timeStamp - refusedAt > PAUSE) return
    isSettled()
    refusedAt = timeStamp
    isUnheard.value ||= isFigure
    event.preventDefault()
  }

  let isAwaited = false
  const hasKeyboard = () => document.activeElement === ticket.value
  watch(search, (search) => {
    isAwaited = search === 'searched'
    if (isAwaited) ticket.value?.focus({ preventScroll: true })
    else if (search === 'missing' && hasKeyboard()) refusedAt = performance.now()
  })
  /** Whether the keyboard goes on to the next field, now that the stock is there. */
  const goesOn = () => !isAwaited || (hasKeyboard() && performance.now() - refusedAt > PAUSE)

  return { refusePress, refuseKey, goesOn }
}
