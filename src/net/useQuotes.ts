import { onScopeDispose, shallowReactive, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { throttle } from '../core/timing'
import { BMP_COUNT, QuoteRefresher, type QuoteOptions } from './quoteRefresher'
import { layQuote, type QuoteRow } from './quoteRow'

/** A table that scrolls has other stocks every few frames. */
const SCROLL_TIME = 300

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
  const follow = throttle(() => {
    const current = toValue(ids)
    refresher.setIds(current, { ids_bmp: current.slice(0, BMP_COUNT) })
    refresher.renew()
  }, SCROLL_TIME)
  watch(() => toValue(ids).join(), follow)
  onScopeDispose(() => {
    follow.cancel()
    refresher.destroy()
    cancelAnimationFrame(frame)
  })

  return { quotes, refresher }
}
