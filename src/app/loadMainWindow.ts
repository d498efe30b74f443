import { loadRouteLocation, type Router } from 'vue-router'

/** Nothing of it may hold up what the user types. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 50))

/** Loads, while the user still types, what the page of the web build shows after his login. */
export async function loadMainWindow(router: Router) {
  await router.isReady()
  const parts = [
    () => import('../net/user/userInfo'),
    () => import('./MainFrame.vue'),
    () => loadRouteLocation(router.resolve('/quote/optionalStock')),
  ]
  for (const load of parts) {
    await pause()
    await load()
  }
}
