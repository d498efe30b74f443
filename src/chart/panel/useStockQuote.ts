import { computed, ref, shallowRef, watch } from 'vue'
import { parseStockIdStr } from '../../core/stockId'
import { isTimeSharing, type KLineDirection, type KLineType } from '../../net/klineTypes'
import { HEADLINE_FIELDS, type QuoteRow } from '../../net/quoteRow'
import { useQuotes } from '../../net/useQuotes'
import { sessionOf } from '../../quote'
import { whileShown } from '../../ui/whileShown'
import type { KLineBar } from '../model/klineBar'
import { priceOfBar, priceOfQuote, type ShownPrice } from './headerQuote'

interface LastBar {
  bar: KLineBar
  type: KLineType
  direction: KLineDirection
}

/** The live quote of a chart's stock, for its header, with the price that the chart shows. */
export function useStockQuote(stock: () => string, isWanted: () => boolean) {
  const isShown = ref(true)
  whileShown(
    () => (isShown.value = true),
    () => (isShown.value = false),
  )
  const { quotes } = useQuotes(() => (isShown.value && isWanted() && stock() ? [stock()] : []), {
    // The last two tell how long the stock's day is.
    httpProps: [...HEADLINE_FIELDS, 'sQuote', 'listSector', 'optionSymbol'],
  })
  /** Whoever comes back to the screen finds the last quote until there is a new one. */
  const row = computed<QuoteRow | undefined>((held) => {
    const isHeld = held && held.market + held.symbol === stock()
    return quotes.get(stock()) ?? (isHeld ? held : undefined)
  })

  const lastBar = shallowRef<LastBar>()
  watch(stock, () => (lastBar.value = undefined), { flush: 'sync' })

  const stockGroupData = computed((): QuoteRow => {
    const { market, symbol } = parseStockIdStr(stock())
    return row.value ?? { market, symbol }
  })
  const shownPrice = computed((): ShownPrice => {
    if (!row.value) return {}
    const last = lastBar.value
    return (last && priceOfBar(last.bar, last.type, last.direction, row.value)) ?? priceOfQuote(row.value)
  })
  /** Which part of the day the line shows. Of a US stock only its quote tells. */
  const session = computed(() => {
    const isKnown = row.value || !isWanted() || parseStockIdStr(stock()).market !== 'us'
    return isKnown ? sessionOf(row.value ?? {}) : undefined
  })
  /** Only the line of a day has prices of extended hours. */
  const priceSession = computed(() =>
    lastBar.value && isTimeSharing(lastBar.value.type) ? session.value : undefined,
  )
  return { stockGroupData, shownPrice, session, priceSession, lastBar }
}
