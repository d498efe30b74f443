import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick, shallowReactive } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { $bus } from '../../core/session/bus'
import { scaled } from '../../core/price'
import { $settingsStore } from '../../core/settings/settings'
import type { QuoteRow } from '../../net/records/quoteRow'
import { tradeApi } from '../../net/trade/tradeApi'
import AppFooter from './AppFooter.vue'

const quotes = shallowReactive(new Map<string, QuoteRow>())
vi.mock('../../net/quotes/useQuotes', () => ({ useQuotes: () => ({ quotes }) }))

const anIndex = (part: Partial<QuoteRow> = {}): QuoteRow => ({
  market: 'hk',
  symbol: 'HSI',
  name: 'HSI',
  priceBase: 3,
  latestPrice: scaled(24_000_000),
  pctchng: 100,
  netchng: scaled(240_000),
  amount: scaled(5e14),
  ...part,
})

let footer: ReturnType<typeof mount>
const NOON = Date.parse('2026-06-03T04:00:00Z')

beforeEach(async () => {
  vi.useFakeTimers({ now: NOON })
  setActivePinia(createPinia())
  $bus.fucCfgData.function = { market_hk_index: true }
  vi.spyOn(tradeApi, 'getSystemServerTime').mockResolvedValue(String(NOON + 60_000))
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
  footer = mount(AppFooter, { global: { plugins: [router] } })
  await flushPromises()
})
afterEach(() => {
  footer.unmount()
  vi.useRealTimers()
})

it('keeps the exchange’s time when the machine’s clock is set', async () => {
  vi.mocked(tradeApi.getSystemServerTime).mockRejectedValue({ msg: '' })
  vi.setSystemTime(NOON + 7_200_000)
  await vi.advanceTimersByTimeAsync(1000)
  expect(footer.text()).toContain('CN 12:01:01')
})

it('changes nothing but the figures of the index whose price has moved', async () => {
  quotes.set('hkHSI', anIndex())
  quotes.set('hkHSCEI', anIndex())
  await nextTick()
  const changed: string[] = []
  const observer = new MutationObserver((records) =>
    changed.push(...records.map(({ target }) => target.textContent ?? '')),
  )
  observer.observe(footer.element, {
    subtree: true,
    childList: true,
    characterData: true,
    attributes: true,
  })
  quotes.set('hkHSCEI', anIndex({ latestPrice: scaled(24_001_000) }))
  await flushPromises()
  observer.disconnect()
  expect(new Set(changed)).toEqual(new Set(['24001.000']))
})

it('shows the server’s time in China, and what the market does, as the settings have it', async () => {
  quotes.set('hkHSI', anIndex({ msInfo: { status: 3, desc: 'Trading' } }))
  await nextTick()
  expect(footer.text()).toContain('CN 12:01:00')
  quotes.set('hkHSI', anIndex({ msInfo: { status: 3 } }))
  await nextTick()
  expect(footer.text()).toContain('Trading')

  vi.mocked(tradeApi.getSystemServerTime).mockRejectedValue({ msg: '' })
  await vi.advanceTimersByTimeAsync(601_000)
  expect(footer.text()).toContain('CN 12:11:01')

  $settingsStore.put('settingsStatus', { serverTimeShow: false, marketStatus: false })
  await vi.advanceTimersByTimeAsync(500)
  expect(footer.text()).not.toMatch(/CN|Trading/)
})
