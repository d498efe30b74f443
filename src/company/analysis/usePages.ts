import { computed, ref, shallowRef, watch } from 'vue'
import type { AnalysisPage, PageRef } from '../../net/records/analysisRecords'
import { useAgain } from '../../net/asking/useAgain'
import { useAnswer } from '../../net/asking/useAnswer'

/**
 * Days of a history, newest first, in pages: the first comes by itself, each older one when it is wanted. With
 * another subject it all begins anew. Each day has the price base of its page.
 */
export function usePages<About, Row>(
  about: () => About | undefined,
  ask: (about: About, page: PageRef) => Promise<AnalysisPage<Row>>,
) {
  const first = useAnswer(about, async (subject) => ({ subject, page: await ask(subject, null) }))
  const older = shallowRef<AnalysisPage<Row>[]>([])
  const isLoadingOlder = ref(false)
  const again = useAgain(loadOlder)
  watch(
    first.answer,
    () => {
      older.value = []
      isLoadingOlder.value = false
      again.settled()
    },
    { flush: 'sync' },
  )

  const pages = computed(() => (first.answer.value ? [first.answer.value.page, ...older.value] : []))
  const rows = computed(() =>
    pages.value.flatMap(({ list, priceBase }) => (list ?? []).map((row) => ({ ...row, priceBase }))),
  )

  /** Nothing happens when there are none, or while some are on their way. */
  async function loadOlder() {
    const series = first.answer.value
    const last = pages.value.at(-1)
    if (!series || isLoadingOlder.value || !last?.hasMore || !last.nextPageRef || !last.list?.length) return
    isLoadingOlder.value = true
    const page = await ask(series.subject, last.nextPageRef).catch((error) => {
      console.warn('usePages', error)
    })
    if (series !== first.answer.value) return // another one has begun
    isLoadingOlder.value = false
    if (!page) return again.failed()
    again.settled()
    older.value = [...older.value, page]
  }

  return { ...first, rows, isLoadingOlder, loadOlder }
}
