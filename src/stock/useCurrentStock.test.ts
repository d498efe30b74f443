import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { createRouter, createWebHashHistory } from 'vue-router'
import { $bus } from '../core/session/bus'
import type { BusEvents } from '../core/session/busEvents'
import { useOptionalStore } from '../core/session/optional'
import { useSelfStockStore } from '../core/session/selfStock'
import { quoteApi } from '../net/calls/quoteApi'
import { useCurrentStock } from './useCurrentStock'

vi.mock('../selfstocks', () => ({ addRecentStocks: vi.fn(), getSelfStock: async () => {} }))

beforeEach(() => {
  setActivePinia(createPinia())
  history.replaceState(null, '') // a new window
})

async function openPage(path: string) {
  const routes = [
    { path: '/optional/:id?', name: 'optional', component: {} },
    { path: '/', component: {} },
  ]
  const router = createRouter({ history: createWebHashHistory(), routes })
  await router.push(path)
  let page!: ReturnType<typeof useCurrentStock>
  const setup = () => {
    page = useCurrentStock()
    return () => null
  }
  const wrapper = mount({ setup }, { global: { plugins: [router] } })
  await flushPromises()
  return { ...page, router, wrapper }
}

it('shows the stock that the route names, and keeps it while the route names none', async () => {
  const answers: Record<string, (reply: object) => void> = {}
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(
    ({ ids }) => new Promise((resolve) => (answers[ids[0]!.symbol] = resolve as never)),
  )
  const { currentStockId, stockDetail, router, wrapper } = await openPage('/optional/hk1')
  await router.push('/optional/hk2')
  expect(currentStockId.value).toBe('hk2')
  expect(useOptionalStore().stockId).toBe('hk2')

  answers['2']!({ list: [{ market: 'hk', symbol: '2' }] })
  answers['1']!({ list: [{ market: 'hk', symbol: '1' }] })
  await flushPromises()
  expect(stockDetail.value).toMatchObject({ symbol: '2' })

  await router.push('/optional')
  expect(currentStockId.value).toBe('hk2')
  for (const _time of ['first', 'same address again']) {
    $bus.$emit('update-optional-stockid', 'hk3')
    expect(currentStockId.value).toBe('hk3')
    await router.push('/optional/hk2')
    expect(currentStockId.value).toBe('hk2')
  }
  wrapper.unmount()
  $bus.$emit('update-optional-stockid', 'hk4')
  expect(currentStockId.value).toBe('hk2')
})

it('shows who goes back the stock that he had left, also one that no address names', async () => {
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({ list: [] })
  const { currentStockId, router, wrapper } = await openPage('/optional/hk1')
  $bus.$emit('update-optional-stockid', 'hk2')
  await router.push('/optional/hk3')
  expect(currentStockId.value).toBe('hk3')
  $bus.$emit('handler-stock', 'usoptionSPY1')
  router.back()
  await expect.poll(() => currentStockId.value).toBe('hk2')

  await router.push('/')
  $bus.$emit('handler-stock', 'usoptionSPY2')
  await router.push('/optional')
  expect(currentStockId.value).toBe('usoptionSPY2')
  wrapper.unmount()
})

it('turns an open ticket to the option of each address, which may tell the side, and to no other', async () => {
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({ list: [] })
  const heard: string[] = []
  const turn = (id: string) => heard.push(id)
  const open = ({ tradeSide, stockId }: BusEvents['option-trade']) => heard.push(`${tradeSide} ${stockId}`)
  $bus.$on('option-chosen', turn)
  $bus.$on('option-trade', open)
  const [one, two] = ['usoptionA1', 'usoptionA2']
  const { router, wrapper } = await openPage(`/optional/${one}?tradeSide=buy`)
  await router.push(`/optional/${two}`)
  $bus.$emit('update-optional-stockid', one)
  await router.push(`/optional/${two}`)
  await router.push(`/optional/${one}?tradeSide=sell`)
  expect(heard).toEqual([one, `buy ${one}`, two, two, one, `sell ${one}`])
  wrapper.unmount()
  $bus.$off('option-chosen', turn)
  $bus.$off('option-trade', open)
})

it('asks again for what it could not load while the connection was gone', async () => {
  const ask = vi.spyOn(quoteApi, 'quoteDetail').mockRejectedValueOnce(new Error())
  $bus.socketClosed = true
  const { stockDetail, wrapper } = await openPage('/optional/hk1')
  ask.mockResolvedValue({ list: [{ market: 'hk', symbol: '1' }] } as never)
  $bus.socketClosed = false
  await flushPromises()
  expect(stockDetail.value).toMatchObject({ symbol: '1' })
  wrapper.unmount()
})

it('comes back to an option when its quotes do, and keeps what it knows when an answer fails', async () => {
  const option = { market: 'usoption', symbol: 'SPY1' }
  const ask = vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({ list: [option] } as never)
  Object.assign($bus, { usoQuoteLevel: 1, usoQuoteLevelHighest: 1 })
  const { currentStockId, stockDetail, wrapper } = await openPage('/optional/usoptionSPY1')

  $bus.usoQuoteLevel = 0
  $bus.$emit('quote-kicked')
  expect([currentStockId.value, stockDetail.value]).toEqual(['', undefined])

  $bus.usoQuoteLevel = 1
  $bus.$emit('quote-level-to-real-time')
  await flushPromises()
  ask.mockRejectedValueOnce(new Error())
  $bus.$emit('quote-level-to-real-time')
  await flushPromises()
  expect(currentStockId.value).toBe('usoptionSPY1')
  expect(stockDetail.value).toEqual(option)
  wrapper.unmount()
})

it('starts with the first watched stock', async () => {
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({ list: [] })
  const store = useSelfStockStore()
  store.UPDATE_SELF_DATA({
    version: 1,
    group: [{ gid: 0, gname: '', list: [{ market: 'us', symbol: 'SPY' }] }],
  })
  const { currentStockId, wrapper } = await openPage('/optional')
  expect(currentStockId.value).toBe('usSPY')
  wrapper.unmount()
})
