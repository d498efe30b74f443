import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { tradeApi } from '../net/tradeApi'
import OrderSearch from './lists/OrderSearch.vue'
import OrdersHead from './OrdersHead.vue'
import OrdersPanel from './OrdersPanel.vue'

vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))

it('asks for past orders as the user searches, and for each list with its own states', async () => {
  const history = vi.spyOn(tradeApi, 'queryHisOrder').mockResolvedValue({ list: [], total: 0 } as never)
  const conditions = vi.spyOn(tradeApi, 'smartOrderList').mockResolvedValue({ list: [], total: 0 } as never)
  const page = mount(OrdersPanel, { props: { kind: 'all' }, global: { plugins: [createPinia()] } })
  const head = page.findComponent(OrdersHead)
  const search = page.findComponent(OrderSearch)
  const anyDay = { dateFlag: 4, entrustBeginDate: '', entrustEndDate: '' }
  const someDays = { dateFlag: 6, entrustBeginDate: '20260701', entrustEndDate: '20260708' }
  const choose = (part: object) => {
    for (const [name, value] of Object.entries(part))
      search.vm.$emit(`update:${name}` as never, value as never)
    search.vm.$emit('search')
    return flushPromises()
  }

  await choose({ begin: '20260701' })
  expect(history.mock.lastCall![0].query).toEqual(anyDay)
  await choose({ end: '20260708', status: '0' })
  expect(history.mock.lastCall![0].query).toEqual({ ...someDays, status: '0' })

  const asked = history.mock.calls.length
  head.vm.$emit('update:tab', 'condition')
  await flushPromises()
  expect(conditions.mock.calls.map(([{ query }]) => query)).toEqual([someDays])
  head.vm.$emit('update:tab', 'all')
  head.vm.$emit('update:exchangeType', 0)
  await flushPromises()
  expect(history.mock.calls.slice(asked).map(([{ query }]) => query)).toEqual([{ ...anyDay, market: 'HK' }])
})
