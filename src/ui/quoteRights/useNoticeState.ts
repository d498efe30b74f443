import { useId, watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { useNoticeStore } from '../../core/session/notice'
import { whileShown } from '../whileShown'

/**
 * Tells the notice bar which stocks are on screen, and how to refresh those with basic quotes. `basicIds`: the
 * Hong Kong stocks that may have them.
 */
export function useNoticeState(ids: () => string[], refreshBmpQuote: () => Promise<void>, basicIds = ids) {
  const notice = useNoticeStore()
  const name = useId()
  let isShown = false

  function tell() {
    if (!isShown) return
    notice.SET_STOCK_LIST(ids())
    if (basicIds().some((id) => id.startsWith('hk'))) notice.SET_BMP_SHOW({ [name]: refreshBmpQuote })
    else notice.SET_BMP_HIDE(name)
  }
  watch([() => ids().join(), () => basicIds().join(), () => $bus.hkQuoteLevel], tell)
  // A screen that is kept alive withdraws only when the next one is there, which tells its stocks after that.
  whileShown(
    () => {
      isShown = true
      tell()
    },
    () => {
      isShown = false
      notice.CLEAR_STOCK_LIST()
      notice.SET_BMP_HIDE(name)
    },
  )
}
