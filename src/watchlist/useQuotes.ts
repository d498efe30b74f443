import { onScopeDispose, shallowReactive } from 'vue'
import { QuoteRefresher, type QuoteOptions, type QuoteRows } from '../net/quoteRefresher'
import { layQuote } from '../net/quoteRow'

/** Live rows of some stocks by id. What arrives between two frames is shown together. */
export function useQuotes(ids: string[], options?: QuoteOptions) {
  const rows = shallowReactive<QuoteRows>({})
  let arrived: QuoteRows = {}
  let frame = 0

  function show() {
    frame = 0
    Object.assign(rows, arrived)
    arrived = {}
  }

  const refresher = new QuoteRefresher(
    ids,
    (newer) => {
      for (const [id, row] of Object.entries(newer)) arrived[id] = layQuote(arrived[id] ?? rows[id], row)
      frame ||= requestAnimationFrame(show)
    },
    options,
  )
  onScopeDispose(() => {
    refresher.destroy()
    cancelAnimationFrame(frame)
  })

  return rows
}
