import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { tradeApi } from '../../net/trade/tradeApi'
import type { AssetDetailRecord } from '../../net/trade/assetRecords'
import ChoiceMenu from '../../ui/menus/ChoiceMenu.vue'
import Assets from './Assets.vue'

vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))
afterEach(() => void vi.restoreAllMocks())

/** The assets on screen, and the requests for them, which the test answers. */
function open() {
  const requests: { currency: string; answer(cashBalance: string): void; fail(): void }[] = []
  vi.spyOn(tradeApi, 'queryAssetDetail').mockImplementation(
    ({ currency }) =>
      new Promise((resolve, reject) =>
        requests.push({
          currency,
          answer: (cashBalance) => resolve({ cashBalance, exchangeRateMap: {} } as AssetDetailRecord),
          fail: () => reject({ msg: 'out of order' }),
        }),
      ),
  )
  const page = mount(Assets)
  return {
    requests,
    choose: (currency: string) => page.getComponent(ChoiceMenu).vm.$emit('update:modelValue', currency),
    total: () => page.find('dd').text(),
    page,
  }
}

it('never shows the amounts of one currency under the name of another', async () => {
  const { requests, choose, total, page } = open()
  expect(total()).toBe('--')
  requests[0]!.answer('7800')
  await flushPromises()
  expect(total()).toBe('7,800.00')

  choose('USD')
  await flushPromises()
  choose('CNY')
  await flushPromises()
  expect([total(), requests.map(({ currency }) => currency)]).toEqual(['--', ['HKD', 'USD', 'CNY']])
  requests[2]!.answer('7100')
  requests[1]!.answer('1000')
  await flushPromises()
  expect(total()).toBe('7,100.00')
  page.unmount()
})

it('says why there is nothing, and asks again', async () => {
  const { requests, total, page } = open()
  requests[0]!.fail()
  await flushPromises()
  const failure = page.get('[role=alert]')
  expect(failure.text()).toContain('out of order')
  await failure.get('button').trigger('click')
  requests[1]!.answer('1')
  await flushPromises()
  expect(total()).toBe('1.00')
  page.unmount()
})
