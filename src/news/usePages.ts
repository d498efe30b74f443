import { onScopeDispose, ref, shallowRef } from 'vue'
import type { NewsRecord } from '../net/newsApi'

export const PAGE_SIZE = 20

/** What names a record in any of the services. The time may be that of the answer. */
const keyOf = ({ release_time: _time, ...record }: NewsRecord) => JSON.stringify(record)

/**
 * A list that grows by a page whenever the user comes to its end. A page without a new record says that there is no
 * more: some services repeat the last one for ever.
 */
export function usePages(load: (held: NewsRecord[]) => Promise<NewsRecord[] | undefined>) {
  const list = shallowRef<NewsRecord[]>([])
  const state = ref<'loading' | 'waiting' | 'complete' | 'failed'>('waiting')
  let isGone = false
  onScopeDispose(() => (isGone = true))

  async function next() {
    if (state.value === 'loading' || state.value === 'complete') return
    state.value = 'loading'
    try {
      const page = (await load(list.value)) ?? []
      if (isGone) return
      const held = new Set(list.value.map(keyOf))
      const added = page.filter((record) => !held.has(keyOf(record)))
      list.value = [...list.value, ...added]
      state.value = added.length ? 'waiting' : 'complete'
      // A short page may leave nothing to scroll, and so no way to ask for more.
      if (added.length < PAGE_SIZE) void next()
    } catch (error) {
      console.log('news', error)
      state.value = 'failed'
    }
  }
  void next()

  return { list, state, next }
}
