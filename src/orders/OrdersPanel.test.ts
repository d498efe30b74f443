import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { quoteApi } from '../net/calls/quoteApi'
import type { OrderRecord } from '../net/trade/orderRecords'
import { tradeApi } from '../net/trade/tradeApi'
import { confirmStep } from '../order'
import ChoiceMenu from '../ui/menus/ChoiceMenu.vue'
import AmendDialog from './actions/AmendDialog.vue'
import OrderSearch from './lists/OrderSearch.vue'
import OrdersPanel from './OrdersPanel.vue'

vi.mock('../net/push/windowPush', async () => ({
  windowPush: (await import('../net/push/fakePush')).fakePush,
}))
vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))
vi.mock('../auth', () => ({ $tradePassword: async () => {} }))
enableAutoUnmount(afterEach)

it('asks for past orders as the user searches, and for each list with its own states', async () => {
  const history = vi.spyOn(tradeApi, 'queryHisOrder').mockResolvedValue({ list: [], total: 0 } as never)
  const conditions = vi.spyOn(tradeApi, 'smartOrderList').mockResolvedValue({ list: [], total: 0 } as never)
  const page = mount(OrdersPanel, { props: { kind: 'all' }, global: { plugins: [createPinia()] } })
  const open = (list: string) =>
    page
      .findAll('button')
      .find((one) => one.text() === list)!
      .trigger('click')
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

  await open('全部條件單')
  await flushPromises()
  expect(conditions.mock.calls.map(([{ query }]) => query)).toEqual([someDays])
  await open('7日歷史訂單')
  page.findComponent(ChoiceMenu).vm.$emit('update:modelValue', 0)
  await flushPromises()
  expect(history.mock.lastCall![0].query).toEqual({ ...anyDay, market: 'HK' })
})

it('acts on each order by its own id, and closes the ticket of none but the one that was amended', async () => {
  const order = (orderId: string, part = {}) =>
    ({
      orderId,
      market: 'HK',
      symbol: '00001',
      entrustSide: 'B',
      modifyFlag: 1,
      cancelFlag: 1,
      ...part,
    }) as OrderRecord
  const additionalTodayEntrustList = [
    { ...order('attached'), additionalOrderId: '', additionalFlag: 1 as const },
    { ...order(''), additionalOrderId: 'late', additionalFlag: 1 as const },
  ]
  vi.spyOn(tradeApi, 'stockOrderTodayList').mockResolvedValue([
    order('main', { additionalFlag: 1, additionalTodayEntrustList }),
  ])
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  vi.spyOn(tradeApi, 'stockOrderReplaceMax').mockResolvedValue({} as never)
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({ list: [] })
  vi.spyOn(quoteApi, 'spreadTable').mockResolvedValue({ priceBase: 3, spreadTabe: [] })
  const cancel = vi.spyOn(tradeApi, 'stockOrderCancel').mockResolvedValue(undefined as never)
  confirmStep('cancelOrderConfirm', false)
  const page = mount(OrdersPanel, { global: { plugins: [createPinia()] } })
  await flushPromises()
  expect(page.text().match(/└/g)).toHaveLength(2)
  const press = async (name: string) => {
    for (const button of page.findAll('button')) if (button.text() === name) await button.trigger('click')
    await flushPromises()
  }
  await press('改單')
  const isOpenAfter = async (amended: string) => {
    $bus.$emit('changeTradeSuccess', amended)
    await flushPromises()
    return page.findComponent(AmendDialog).props('modelValue')
  }
  expect([await isOpenAfter('main'), await isOpenAfter('late')]).toEqual([true, false])

  for (let i = 0; i < 2; i++) await press('撤單')
  expect(cancel.mock.calls.map(([{ orderId }]) => orderId)).toEqual(['main', 'attached', 'late'])
})

it('steps on from what an order has become, though no list has told it yet', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const order = { orderId: '7', market: 'HK', symbol: '00001', entrustQty: 300, modifyFlag: 1 }
  const today = vi.spyOn(tradeApi, 'stockOrderTodayList')
  const becomes = (entrustPrice: number) =>
    today.mockResolvedValue([{ ...order, entrustPrice } as OrderRecord])
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({
    list: [{ market: 'hk', symbol: '00001', qtyUnit: 1000, trdUnit: 100 }],
  })
  const replace = vi.spyOn(tradeApi, 'stockOrderReplace').mockResolvedValue(undefined as never)
  becomes(10)
  const page = mount(OrdersPanel, { global: { plugins: [createPinia()] } })
  await vi.advanceTimersByTimeAsync(100)
  becomes(10.1)
  for (let press = 0; press < 2; press++) {
    await page.findAll('.stepper button').at(-1)!.trigger('click')
    await vi.advanceTimersByTimeAsync(2000)
  }
  expect(replace.mock.calls).toEqual([[{ orderId: '7', entrustPrice: 10.1, entrustQty: 400 }]])
})
