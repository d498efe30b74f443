import { computed, ref, useId, watchEffect } from 'vue'
import { $bus } from '../core/session/bus'
import { idOf } from '../core/session/stockId'
import { useNoticeStore } from '../core/session/notice'
import { MINUTE } from '../core/timing'
import type { QuoteRow } from '../net/records/quoteRow'
import type { QuoteOptions } from '../net/quotes/quoteRefresher'
import { useQuotes } from '../net/quotes/useQuotes'
import { whileShown } from '../ui/whileShown'

/**
 * The whole live quote of the one stock that a page or panel is about, with its order book. Undefined until there
 * is one of this very stock. While the component is hidden nothing is followed; soon after it still has the last
 * quote, but later it would pass for that of now.
 */
export function useFullQuote(stockId: () => string, options?: Pick<QuoteOptions, 'realTimeFlag'>) {
  const isShown = ref(true)
  let hiddenAt = 0
  const isOld = ref(false)
  const { quotes, refresher } = useQuotes(() => (isShown.value && stockId() ? [stockId()] : []), {
    httpProps: [],
    socketScene: 'full',
    ...options,
  })
  const quote = computed<QuoteRow | undefined>((held) => {
    const isHeld = held?._fetch_type && idOf(held) === stockId()
    const row = quotes.get(stockId())
    return row?._fetch_type || !isHeld || isOld.value ? row : held // without it, a row is but a name
  })

  // Basic quotes come when the user asks for them, but one panel alone is no reason to offer that.
  const notice = useNoticeStore()
  const name = `skip_${useId()}`
  watchEffect((onCleanup) => {
    if (!isShown.value || $bus.hkQuoteLevel !== 1 || !stockId().startsWith('hk')) return
    notice.SET_BMP_SHOW({ [name]: () => refresher.refreshBmpQuotes() })
    onCleanup(() => notice.SET_BMP_HIDE(name))
  })
  whileShown(
    () => {
      isShown.value = true
      isOld.value = !!hiddenAt && Date.now() - hiddenAt > MINUTE
    },
    () => {
      isShown.value = isOld.value = false
      hiddenAt = Date.now()
    },
  )
  return { quote }
}
