import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { againAfter } from '../http/again'
import { useNextRound } from './useNextRound'

interface Options<Row> {
  /** Tells records apart. */
  keyOf: (row: Row) => string
  /** What the list is about. With another text it begins anew, and what still comes for the one before is dropped. */
  about?: () => string
  /** A page with fewer rows may leave nothing to scroll, and so no way to ask for more. */
  pageSize: number
  /** News stand first: so many milliseconds after the last time they are added, as `every` of `useAnswer`. */
  every?: number
}

/**
 * A list that grows by a page whenever the user comes to its end. A page without a new record says that there is no
 * more: some services repeat the last one for ever. One that failed is soon asked for again.
 */
export function usePages<Row>(
  load: (held: Row[]) => Promise<Row[] | undefined>,
  { keyOf, about, pageSize, every }: Options<Row>,
) {
  const list = shallowRef<Row[]>([])
  const state = ref<'loading' | 'waiting' | 'complete' | 'failed'>('waiting')
  const hasFailed = () => state.value === 'failed'
  /** The newest request for a page of the present list: no other counts. */
  let newest = {}
  /** So many such requests have failed one after the other. */
  let failures = 0

  const join = (held: Row[], page?: Row[]) => {
    const keys = new Set(held.map(keyOf))
    return [...held, ...(page ?? []).filter((record) => !keys.has(keyOf(record)))]
  }

  /** `isQuiet`: the user need not see that it is tried again. */
  async function loadPage(isQuiet: boolean) {
    if (state.value === 'loading' || state.value === 'complete') return
    if (!isQuiet) state.value = 'loading'
    const turn = (newest = {})
    try {
      const page = await load(list.value)
      if (turn !== newest) return
      if (failures) planNext(every)
      failures = 0
      const before = list.value.length
      list.value = join(list.value, page)
      const added = list.value.length - before
      state.value = added ? 'waiting' : 'complete'
      if (added < pageSize) void next()
    } catch (error) {
      if (turn !== newest) return
      console.warn('usePages', error)
      state.value = 'failed'
      planNext(againAfter(++failures))
    }
  }
  const next = () => loadPage(false)

  /** In place of all that is held. A page that is on its way would follow the end of that, and is asked for anew. */
  function replace(fresh: Row[]) {
    const isAsked = state.value === 'loading' || hasFailed()
    newest = {}
    list.value = fresh
    state.value = fresh.length ? 'waiting' : 'complete'
    if (isAsked || fresh.length < pageSize) void next()
  }

  /** Asks once more for all that is held, and shows it in place of that. */
  async function renew() {
    const held = list.value
    let fresh: Row[] = []
    let before: number
    try {
      do {
        before = fresh.length
        fresh = join(fresh, await load(fresh))
        if (list.value !== held) return // the user has gone on
      } while (fresh.length > before && fresh.length < held.length)
      replace(fresh)
    } catch (error) {
      console.warn('usePages', error)
    }
  }

  /**
   * What stands below the news stays as it is, and is not asked for. Where more can follow, the list grows no longer,
   * unless that is on its way: it begins below what is held now.
   */
  async function addNews() {
    const held = list.value
    try {
      const page = join([], await load([]))
      if (list.value !== held) return await addNews() // the next page has come, maybe without the news
      if (!held.length) return replace(page)
      const keys = new Set(page.map(keyOf))
      const last = held.findLastIndex((record) => keys.has(keyOf(record)))
      if (last < 0) return await renew()
      const all = join(page, held.slice(last + 1))
      list.value = state.value === 'waiting' ? all.slice(0, Math.max(held.length, page.length)) : all
    } catch (error) {
      console.warn('usePages', error)
    }
  }

  const planNext = useNextRound(async () => {
    if (hasFailed()) return loadPage(true)
    if (state.value !== 'loading') await addNews()
    if (!hasFailed()) planNext(every) // a page that failed meanwhile comes sooner
  })

  watch(
    () => about?.(),
    () => {
      newest = {}
      failures = 0
      list.value = []
      state.value = 'waiting'
      void next()
      planNext(every)
    },
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(() => (newest = {}))

  return { list, state, next, renew, addNews }
}
