/*
 * Drives the mounted search bar through typing, keys and clicks, with the search call and the
 * watch list mocked. Fake timers stand for the pause before a search, and a real router shows
 * which stock was opened. Several tests hold an answer back or let it fail, to prove that the
 * list, the keys and the messages belong to the text now in the field.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { useSelfStockStore } from '../../core/session/selfStock'
import { searchStocks, type StockSearchItem } from '../../net/calls/searchStocks'
import { addSelfStock, removeSelfStock } from '../../selfstocks'
import SeachBar from './SeachBar.vue'
import { getSearchCon } from './stockSearch'

// Only the request is replaced; the rest stays real because `getSearchCon` needs `offeredBy`.
vi.mock('../../net/calls/searchStocks', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  searchStocks: vi.fn(),
}))
vi.mock('../../selfstocks', () => ({
  addSelfStock: vi.fn(),
  removeSelfStock: vi.fn(),
  needSelfStock: vi.fn(),
}))
const search = vi.mocked(searchStocks)

/**
 * Splits an id after two letters: hk00700 becomes market hk and symbol 00700.
 */
const aMatch = (id: string): StockSearchItem => ({
  market: id.slice(0, 2),
  symbol: id.slice(2),
  name: id,
  type1: 1,
  type2: 101,
  type3: 10101,
})

let bar: ReturnType<typeof mount>
const router = createRouter({
  history: createMemoryHistory(),
  routes: [
    { path: '/', component: {} },
    { path: '/optional/:id', name: 'optional', component: {} },
  ],
})

beforeEach(async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  useSelfStockStore().UPDATE_SELF_DATA({ version: 1, group: [{ gid: 0, gname: '', list: [] }] })
  // One match from Hong Kong and two from the US, so the tabs differ in length. The reset also
  // drops calls and single answers of an earlier test.
  search.mockReset().mockResolvedValue({ list: [aMatch('hk00700'), aMatch('us700'), aMatch('us7')] })
  await router.push('/')
  // The bar must be in the document, or its field could not take the focus.
  bar = mount(SeachBar, { global: { plugins: [router] }, attachTo: document.body })
})
afterEach(() => {
  bar.unmount()
  vi.useRealTimers()
})

