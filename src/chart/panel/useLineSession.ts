import { computed, watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { UsSession } from '../../core/session/usSession'
import { setUsPreAfterType } from '../../ui/quoteRights/usSession'

const { FULL, PRE, INTRADAY, AFTER } = UsSession

interface Line {
  /** In which part of its day the stock trades now; nothing until that is known. */
  marketSession: UsSession | undefined
  isFiveDays: boolean
  /** There is a menu for the choice beside the chart. */
  canChoose: boolean
  isReference: boolean
}

/** Which hours of a US stock its line shows: the regular ones of five days, those of now of one, or what the user chose. */
export function useLineSession(line: () => Line) {
  const offered = computed(() => {
    if (line().isFiveDays) return [FULL, INTRADAY]
    return line().isReference ? [FULL, PRE, AFTER] : [FULL, PRE, INTRADAY, AFTER]
  })

  const session = computed({
    get() {
      const { marketSession, isFiveDays, canChoose } = line()
      if (marketSession === undefined) return undefined
      if (isFiveDays) return canChoose && $bus.preAfterSession5 === FULL ? FULL : INTRADAY
      return canChoose && $bus.isUsSessionChosen ? ($bus.preAfterSession1 ?? FULL) : marketSession
    },
    set(chosen = FULL) {
      const { isFiveDays, isReference, marketSession } = line()
      void setUsPreAfterType(isFiveDays ? 5 : 1, chosen, isReference, marketSession)
    },
  })

  /** Reference quotes have no regular hours of their own. */
  watch(
    () => {
      const { isReference, canChoose, isFiveDays } = line()
      return isReference && canChoose && !isFiveDays && !$bus.isUsSessionChosen
    },
    (isOpen) => isOpen && (session.value = FULL),
    { immediate: true },
  )

  return { session, offered }
}
