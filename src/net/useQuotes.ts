import { onScopeDispose, shallowReactive, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { BMP_COUNT, QuoteRefresher, type QuoteOptions } from './quoteRefresher'
import { layQuote, type QuoteRow } from './quoteRow'

/**
 * The quotes of the stocks that a component shows, for as long as it lives. Rows change together, once in
 * a frame, and whoever reads one row is drawn again for that row alone.
 */
export function useQuotes(ids: MaybeRefOrGetter<string[]>, options?: QuoteOptions) {
  const quotes = shallowReactive(new Map<string, QuoteRow>())
  const changed = new Map<string, QuoteRow>()
  let frame = 0

  function show() {
    frame = 0
    for (const [id, row] of changed) quotes.set(id, row)
    changed.clear()
  }

  const refresher = new QuoteRefresher(
    toValue(ids),
    (rows) => {
      for (const [id, row] of Object.entries(rows))
        changed.set(id, layQuote(changed.get(id) ?? quotes.get(id), row))
      frame ||= requestAnimationFrame(show)
    },
    options,
  )
  watch(
    () => toValue(ids).join(),
    () => {
      const current = toValue(ids)
      refresher.setIds(current, { ids_bmp: current.slice(0, BMP_COUNT) })
      refresher.renew()
    },
  )
  onScopeDispose(() => {
    refresher.destroy()
    cancelAnimationFrame(frame)
  })

  return { quotes, refresher }
}
