import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import ScreenGuard from './ScreenGuard.vue'

it('says that a screen has failed, until the user goes to another', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  const routes = [
    {
      path: '/damaged',
      component: {
        setup() {
          throw new Error('damaged')
        },
      },
    },
    { path: '/whole', component: { render: () => h('button', { onClick: () => JSON.parse('{') }, 'whole') } },
  ]
  const router = createRouter({ history: createMemoryHistory(), routes })
  await router.push('/damaged')
  const errorHandler = vi.fn()
  const guard = mount(ScreenGuard, {
    slots: { default: () => h(RouterView) },
    global: { plugins: [router], config: { errorHandler } },
  })
  await flushPromises()
  expect(guard.text()).toContain('頁面加載失敗')
  expect(guard.find('button').text()).toBe('重新加載')

  await router.push('/whole')
  await flushPromises()
  await guard.get('button').trigger('click') // fails, but the screen stands
  expect(errorHandler).toHaveBeenCalledOnce()
  expect(guard.text()).toBe('whole')
})
