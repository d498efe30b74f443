import { shallowMount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { onKeys } from '../core/input/keys'
import { useOptionalStore } from '../core/session/optional'
import { quoteApi } from '../net/calls/quoteApi'
import { StockTrade } from '../order'
import { openOptionTrade, turnToOption } from '../trade'
import OptionTradePanel from './OptionTradePanel.vue'

vi.mock('vue-router', async (original) => ({
  ...(await original<typeof import('vue-router')>()),
  useRoute: () => ({}),
}))

vi.spyOn(quoteApi, 'quoteDetail').mockReturnValue(new Promise(() => {}))
const ticketStub = { props: ['choice'], methods: { focusPrice() {} }, template: '<form />' }
const mount = () =>
  shallowMount(OptionTradePanel, { attachTo: document.body, global: { stubs: { StockTrade: ticketStub } } })

it('has the option that the user has named last, and never a stock', async () => {
  setActivePinia(createPinia())
  const panel = mount()
  const ticket = () => panel.findComponent(StockTrade)
  const [call, put, other] = ['A270101C1000', 'A270101P1000', 'B270101C1000']
  const acts: [act: () => void, symbol?: string, side?: string][] = [
    [() => turnToOption(`usoption${call}`)],
    [() => openOptionTrade({ tradeSide: 'buy', stockId: 'usA' })],
    [() => openOptionTrade({ tradeSide: 'sell', stockId: `usoption${call}` }), call, 'sell'],
    [() => ticket().vm.$emit('changeOptionFlag'), put],
    [() => turnToOption(`usoption${call}`), call],
    [() => useOptionalStore().UPDATE_OPTIONAL_STOCKID(`usoption${other}`), call],
    [() => turnToOption(`usoption${other}`), other],
    [() => turnToOption('usB'), other],
  ]
  for (const [act, symbol, side] of acts) {
    act()
    await nextTick()
    const { stock, trade } = (ticket().exists() && ticket().props('choice')) || {}
    expect([stock?.symbol, trade?.side]).toEqual([symbol, side])
  }
  panel.unmount()
})

it('has the price of now when its option is named once more, or the one that the user has taken', async () => {
  setActivePinia(createPinia())
  const panel = mount()
  const choice = () => panel.findComponent(StockTrade).props('choice')
  const stockId = 'usoptionA270101C1000'
  for (const price of [undefined, '1.5']) {
    openOptionTrade({ tradeSide: 'buy', stockId, price })
    await nextTick()
    const { id } = choice()!
    turnToOption(stockId)
    await nextTick()
    expect([choice()!.id === id, choice()!.trade?.price]).toEqual([!!price, price])
  }
  panel.unmount()
})

it('leaves the lists beside the ticket alone when a key is pressed in it', async () => {
  setActivePinia(createPinia())
  const panel = mount()
  openOptionTrade({ tradeSide: 'buy', stockId: 'usoptionA270101C1000' })
  await nextTick()
  const heard: string[] = []
  const stop = onKeys(({ key }) => heard.push(key))
  await panel.findComponent(StockTrade).trigger('keydown', { key: 'ArrowDown' })
  await panel.trigger('keydown', { key: 'ArrowUp' })
  expect(heard).toEqual(['ArrowUp'])
  stop()
  panel.unmount()
})
