import { onScopeDispose, shallowReactive, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { throttle } from '../../core/timing'
import { QuoteRefresher, type QuoteOptions, type QuoteRows } from './quoteRefresher'
import { layQuote, type QuoteRow } from '../records/quoteRow'

/** A table that scrolls has other stocks every few frames. */
const SCROLL_TIME = 300

/**
 * The quotes of the stocks that a component shows, for as long as it shows them. Rows change together, once
 * in a frame, and whoever reads one row is drawn again for that row alone. `basicIds`: the Hong Kong stocks that
 * may have basic quotes.
 */
export function useQuotes(
  ids: MaybeRefOrGetter<string[]>,
  options?: QuoteOptions,
  basicIds: MaybeRefOrGetter<string[]> = ids,
) {
  const quotes = shallowReactive(new Map<string, QuoteRow>())
  const changed = new Map<string, QuoteRow>()
  let frame = 0

  function show() {
    cancelAnimationFrame(frame)
    frame = 0
    for (const [id, row] of changed) quotes.set(id, row)
    changed.clear()
  }

  function take(rows: QuoteRows) {
    let isNew = false
    for (const [id, row] of Object.entries(rows)) {
      const held = changed.get(id) ?? quotes.get(id)
      // A push tells only what has changed: every row begins with a snapshot.
      if (!followed.has(id) || !(held?._fetch_type || row._fetch_type === 'http')) continue
      isNew ||= !held?._fetch_type
      changed.set(id, layQuote(held, row))
    }
    if (isNew)
      show() // at once: the user waits for this stock
    else frame ||= requestAnimationFrame(show)
  }

  const refresher = new QuoteRefresher(toValue(ids), take, options)
  refresher.setIds(toValue(ids), { ids_bmp: toValue(basicIds) })
  let followed = new Set(refresher.ids)

  const follow = throttle(() => {
    refresher.setIds(toValue(ids), { ids_bmp: toValue(basicIds) })
    refresher.renew()
    followed = new Set(refresher.ids)
    for (const [id, { market, symbol, name, type1, type2, type3 }] of [...quotes, ...changed]) {
      if (followed.has(id)) continue
      changed.delete(id)
      // Should a stock come back, it is known by name and kind, but nobody must take its old price for the new one.
      quotes.set(id, { market, symbol, name, type1, type2, type3 })
    }
  }, SCROLL_TIME)
  watch([() => toValue(ids).join(), () => toValue(basicIds).join()], follow)
  onScopeDispose(() => {
    follow.cancel()
    refresher.destroy()
    cancelAnimationFrame(frame)
  })

  return { quotes, refresher }
}
