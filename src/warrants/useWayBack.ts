import { onBeforeRouteLeave, useRoute } from 'vue-router'
import { keepLeft, takeLeft } from '../core/windows/leftState'

/**
 * Back from another part of the client, the user finds a page as he left it: `read` tells how that was. On any other
 * way it begins anew.
 */
export function useWayBack<State>(read: () => State): State | undefined {
  const left = takeLeft<{ page: unknown; state: State }>('page')
  onBeforeRouteLeave((to, from) => {
    if (to.matched[0] !== from.matched[0]) keepLeft('page', { page: from.name, state: read() })
  })
  return left?.page === useRoute().name ? left?.state : undefined
}
