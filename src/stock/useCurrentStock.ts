import { nextTick, onMounted, onScopeDispose, ref, watch } from 'vue'
import { isNavigationFailure, NavigationFailureType, useRouter, type RouteLocation } from 'vue-router'
import { $bus } from '../core/session/bus'
import { keepLeft, leftState } from '../core/windows/leftState'
import { idOf, parseStockIdStr } from '../core/session/stockId'
import { useOptionalStore } from '../core/session/optional'
import { useSelfStockStore } from '../core/session/selfStock'
import { quoteApi } from '../net/calls/quoteApi'
import { BEST_LEVEL } from '../net/quotes/quoteFeeds'
import { useAnswer } from '../net/asking/useAnswer'
import { addRecentStocks, getSelfStock } from '../selfstocks'
import { openOptionTrade, turnToOption } from '../trade'
import { whileShown } from '../ui/whileShown'

/** The stock of the stock page. It stays the page's own while the user is at another screen. */
export function useCurrentStock() {
  const router = useRouter()
  const store = useOptionalStore()
  const watchList = useSelfStockStore()

  const currentStockId = ref('')
  /**
   * A snapshot: what is live, each panel follows for itself. That of the stock before stays until there is a new
   * one, so that nothing beside the chart comes and goes in between.
   */
  const { answer: stockDetail, reload } = useAnswer(
    () => {
      const id = currentStockId.value
      return id && (!id.startsWith('usoption') || $bus.usoQuoteLevel) ? id : undefined
    },
    async (id) => {
      await nextTick() // the panels, for which the user waits, ask first
      const { market, symbol } = parseStockIdStr(id)
      return (await quoteApi.quoteDetail({ ids: [{ market, symbol }], level: BEST_LEVEL })).list[0]
    },
    { staysUntilNext: true },
  )

  /** How often the stock on screen was chosen once more: what there is to read about it begins anew. */
  const repeats = ref(0)

  function handerStock(id: string) {
    if (id === currentStockId.value) {
      repeats.value++
      void reload()
    }
    currentStockId.value = id
    addRecentStocks(id)
    store.UPDATE_OPTIONAL_STOCKID(id)
  }

  function selectFirst() {
    const [first] = watchList.allStocks
    if (first && !currentStockId.value) handerStock(idOf(first))
  }

  /** An option that the user has highlighted in a chain since he was here. */
  let highlighted = ''
  const note = (id: string) => void (highlighted = id)
  onScopeDispose($bus.$on('handler-stock', note))

  function followAddress({ name, params }: RouteLocation, left?: unknown) {
    if (name !== 'optional') return
    const id = String(left || params.id || highlighted)
    highlighted = ''
    const isAsLeft = id === left && id === currentStockId.value
    if (!id || isAsLeft) return
    handerStock(id)
    turnToOption(id)
  }
  followAddress(router.currentRoute.value, leftState().stock)
  const stopFollowing = router.afterEach((to, _from, failure) => {
    const left = leftState().stock
    // On the way back the user finds the stock that he left, also one that he had chosen here and no address names.
    if (!failure) followAddress(to, left)
    // The address may be the same as before, and the user have gone on to other stocks in between.
    else if (isNavigationFailure(failure, NavigationFailureType.duplicated)) followAddress(to)
    if (!failure && !left) openTicket(to)
  })
  onScopeDispose(stopFollowing)

  /** The host page can open an option to be traded at once. */
  function openTicket({ params, query: { tradeSide } }: RouteLocation) {
    const stockId = currentStockId.value
    if (params.id === stockId && (tradeSide === 'buy' || tradeSide === 'sell'))
      openOptionTrade({ tradeSide, stockId })
  }
  onMounted(() => openTicket(router.currentRoute.value))

  let stopKeeping = () => {}
  let stopWaitingForList = () => {}
  /** The store still knows an option that the page had to leave. */
  const selectAgain = () => {
    if (currentStockId.value) void reload()
    else if (store.stockId) handerStock(store.stockId)
  }
  /** Without rights to its quotes nothing of an option can be shown. */
  const leaveOption = () => {
    const hasLost = $bus.usoQuoteLevelHighest && !$bus.usoQuoteLevel
    if (hasLost && currentStockId.value.startsWith('usoption')) currentStockId.value = ''
  }
  whileShown(
    () => {
      store.UPDATE_OPTIONAL_STOCKID(currentStockId.value)
      stopKeeping = watch(currentStockId, (id) => keepLeft('stock', id), { immediate: true })
      stopWaitingForList = watch(() => watchList.allStocks, selectFirst, { immediate: true })
      void getSelfStock()
      $bus.$on('update-optional-stockid', handerStock)
      $bus.$on('quote-level-to-real-time', selectAgain)
      $bus.$on('quote-kicked', leaveOption)
    },
    () => {
      stopKeeping()
      stopWaitingForList()
      $bus.$off('update-optional-stockid', handerStock)
      $bus.$off('quote-level-to-real-time', selectAgain)
      $bus.$off('quote-kicked', leaveOption)
    },
  )

  return { currentStockId, repeats, stockDetail, handerStock }
}
