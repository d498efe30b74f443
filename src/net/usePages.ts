import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { useNextRound } from './useNextRound'

interface Options<Row> {
  /** Tells records apart. */
  keyOf: (row: Row) => string
  /** What the list is about. With another text it begins anew, and what still comes for the one before is dropped. */
  about?: () => string
  /** A page with fewer rows may leave nothing to scroll, and so no way to ask for more. */
  pageSize: number
  /** What is held is renewed so many milliseconds after the last time, as `every` of `useAnswer`. */
  every?: number
}

/**
 * A list that grows by a page whenever the user comes to its end. A page without a new record says that there is no
 * more: some services repeat the last one for ever.
 */
export function usePages<Row>(
  load: (held: Row[]) => Promise<Row[] | undefined>,
  { keyOf, about, pageSize, every }: Options<Row>,
) {
  const list = shallowRef<Row[]>([])
  const state = ref<'loading' | 'waiting' | 'complete' | 'failed'>('waiting')
  /** The present list: pages of no other count. */
  let series = {}

  const join = (held: Row[], page?: Row[]) => {
    const keys = new Set(held.map(keyOf))
    return [...held, ...(page ?? []).filter((record) => !keys.has(keyOf(record)))]
  }

  async function next() {
    if (state.value === 'loading' || state.value === 'complete') return
    state.value = 'loading'
    const turn = series
    try {
      const page = await load(list.value)
      if (turn !== series) return
      const before = list.value.length
      list.value = join(list.value, page)
      const added = list.value.length - before
      state.value = added ? 'waiting' : 'complete'
      if (added < pageSize) void next()
    } catch (error) {
      if (turn !== series) return
      console.warn('usePages', error)
      state.value = 'failed'
    }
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
      list.value = fresh
      if (state.value !== 'loading') state.value = fresh.length ? 'waiting' : 'complete'
    } catch (error) {
      console.warn('usePages', error)
    }
  }

  const planNext = useNextRound(async () => {
    if (state.value !== 'loading') await renew()
    planNext(every)
  })

  watch(
    () => about?.(),
    () => {
      series = {}
      list.value = []
      state.value = 'waiting'
      void next()
      planNext(every)
    },
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(() => (series = {}))

  return { list, state, next, renew }
}
