import { onScopeDispose, ref, shallowRef } from 'vue'
import type { NewsRecord } from '../net/newsApi'

export const PAGE_SIZE = 20

/** A list that grows by a page whenever the user comes to its end. Only an empty page says that there is no more. */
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
      list.value = [...list.value, ...page]
      state.value = page.length ? 'waiting' : 'complete'
      // A short page may leave nothing to scroll, and so no way to ask for more.
      if (page.length < PAGE_SIZE) void next()
    } catch (error) {
      console.log('news', error)
      state.value = 'failed'
    }
  }
  void next()

  return { list, state, next }
}