const field = () => bar.get('input')
const panel = () => bar.get<HTMLElement>('#contentBox')
const press = (key: string) => field().trigger('keydown', { key })
/**
 * The async form also lets promises settle between timers, so a mocked answer can reach the list.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

it('searches once the user pauses, and opens what the arrow keys choose', async () => {
  await field().setValue('7')
  await pass(900)
  await field().setValue('70')
  await pass(900)
  // 1,800 ms have passed since the first key but only 900 since the second, which restarted the
  // pause.
  expect(search).not.toHaveBeenCalled()
  await pass(100)
  expect(search.mock.calls).toMatchObject([[{ q: '70' }]])
  expect(bar.findAll('li')).toHaveLength(3)

  // The third tab holds the US matches, us700 and us7.
  await bar.findAll('[role=tab]')[2]!.trigger('click')
  expect(bar.findAll('li')).toHaveLength(2)
  // The mark starts at 0 and moves to 1; the second arrow finds no further entry and stays there,
  // so Enter opens us7.
  for (const key of ['ArrowDown', 'ArrowDown', 'Enter']) await press(key)
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/optional/us7')
  expect(field().element.value).toBe('')
  expect(panel().element.style.display).toBe('none')
})

it('never opens a stock of an earlier text', async () => {
  await field().setValue('7')
  await press('Enter')
  let answerLate!: (answer: { list: StockSearchItem[] }) => void
  search.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  await field().setValue('A')
  await press('Enter')
  search.mockResolvedValueOnce({ list: [aMatch('usAB')] })
  await field().setValue('AB')
  await press('Enter')
  // The answer for A arrives when AB is already asked for, and must not be opened by the Enter
  // that asked for AB.
  answerLate({ list: [aMatch('usA')] })
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/')
  expect(search).toHaveBeenCalledTimes(3)

  // The list now answers the text in the field, so this Enter opens its marked stock instead of
  // searching.
  await press('Enter')
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/optional/usAB')
})

it('says what it waits for or why there is nothing, in place of what an earlier text has found', async () => {
  await field().setValue('7')
  await press('Enter')
  await flushPromises()
  let fail!: (error: object) => void
  search.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  await field().setValue('A')
  await press('Enter')
  // The three matches of the earlier text are gone while the new search is under way.
  expect([bar.findAll('li').length, panel().text()]).toEqual([0, expect.stringContaining('加載中')])
  fail({ msg: 'No connection' })
  await flushPromises()
  expect([bar.findAll('li').length, panel().text()]).toEqual([0, expect.stringContaining('No connection')])
  // After a failure Enter searches the same text again, and the default answer brings three
  // matches.
  await press('Enter')
  await flushPromises()
  expect(bar.findAll('li')).toHaveLength(3)
})

it('is empty and gives the keyboard back once a stock is open, and by Escape', async () => {
  const hasKeyboard = () => document.activeElement === field().element
  // Each way out empties the field, so every round focuses and types afresh.
  for (const leave of [() => bar.get('li').trigger('click'), () => press('Enter'), () => press('Escape')]) {
    field().element.focus()
    await field().setValue('7')
    await pass(1000)
    expect(hasKeyboard()).toBe(true)
    await leave()
    expect([hasKeyboard(), field().element.value]).toEqual([false, ''])
  }
})

it('searches no half a text that is typed right after the field was entered', async () => {
  await field().setValue('7')
  field().element.focus()
  // Neither the focus nor these 500 ms may send the 7; typing 70 then starts a new pause, of which
  // 900 ms pass.
  await pass(500)
  await field().setValue('70')
  await pass(900)
  expect(search).not.toHaveBeenCalled()
})

it('changes the watch list without opening the stock', async () => {
  await field().setValue('7')
  await press('Enter')
  await flushPromises()
  const entry = () => bar.get('li button')
  expect(entry().text()).toBe('加自選')
  await entry().trigger('click')
  // The watch list code is imported on demand, so the call comes some time after the click.
  await vi.waitFor(() => expect(addSelfStock).toHaveBeenCalledOnce())
  // The name is left out because only market, symbol and the three types are handed on.
  const { name: _shown, ...stock } = aMatch('hk00700')
  expect(addSelfStock).toHaveBeenCalledWith(stock)

  // The mocked call changes nothing, so the test puts the stock into the store itself; the label
  // has to follow.
  useSelfStockStore().UPDATE_SELF_DATA({ version: 2, group: [{ gid: 0, gname: '', list: [stock] }] })
  await flushPromises()
  expect(entry().text()).toBe('刪自選')
  await entry().trigger('click')
  await vi.waitFor(() => expect(removeSelfStock).toHaveBeenCalledOnce())
  expect(router.currentRoute.value.path).toBe('/')
  expect(panel().element.style.display).toBe('')
})

it('stays closed when the user clicks elsewhere before the search', async () => {
  await field().setValue('7')
  document.body.click()
  // Twice the pause, so a search that was not cancelled would show.
  await pass(2000)
  expect(search).not.toHaveBeenCalled()
  expect(field().element.value).toBe('')
})

it('takes the letters that are typed to no other field', () => {
  const others = ['textarea', 'button'].map((name) => document.createElement(name))
  document.body.append(...others)
  // Only a plain letter on an element that takes no text moves the focus; with Ctrl, as a function
  // key or in a textarea it does not.
  for (const [target, key, ctrlKey, takes] of [
    [others[0], 'a', false, false],
    [others[1], 'a', true, false],
    [others[1], 'F2', false, false],
    [others[1], 'a', false, true],
  ] as const) {
    target!.focus()
    target!.dispatchEvent(new KeyboardEvent('keydown', { key, ctrlKey, bubbles: true }))
    expect(document.activeElement === field().element).toBe(takes)
  }
})

it('asks for the markets and indices that the broker offers', () => {
  expect(getSearchCon('7', {})).toMatchObject({ mkts: '', excludetype3: '60103,60102,60101' })
  // The China Connect switch brings both sz and sh, and the index switch takes 60102 off the
  // excluded types.
  const all = { optional_hk: true, optional_us: true, optional_zht: true, market_hk_index: true }
  expect(getSearchCon('7', all)).toMatchObject({ mkts: 'hk,us,sz,sh', excludetype3: '60103,60101' })
})
