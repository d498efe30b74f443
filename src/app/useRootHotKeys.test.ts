import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { $bus } from '../core/bus'
import { findAnswer } from '../core/hotKeys/answerHotKeys'
import { routes } from './routes'
import { useRootHotKeys } from './useRootHotKeys'

it.each([
  { screen: '/news', leads: true },
  { screen: '/news', isLogin: false, leads: false },
  { screen: '/news', hasStarted: false, leads: false },
  { screen: '/only-stock-list', leads: false },
  { screen: '/settings', leads: false },
])('F3 leads to the stock page from the main window only: %o', async (given) => {
  const { screen, isLogin = true, hasStarted = true, leads } = given
  setActivePinia(createPinia())
  $bus.token = isLogin ? 'valid' : ''
  const history = createMemoryHistory()
  history.replace(screen)
  const router = createRouter({ history, routes })
  const push = vi.spyOn(router, 'push').mockResolvedValue()
  const root = mount(
    { setup: useRootHotKeys, template: '<i />' },
    { global: { plugins: [router] }, attachTo: document.body },
  )
  if (hasStarted) await router.isReady()

  findAnswer('SHORTCUT_SELE_STOCK')!()
  expect(push.mock.calls).toEqual(leads ? [['/optional']] : [])
  root.unmount()
})
