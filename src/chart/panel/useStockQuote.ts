import { computed, ref, shallowRef, watch } from 'vue'
import { idOf, parseStockIdStr } from '../../core/session/stockId'
import { isTimeSharing, type KLineDirection, type KLineType } from '../../net/records/klineTypes'
import { HEADLINE_FIELDS, type QuoteRow } from '../../net/records/quoteRow'
import { useQuotes } from '../../net/quotes/useQuotes'
import { getUsSession, UsSession } from '../../core/session/usSession'
import { sessionOf } from '../../quote'
import { whileShown } from '../../ui/whileShown'
import type { KLineBar } from '../model/klineBar'
import { priceOfBar, priceOfQuote, type ShownPrice } from './headerQuote'

interface LastBar {
  bar: KLineBar
  type: KLineType
  direction: KLineDirection
  /** Of the line that it ends. */
  session?: UsSession
}

/** So long the line of a US stock waits for the quote that tells which hours to show. */
const PATIENCE = 1500

/** In New York's regular hours. */
function isRegular({ latestTime }: KLineBar): boolean {
  const minute = String(latestTime).slice(8, 12)
  return minute >= '0930' && minute <= '1600'
}

/**
 * The live quote of a chart's stock, for its header, with the price that the chart shows. `known`: what the screen around
 * the chart knows of a stock. Until there is a quote it tells, among others, how long the stock's day is.
 */
export function useStockQuote(
  stock: () => string,
  isWanted: () => boolean,
  known: () => Partial<QuoteRow> | null | undefined = () => undefined,
) {
  const isShown = ref(true)
  whileShown(
    () => (isShown.value = true),
    () => (isShown.value = false),
  )
  const { quotes } = useQuotes(() => (isShown.value && isWanted() && stock() ? [stock()] : []), {
    // The last two tell how long the stock's day is.
    httpProps: [...HEADLINE_FIELDS, 'sQuote', 'listSector', 'optionSymbol'],
  })
  /** After a return to the screen the last quote shows until there is a new one. */
  const row = computed<QuoteRow | undefined>((held) => {
    const isHeld = held && idOf(held) === stock()
    return quotes.get(stock()) ?? (isHeld ? held : undefined)
  })

  const lastBar = shallowRef<LastBar>()
  watch(stock, () => (lastBar.value = undefined), { flush: 'sync' })

  const stockGroupData = computed((): QuoteRow => {
    if (row.value) return row.value
    const { market, symbol } = parseStockIdStr(stock())
    const isSame = known()?.market === market && known()?.symbol === symbol
    return { ...(isSame && known()), market, symbol }
  })

  const isLate = ref(false)
  watch(
    stock,
    (_, __, onCleanup) => {
      isLate.value = false
      const timer = setTimeout(() => (isLate.value = true), PATIENCE)
      onCleanup(() => clearTimeout(timer))
    },
    { immediate: true },
  )
  /** In which part of its day the stock trades. Of a US stock its quote tells, or the clock where that fails. */
  const marketSession = computed(() => {
    if (row.value || !isWanted() || parseStockIdStr(stock()).market !== 'us')
      return sessionOf(row.value ?? {})
    return isLate.value ? getUsSession() : undefined
  })

  /** A line of hours that are over does not end with the price of now. */
  const newestBar = computed(() => {
    const last = lastBar.value
    if (!last || !isTimeSharing(last.type) || last.session === undefined) return last
    if (last.session !== UsSession.FULL) return last.session === marketSession.value ? last : undefined
    // At night the line of all hours ends with those after the close, whose change is not that of the day.
    const isOver =
      marketSession.value === UsSession.INTRADAY && stock().startsWith('us') && !isRegular(last.bar)
    return isOver ? undefined : last
  })
  const shownPrice = computed((): ShownPrice => {
    if (!row.value) return {}
    const last = newestBar.value
    return (last && priceOfBar(last.bar, last.type, last.direction, row.value)) ?? priceOfQuote(row.value)
  })
  /** Only the line of a day has prices of extended hours. */
  const priceSession = computed(() =>
    newestBar.value && isTimeSharing(newestBar.value.type) ? marketSession.value : undefined,
  )
  return { stockGroupData, shownPrice, marketSession, priceSession, lastBar }
}
