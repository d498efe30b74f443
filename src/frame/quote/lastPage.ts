import type { RouteLocationNormalized } from 'vue-router'

type Page = Pick<RouteLocationNormalized, 'name' | 'params'>

/** The market page that the user had open last in this window. */
let lastPage: Page | undefined

export function rememberPage({ name, params, matched }: RouteLocationNormalized) {
  if (matched[0]?.name === 'quote') lastPage = { name, params }
}

/** Who comes back to the markets by their front door finds the page that he left. */
export function reopenLastPage(to: RouteLocationNormalized) {
  if (to.name === 'optionalStock' && lastPage && lastPage.name !== to.name) return lastPage
}
