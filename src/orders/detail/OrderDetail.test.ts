import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import type { OrderDetailRecord } from '../../net/trade/orderRecords'
import { tradeApi } from '../../net/trade/tradeApi'
import OrderDetail from './OrderDetail.vue'

it('shows what becomes of the order while it is open', async () => {
  const becomes = (statusName: string) =>
    vi
      .spyOn(tradeApi, 'queryOrderDetail')
      .mockResolvedValue({ market: 'HK', status: 1, statusName } as OrderDetailRecord)
  becomes('working')
  const page = mount(OrderDetail, { props: { orderId: '7' }, global: { plugins: [createPinia()] } })
  await flushPromises()
  expect(page.text()).toContain('working')
  becomes('filled')
  $bus.$emit('asset-change-push', { actionType: 'push' })
  await flushPromises()
  expect(page.text()).toContain('filled')
  page.unmount()
})
