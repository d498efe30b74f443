/*
 * Tests that parameters follow the navigation that wins, using a real router with its history in
 * memory.
 */
import { expect, it } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { getNavigationParams, keepNavigationParams } from './navigationParams'

it('hands over what the latest navigation has brought, also when it took the place of another', async () => {
  const component = { template: '' }
  // The asynchronous components keep a navigation pending long enough for the next to cancel it.
  const router = createRouter({
    history: createMemoryHistory(),
    routes: ['/', '/list'].map((path) => ({ path, name: path, component: async () => component })),
  })
  keepNavigationParams(router)
  await router.push('/')
  // Ends as cancelled, and must not clear what the second push has given.
  const first = router.push({ name: '/list', params: { stock: 'A' } })
  const second = router.push({ name: '/list', params: { stock: 'B' } })
  await Promise.all([first, second])
  expect(getNavigationParams()).toEqual({ stock: 'B' })

  // The way back has brought nothing, though it cancelled one that did.
  void router.push({ name: '/list', query: { again: 1 }, params: { stock: 'C' } })
  // The history listener empties `given` before this navigation ends, so C is not taken for its
  // own.
  router.back()
  await expect.poll(() => router.currentRoute.value.path).toBe('/')
  expect(getNavigationParams()).toEqual({})
})
