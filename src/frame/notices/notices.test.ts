import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { $bus } from '../../core/session/bus'
import { $settingsStore } from '../../core/settings/settings'
import { useNoticeStore } from '../../core/session/notice'
import { tradeApi } from '../../net/trade/tradeApi'
import NoticeBar from './NoticeBar.vue'
import { fetchNotices, readAddress, rememberRemoved } from './notices'

const ask = vi.spyOn(tradeApi, 'getNoteMsg')
const aNotice = (msgId: number, pushPloy?: string) => ({ msgId, content: `notice ${msgId}`, pushPloy })

it('leaves out what the user has closed, and no other for an unreadable one', async () => {
  ask.mockResolvedValue({ list: [aNotice(1), aNotice(2, 'oops'), aNotice(3, '{"clickResult":2}')] })
  rememberRemoved({ ...aNotice(1), pushPloy: {} })
  expect(await fetchNotices()).toEqual([
    { ...aNotice(2), pushPloy: {} },
    { ...aNotice(3), pushPloy: { clickResult: 2 } },
  ])
})

it('remembers the last 100 closed notices', () => {
  for (let msgId = 1; msgId <= 101; msgId++) rememberRemoved({ ...aNotice(msgId), pushPloy: {} })
  const removed = $settingsStore.get('removeNoticeList')!
  expect([removed.length, removed[0], removed.at(-1)]).toEqual([100, 2, 101])
})

it.each([
  ['LUMODESK-GOTO://webview?url=https%3A%2F%2Fa.b%2F%3Fc%3D1', 'https://a.b/?c=1'],
  ['https://a.b/c', 'https://a.b/c'],
  ['https://a.b/100%', 'https://a.b/100%'],
])('reads %s as %s', (jumpPageUrl, address) => {
  expect(readAddress(jumpPageUrl)).toBe(address)
})

it('says so when basic quotes could not be refreshed', async () => {
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
  ask.mockResolvedValue({ list: [] })
  const bar = mount(NoticeBar, { global: { plugins: [router, createPinia()] } })
  $bus.hkQuoteLevel = 1
  useNoticeStore().SET_BMP_SHOW({ list: async () => Promise.reject({ msg: 'no answer' }), chart: () => {} })
  await flushPromises()
  await bar.get('button').trigger('click')
  await flushPromises()
  expect(document.body.textContent).toContain('no answer')
  bar.unmount()
})

it('shows each notice in its turn, but for one that the user points at, and goes on after that was closed', async () => {
  vi.useFakeTimers()
  const router = createRouter({
    history: createMemoryHistory(),
    routes: ['optional', 'trade'].map((name) => ({ path: `/${name}`, name, component: {} })),
  })
  ask.mockResolvedValue({ list: [aNotice(201, '{"clickClose":true}')] })
  await router.push('/optional')
  const bar = mount(NoticeBar, { global: { plugins: [router, createPinia()] } })
  await flushPromises()
  await bar.get('.turns').trigger('pointerenter')
  await bar.get('button').trigger('click')
  expect(bar.find('.turns').exists()).toBe(false)

  ask.mockResolvedValue({ list: [aNotice(202), aNotice(203)] })
  await router.push('/trade')
  await flushPromises()
  const shown = () => bar.get('.turns .notice:not(.turn-leave-active)').text()
  const isPointedAt = vi.spyOn(bar.get('.turns').element, 'matches').mockReturnValue(false)
  const seen = [shown()]
  for (const isHeld of [false, true, false]) {
    isPointedAt.mockReturnValue(isHeld)
    await vi.advanceTimersByTimeAsync(5000)
    seen.push(shown())
  }
  expect(seen).toEqual(['notice 202', 'notice 203', 'notice 203', 'notice 202'])
  bar.unmount()
  vi.useRealTimers()
})
