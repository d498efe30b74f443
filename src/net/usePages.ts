import { onScopeDispose, ref, shallowRef, watch } from 'vue'

interface Options<Row> {
  /** Tells records apart. */
  keyOf: (row: Row) => string
  /** What the list is about. With another text it begins anew, and what still comes for the one before is dropped. */
  about?: () => string
  /** A page with fewer rows may leave nothing to scroll, and so no way to ask for more. */
  pageSize: number
}

/**
 * A list that grows by a page whenever the user comes to its end. A page without a new record says that there is no
 * more: some services repeat the last one for ever.
 */
export function usePages<Row>(
  load: (held: Row[]) => Promise<Row[] | undefined>,
  { keyOf, about, pageSize }: Options<Row>,
) {
  const list = shallowRef<Row[]>([])
  const state = ref<'loading' | 'waiting' | 'complete' | 'failed'>('waiting')
  /** The present list: pages of no other count. */
  let series = {}

  async function next() {
    if (state.value === 'loading' || state.value === 'complete') return
    state.value = 'loading'
    const turn = series
    try {
      const page = (await load(list.value)) ?? []
      if (turn !== series) return
      const held = new Set(list.value.map(keyOf))
      const added = page.filter((record) => !held.has(keyOf(record)))
      list.value = [...list.value, ...added]
      state.value = added.length ? 'waiting' : 'complete'
      if (added.length < pageSize) void next()
    } catch (error) {
      if (turn !== series) return
      console.warn('usePages', error)
      state.value = 'failed'
    }
  }

  watch(
    () => about?.(),
    () => {
      series = {}
      list.value = []
      state.value = 'waiting'
      void next()
    },
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(() => (series = {}))

  return { list, state, next }
}
