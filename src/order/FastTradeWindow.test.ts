import { flushPromises, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { scaled } from '../core/price'
import { $settingsStore } from '../core/settings/settings'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { markTrade } from '../net/http/tradesUnderWay'
import { tradeApi } from '../net/trade/tradeApi'
import { newChoice, StockSearch } from '../quote'
import { $confirm } from '../ui/dialogs/messageBox'
import WindowButtons from '../ui/window/WindowButtons.vue'
import FastTradeWindow from './FastTradeWindow.vue'
import StockTrade from './StockTrade.vue'

vi.mock(import('../core/environment/env'), async (load) => {
  const real = await load()
  return { ...real, $env: { ...real.$env, isWeb: false } }
})
vi.mock('../net/push/windowPush', async () => ({
  windowPush: (await import('../net/push/fakePush')).fakePush,
}))
vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))
vi.mock('../auth', () => ({ $tradePassword: async () => {} }))
vi.mock('../ui/dialogs/messageBox', () => ({ $confirm: vi.fn() }))

it('begins a new order with each hand-over, also of the same stock or of none, and a later one at the price of then', async () => {
  Object.assign($bus, { token: 'token', hkQuoteLevel: 3 })
  const row = { market: 'hk', symbol: '00001', trdUnit: 100, priceBase: 3, latestPrice: scaled(9000) }
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(async ({ ids }) => ({
    list: [{ ...row, symbol: ids[0]!.symbol } as QuoteRow],
  }))
  vi.spyOn(quoteApi, 'spreadTable').mockResolvedValue({ priceBase: 3, spreadTabe: [] })
  vi.spyOn(tradeApi, 'getTradeStatus').mockResolvedValue({ status: 1 })
  vi.spyOn(tradeApi, 'stockOrderMaxQty').mockResolvedValue({} as never)
  let hear = () => {}
  vi.stubGlobal('shellHost', {
    onMessage(_: string, handler: () => void) {
      hear = handler
      return () => {}
    },
  })
  const handOver = async (price?: string) => {
    if (price) {
      $settingsStore.put('fastTradeStock', row as QuoteRow)
      $settingsStore.put('fastTradePrice', price)
    } else $settingsStore.remove('fastTradeStock')
    hear()
    await flushPromises()
    return priceOnScreen()
  }
  const priceOnScreen = () => page.find<HTMLInputElement>('.mq-price input').element.value

  const openWindow = () => mount(FastTradeWindow, { global: { plugins: [createPinia()] } })
  let page = openWindow()
  expect([await handOver('9.000'), await handOver('9.500'), await handOver()]).toEqual(['9.000', '9.500', ''])

  expect(await handOver('9.500')).toBe('9.500')
  page.findComponent(StockSearch).vm.$emit('update:choice', newChoice({ text: '1', stock: row }))
  await flushPromises()
  expect(priceOnScreen()).toBe('9.000')
  page.unmount()

  // In a browser another window may have been opened since.
  history.replaceState(null, '', '?stock=hk00002')
  await handOver('9.500')
  page = openWindow()
  await flushPromises()
  expect(page.findComponent(StockTrade).props('choice')?.stock).toMatchObject({ symbol: '00002' })
  expect(priceOnScreen()).toBe('9.000')
  page.unmount()
})

it('stays open for who wants to hear what becomes of its order, and asks nobody else', async () => {
  const windowClose = vi.fn()
  vi.stubGlobal('callShellBridge', { windowClose, getWindowMaximized: async () => false })
  const page = mount(FastTradeWindow, { global: { plugins: [createPinia()], stubs: { StockTrade: true } } })
  const close = async () => {
    page.getComponent(WindowButtons).vm.$emit('close')
    await flushPromises()
  }
  let answer = () => {}
  markTrade(new Promise<void>((resolve) => (answer = resolve)))
  vi.mocked($confirm).mockRejectedValue('cancel')
  await close()
  expect(windowClose).not.toHaveBeenCalled()

  answer()
  await flushPromises()
  await close()
  expect($confirm).toHaveBeenCalledOnce()
  expect(windowClose).toHaveBeenCalledOnce()
  page.unmount()
})
