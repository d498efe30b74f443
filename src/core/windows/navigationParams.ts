import {
  isNavigationFailure,
  NavigationFailureType,
  type RouteParamsRawGeneric,
  type Router,
} from 'vue-router'

let given: RouteParamsRawGeneric = {}
let latest: RouteParamsRawGeneric = {}

/**
 * The parameters that the latest navigation brought along, those included that its route does not declare:
 * a screen may hand the next one more than stands in the address.
 */
export const getNavigationParams = () => latest

export function keepNavigationParams(router: Router) {
  for (const method of ['push', 'replace'] as const) {
    const go = router[method]
    router[method] = (to) => {
      given = (typeof to === 'object' && 'params' in to && to.params) || {}
      return go(to)
    }
  }
  router.options.history.listen(() => (given = {}))
  router.afterEach((_to, _from, failure) => {
    // What is given belongs to the navigation that has taken its place.
    if (isNavigationFailure(failure, NavigationFailureType.cancelled)) return
    if (!failure) latest = given
    given = {}
  })
}
