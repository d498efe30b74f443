import { onBeforeRouteLeave, useRoute } from 'vue-router'
import { keepLeft, takeLeft } from '../core/windows/leftState'

/**
 * Who leaves a page for another part of the client finds it as it was when he comes back: `read` tells how. On any other
 * way the page begins anew.
 */
export function useWayBack<State>(read: () => State): State | undefined {
  const left = takeLeft<{ page: unknown; state: State }>('page')
  onBeforeRouteLeave((to, from) => {
    if (to.matched[0] !== from.matched[0]) keepLeft('page', { page: from.name, state: read() })
  })
  return left?.page === useRoute().name ? left?.state : undefined
}
