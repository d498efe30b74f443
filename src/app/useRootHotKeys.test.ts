import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { $bus } from '../core/session/bus'
import { findAnswer } from '../core/input/answerHotKeys'
import { routes } from './routes'
import { useRootHotKeys } from './useRootHotKeys'

async function openWindow(screen: string, { isLogin = true, hasStarted = true } = {}) {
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
  return { push, close: () => root.unmount() }
}

it.each([
  { screen: '/news', leads: true },
  { screen: '/news', isLogin: false, leads: false },
  { screen: '/news', hasStarted: false, leads: false },
  { screen: '/only-stock-list', leads: false },
  { screen: '/settings', leads: false },
])('F3 leads to the stock page from the main window only: %o', async ({ screen, leads, ...given }) => {
  const { push, close } = await openWindow(screen, given)
  findAnswer('SHORTCUT_SELE_STOCK')!()
  expect(push.mock.calls).toEqual(leads ? [['/optional']] : [])
  close()
})

it('F8 goes on from the screen that it has led to, also while that loads', async () => {
  const { push, close } = await openWindow('/news')
  push.mockReturnValue(new Promise(() => {}))
  for (const _press of [1, 2, 3]) findAnswer('SHORTCUT_TOGGLE_TAB_PAGE')!()
  expect(push.mock.calls).toEqual([['/personal'], ['/quote'], ['/optional']])
  close()
})
