import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { defineComponent, h, KeepAlive, nextTick, ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { useNoticeStore } from '../../core/session/notice'
import { useNoticeState } from './useNoticeState'

const aScreen = (id: string) =>
  defineComponent(() => {
    useNoticeState(
      () => [id],
      async () => {},
    )
    return () => h('div')
  })

it('tells the stocks of the screen that shows, also when others are kept alive', async () => {
  setActivePinia(createPinia())
  $bus.hkQuoteLevel = 1
  const notice = useNoticeStore()
  const told = () => [notice.hasHkStock, notice.hasUsStock, Object.keys(notice.bmpShowMaps).length]

  const screens = { hk: aScreen('hk1'), us: aScreen('us1') }
  const name = ref<keyof typeof screens>('hk')
  const page = mount(() => h(KeepAlive, () => h(screens[name.value])))
  expect(told()).toEqual([true, false, 1])
  for (const [next, expected] of [
    ['us', [false, true, 0]],
    ['hk', [true, false, 1]],
  ] as const) {
    name.value = next
    await nextTick()
    expect(told()).toEqual(expected)
  }
  page.unmount()
  expect(told()).toEqual([false, false, 0])
})
