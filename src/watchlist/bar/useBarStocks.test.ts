/*
 * Drives `useBarStocks` with a real store, router and effect scope, without mounting a component.
 * The test follows one path of a user, so each step starts from the state that the one before has
 * left.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { createApp, effectScope, nextTick } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { useSelfStockStore } from '../../core/session/selfStock'
import { addRecentStocks } from '../../selfstocks'
import { RECENT, useBarStocks, WATCHED } from './useBarStocks'

const aGroup = (gid: number, ...symbols: string[]) => ({
  gid,
  gname: '',
  list: symbols.map((symbol) => ({ market: 'hk', symbol })),
})

it('shows a group, or the stocks looked at as they were when the user turned to them', async () => {
  setActivePinia(createPinia())
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/optional/:id?', component: {} }],
  })
  await router.push('/optional/hk1')
  const scope = effectScope()
  // `useRoute` injects from the app, so the call has to run in its context. The scope gathers the
  // watchers, to be stopped at the end.
  const bar = createApp({})
    .use(router)
    .runWithContext(() => scope.run(() => useBarStocks(() => new Map()))!)
  const symbols = () => bar.stocks.value.map(({ symbol }) => symbol)

  const list = useSelfStockStore()
  list.UPDATE_SELF_DATA({ group: [aGroup(0, '1', '2'), aGroup(11, '2')] })
  bar.activeMenuTwo.value = 11
  expect(symbols()).toEqual(['2'])
  list.UPDATE_SELF_DATA({ group: [aGroup(0, '1', '2')] }) // deleted in another window
  await nextTick()
  expect(symbols()).toEqual(['1', '2'])

  // The id given last comes first in the list.
  addRecentStocks('hk5', 'usoptionA1')
  bar.activeMenuOne.value = RECENT
  await nextTick()
  expect(bar.stocks.value).toMatchObject([
    { market: 'usoption', symbol: 'A1' },
    { market: 'hk', symbol: '5' },
  ])
  // The bar shows the list copied when the tab was chosen, so this later change does not reach it.
  addRecentStocks('hk5') // by a click on it
  expect(symbols()).toEqual(['A1', '5'])
  expect(bar.isMovable.value).toBe(false)

  // A new `id` in the route is what brings the bar back to the watched stocks.
  await router.push('/optional/hk2')
  await nextTick()
  expect(bar.activeMenuOne.value).toBe(WATCHED)
  expect(symbols()).toEqual(['1', '2'])
  scope.stop()
})
