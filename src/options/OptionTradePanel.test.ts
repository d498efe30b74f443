import { shallowMount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { $bus } from '../core/bus'
import { useOptionalStore } from '../core/store/optional'
import { quoteApi } from '../net/quoteApi'
import { tradeApi } from '../net/tradeApi'
import { StockTrade } from '../order'
import { openOptionTrade } from '../trade'
import OptionTradePanel from './OptionTradePanel.vue'

vi.mock('vue-router', async (original) => ({
  ...(await original<typeof import('vue-router')>()),
  useRoute: () => ({}),
}))
beforeEach(() => setActivePinia(createPinia()))

it('trades the contract that was named last and no stock, whatever becomes of quotes', async () => {
  vi.spyOn(quoteApi, 'quoteDetail').mockReturnValue(new Promise(() => {}))
  const panel = shallowMount(OptionTradePanel)
  const ticket = async () => {
    await nextTick()
    const { stock, initTradeSide } = panel.getComponent(StockTrade).props()
    return [stock?.symbol, initTradeSide]
  }
  $bus.$emit('option-trade', { tradeSide: 'buy', stockId: 'usA' })
  await nextTick()
  expect(panel.findComponent(StockTrade).exists()).toBe(false)
  $bus.$emit('option-trade', { tradeSide: 'buy', stockId: 'usoptionA270101C1000' })
  expect(await ticket()).toEqual(['A270101C1000', 'buy'])
  $bus.$emit('option-trade', { tradeSide: 'sell', stockId: 'usoptionA270101C2000' })
  expect(await ticket()).toEqual(['A270101C2000', 'sell'])

  panel.getComponent(StockTrade).vm.$emit('changeOptionFlag')
  expect(await ticket()).toEqual(['A270101P2000', 'sell'])
  for (const id of ['usoptionB270101C1000', 'usB']) {
    useOptionalStore().UPDATE_OPTIONAL_STOCKID(id)
    expect(await ticket()).toEqual(['B270101C1000', 'sell'])
  }
  panel.getComponent(StockTrade).vm.$emit('changeOptionFlag')
  expect(await ticket()).toEqual(['B270101P1000', 'sell'])
  useOptionalStore().UPDATE_OPTIONAL_STOCKID('usoptionB270101C1000')
  expect(await ticket(), 'as the page shows it').toEqual(['B270101C1000', 'sell'])

  vi.spyOn(tradeApi, 'zvNeedTradePwd').mockReturnValue(new Promise(() => {}))
  void openOptionTrade({ tradeSide: 'buy', stockId: 'usoptionC270101C1000' })
  await ticket()
  panel.getComponent(StockTrade).vm.$emit('changeOptionFlag')
  expect(await ticket(), 'until its side is there').toEqual(['C270101C1000', 'sell'])

  useOptionalStore().UPDATE_OPTIONAL_STOCKID('usoptionD270101C1000')
  await ticket()
  panel.getComponent(StockTrade).vm.$emit('changeOptionFlag')
  expect(await ticket()).toEqual(['D270101P1000', 'sell'])
  void openOptionTrade({ tradeSide: 'buy', stockId: 'usoptionD270101C1000' })
  await nextTick()
  expect(panel.getComponent(StockTrade).props('choice')).toBe('searched')
})
