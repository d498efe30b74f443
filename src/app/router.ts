import { createRouter, createWebHashHistory } from 'vue-router'
import { keepNavigationParams } from '../core/windows/navigationParams'
import { guard } from './guard'
import { routes } from './routes'

/** The screens wait for the session: the guard and they go by what the servers say of the user and his broker. */
export function createAppRouter(session: () => Promise<unknown>) {
  const router = createRouter({ history: createWebHashHistory(), routes })
  router.beforeEach(async () => void (await session()))
  router.beforeEach(guard)
  keepNavigationParams(router)
  return router
}
