import type { HistoryState, RouteLocationNormalized } from 'vue-router'
import { leftState } from '../../core/windows/leftState'

type Page = Pick<RouteLocationNormalized, 'name' | 'params'> & { state?: HistoryState }

/** The market page that the user had open last in this window. */
let lastPage: Page | undefined

export function rememberPage({ name, params, matched }: RouteLocationNormalized) {
  if (matched[0]?.name === 'quote') lastPage = { name, params }
}

/** The user goes from the markets to another part of the client. */
export function leaveLastPage() {
  if (lastPage) lastPage = { ...lastPage, state: { left: leftState() as HistoryState } }
}

/** In place of the page with which the markets begin: the one that the user has left there, as he left it. */
export function reopenLastPage(to: RouteLocationNormalized) {
  if (to.name === 'optionalStock' && lastPage && lastPage.name !== to.name) return lastPage
}
