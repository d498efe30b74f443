import { shallowMount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { useSelfStockStore } from '../core/session/selfStock'
import KqNoData from '../ui/sections/KqNoData.vue'
import BottomArea from './BottomArea.vue'

it('says that there is nothing to read once the watch list has come without a stock', async () => {
  setActivePinia(createPinia())
  const area = shallowMount(BottomArea, { props: { stockId: '', open: true } })
  expect(area.findComponent(KqNoData).exists()).toBe(false)
  useSelfStockStore().selfData = { version: 1, sortflag: 0, group: [] }
  await nextTick()
  expect(area.findComponent(KqNoData).exists()).toBe(true)
})
