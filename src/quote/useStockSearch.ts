import { onScopeDispose, shallowRef } from 'vue'
import { debounce } from '../core/timing'
import { failureText } from '../net/httpClient'
import { searchStocks, type StockSearch, type StockSearchItem } from '../net/searchStocks'

/** The quiet time before a text is searched. */
const PAUSE = 300

/** The stocks that match what the user types, among those that `query` admits. */
export function useStockSearch(query: () => Omit<StockSearch, 'q'>) {
  const list = shallowRef<StockSearchItem[]>([])
  const loading = shallowRef(false)
  /** Why nothing was found, if that is not for want of matches. */
  const failure = shallowRef('')
  /** The answer to an older text must not follow that to a newer one. */
  let searched = ''
  let isAsked = false

  async function find(q: string) {
    isAsked = true
    try {
      const reply = await searchStocks({ q, ...query() })
      if (q === searched) list.value = reply?.list ?? []
    } catch (error) {
      console.log('searchStock==>', failureText(error))
      if (q === searched) failure.value = failureText(error)
    }
    if (q === searched) loading.value = false
  }
  const ask = debounce(find, PAUSE)
  onScopeDispose(ask.cancel)

  /** What was found before goes at once, so that a quick Enter cannot choose it. */
  function search(q: string) {
    searched = q
    isAsked = false
    list.value = []
    failure.value = ''
    loading.value = !!q
    if (q) ask(q)
    else ask.cancel()
  }
  /** Whoever has typed all need not wait for the pause, and tries again after a failure. */
  function hurry() {
    if (failure.value) search(searched)
    ask.cancel()
    if (loading.value && !isAsked) void find(searched)
  }
  return { list, loading, failure, search, hurry }
}
