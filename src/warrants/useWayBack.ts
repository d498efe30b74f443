import { onBeforeRouteLeave, useRoute } from 'vue-router'

const keep = (left?: object) => history.replaceState({ ...history.state, left }, '')

/**
 * Who leaves a page for one of its stocks finds it as it was when he comes back. What `read` tells then stands in his
 * history, so that on any other way the page begins anew.
 */
export function useWayBack<State>(read: () => State): State | undefined {
  const { page, state } = history.state?.left ?? {}
  if (page) keep()
  onBeforeRouteLeave((to, from) => {
    if (to.name === 'optional') keep({ page: from.name, state: read() })
  })
  return page === useRoute().name ? state : undefined
}
