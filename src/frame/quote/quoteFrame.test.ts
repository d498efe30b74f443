/*
 * Mounts the market frame in a small router with memory history and follows a user through it. The
 * tests cover three things: how the tabs move through the history, which page the markets open
 * with after a visit elsewhere, and when the stock panel stands beside a page. The remembered page
 * is module state that outlives a test, while the stores and switches are set anew before each
 * one.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { createMemoryHistory, createRouter, RouterView, type RouteRecordRaw } from 'vue-router'
import { $bus } from '../../core/session/bus'
import { keepLeft } from '../../core/windows/leftState'
import { useOptionalStore } from '../../core/session/optional'
import { useRootStore } from '../../core/session/root'
import QuoteFrame from './QuoteFrame.vue'

// A bare aside stands in for the stock panel, so its presence alone tells whether the frame shows
// it.
vi.mock('../../stockdetail', () => ({ StockDetail: () => h('aside') }))
/** A page that wants the whole width for itself. */
const wide = { setup: () => useRootStore().HIDE_QUOTE_EXPAND(), render: () => h('p') }

const page = { render: () => h('p') }
const children: RouteRecordRaw[] = [
  ...['optionalStock', 'hkStock', 'usOption'].map((name) => ({ path: name, name, component: page })),
  { path: 'usOption/:stockId', name: 'usOptionId', component: page },
  { path: 'round/hot', name: 'hot', component: wide },
]

async function openClient() {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/quote', component: QuoteFrame, name: 'quote', children },
      { path: '/trade', component: page },
    ],
  })
  const path = () => router.currentRoute.value.path
  const go = async (to: string) => {
    await router.push(to)
    return path()
  }
  // This first visit may be led on to the remembered page, so the address is not checked here.
  await go('/quote/optionalStock')
  const client = mount(RouterView, { global: { plugins: [router] } })
  await go('/quote/optionalStock') // whatever an earlier test has left open
  return { client, router, go, path }
}

beforeEach(() => {
  setActivePinia(createPinia())
  // With this switch the US options tab joins the five of `marketTabs`, which makes six.
  $bus.fucCfgData = { function: { option_stock_op: true }, extendData: {} }
})

it('leads to the markets without filling the history', async () => {
  const { client, router, go, path } = await openClient()
  const tabs = () => client.findAll('[role=tab]')
  expect(tabs()).toHaveLength(6)

  await go('/trade')
  await go('/quote/optionalStock')
  await tabs()[1]!.trigger('click')
  await expect.poll(path).toBe('/quote/hkStock')
  // Back skips the watch list and lands on the trade page, because the click on the tab replaced
  // its history entry.
  router.back()
  await expect.poll(path).toBe('/trade')

  await go('/quote/round/hot')
  expect(client.get('[aria-selected=true]').text()).toBe('港股輪證')
  // A click on the tab that is already selected must not leave the page below it.
  await client.get('[aria-selected=true]').trigger('click')
  expect(path()).toBe('/quote/round/hot')
  $bus.fucCfgData.function = {}
  await expect.poll(tabs).toHaveLength(5)
})

it('opens the page again that was open last, with its stock and what the user has left on it', async () => {
  const { go, router } = await openClient()
  await go('/quote/usOption/usAAPL')
  // Has to come before the visit to the trade page, since what is left on a page is collected on
  // leaving the markets.
  keepLeft('filter', 'calls')
  await go('/trade')
  expect(await go('/quote/optionalStock')).toBe('/quote/usOption/usAAPL')
  expect(router.options.history.state.left).toEqual({ filter: 'calls' })
  // Asked for from within the markets, the watch list opens itself and becomes the remembered
  // page, so the return from trade below leads there too.
  expect(await go('/quote/optionalStock')).toBe('/quote/optionalStock')
  await go('/trade')
  expect(await go('/quote/optionalStock')).toBe('/quote/optionalStock')
})

it('shows a chosen stock beside the page where there is room and a right to see it', async () => {
  const { client, go } = await openClient()
  const isShown = () => client.find('aside').exists()
  const buttons = () => client.findAll('.pelwyn-tabs > button')
  await buttons()[1]!.trigger('click')
  // The panel is switched on, but no stock is chosen yet.
  expect(isShown()).toBe(false)
  useOptionalStore().UPDATE_OPTIONAL_STOCKID('hk00700')
  await expect.poll(isShown).toBe(true)

  await go('/quote/usOption')
  // The options page counts only the stock in its own address, so the one chosen before does not
  // show here.
  expect(isShown()).toBe(false)
  await go('/quote/usOption/usAAPL')
  expect(isShown()).toBe(true)
  await go('/quote/round/hot')
  // This page hides the panel through the root store as it is set up; the next page gets it back.
  expect(isShown()).toBe(false)

  await go('/quote/optionalStock')
  expect(isShown()).toBe(true)
  await buttons()[0]!.trigger('click')
  expect(isShown()).toBe(false)
  await go('/quote/hkStock')
  expect([isShown(), buttons().length]).toEqual([false, 0])
})
