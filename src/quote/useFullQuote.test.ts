import { mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { h, KeepAlive, nextTick, ref, shallowReactive } from 'vue'
import { scaled } from '../core/price'
import type { QuoteRow } from '../net/records/quoteRow'
import { useFullQuote } from './useFullQuote'

const quotes = shallowReactive(new Map<string, QuoteRow>())
vi.mock('../net/quotes/useQuotes', () => ({ useQuotes: () => ({ quotes, refresher: {} }) }))

it('shows the last quote to who comes back soon, and none of hours ago', async () => {
  vi.useFakeTimers()
  const name = { market: 'hk', symbol: '00700' } as QuoteRow
  const isShown = ref(true)
  const Panel = {
    setup() {
      const { quote } = useFullQuote(() => 'hk00700')
      return () => String(quote.value?.latestPrice)
    },
  }
  const page = mount(() => h(KeepAlive, () => (isShown.value ? h(Panel) : undefined)), {
    global: { plugins: [createPinia()] },
  })

  for (const [time, price] of [
    [10_000, '80950'],
    [3_600_000, 'undefined'],
  ] as const) {
    quotes.set('hk00700', { ...name, latestPrice: scaled(80950), _fetch_type: 'http' })
    await nextTick()
    expect(page.text()).toBe('80950')
    isShown.value = false
    await nextTick()
    quotes.set('hk00700', name) // nobody follows it
    vi.advanceTimersByTime(time)
    isShown.value = true
    await nextTick()
    expect(page.text()).toBe(price)
  }
  vi.useRealTimers()
})
