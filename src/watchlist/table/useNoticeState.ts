import { onScopeDispose, watch } from 'vue'
import { $bus } from '../../core/bus'
import { useNoticeStore } from '../../core/store/notice'

const NAME = 'watch-list'

/** Tells the notice bar which stocks are on screen, and how to refresh those with basic quotes. */
export function useNoticeState(ids: () => string[], refreshBmpQuote: () => Promise<void>) {
  const notice = useNoticeStore()
  const refresh = () => void refreshBmpQuote().catch((error) => console.log('刷新bmp行情===>', error?.msg))

  watch(
    [() => ids().join(), () => $bus.hkQuoteLevel],
    () => {
      notice.SET_STOCK_LIST(ids())
      if (ids().some((id) => id.startsWith('hk'))) notice.SET_BMP_SHOW({ [NAME]: refresh })
      else notice.SET_BMP_HIDE(NAME)
    },
    { immediate: true },
  )
  onScopeDispose(() => {
    notice.CLEAR_STOCK_LIST()
    notice.SET_BMP_HIDE(NAME)
  })
}
