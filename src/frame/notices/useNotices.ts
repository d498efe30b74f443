/*
 * Loads the broker's notices for the screens that show them and lets the user close single ones.
 * The route name is the question that triggers a load, and each answer replaces the list. A closed
 * notice leaves the list and is remembered, so the next load omits it.
 */
import { shallowRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import { $env } from '../../core/environment/env'
import { useAnswer } from '../../net/asking/useAnswer'
import { fetchNotices, rememberRemoved, type Notice } from './notices'

const SCREENS = ['optional', 'trade', 'multiQuote', 'customize']

/** Notices stand below the screens of quotes and trading. */
export function hasNotices({ name, path }: { name?: unknown; path: string }): boolean {
  return $env.isQuelvar || SCREENS.includes(String(name)) || path.startsWith('/quote/')
}

/** The broker's notices, read again with every screen. */
export function useNotices() {
  const route = useRoute()
  const noticeList = shallowRef<Notice[]>([])
  const { answer } = useAnswer(
    () => (!$env.isQuelvar && hasNotices(route) ? route.name : undefined),
    () => fetchNotices(),
    { staysUntilNext: true },
  )
  // An undefined answer is skipped, so the list on show stays until another arrives.
  watch(answer, (list) => list && (noticeList.value = list))

  function remove(notice: Notice) {
    noticeList.value = noticeList.value.filter((one) => one !== notice)
    rememberRemoved(notice)
  }

  return { noticeList, remove }
}
