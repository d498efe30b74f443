/*
 * Mounts the chart grid with stubs for its charts, quotes and router, and reads from the props of
 * the charts what it shows. A fresh store is filled before each test with ten stocks in group 0,
 * just enough for a second page, and one option in group 6. Fake timers let a test decide when the
 * wait between two page turns is over.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { findAnswer } from '../../core/input/answerHotKeys'
import { useSelfStockStore } from '../../core/session/selfStock'
import ChartGrid from './ChartGrid.vue'
import ChartItem from './ChartItem.vue'

vi.mock('vue-router', () => ({ useRouter: () => ({}) }))
vi.mock('../../net/quotes/useQuotes', () => ({ useQuotes: () => ({ quotes: new Map(), refresher: {} }) }))
// The props have to be declared here: `chart.props()` leaves out what a component does not
// declare.
vi.mock('./ChartItem.vue', () => ({
  default: {
    name: 'ChartItem',
    props: ['market', 'symbol', 'isBmp', 'type', 'direction'],
    template: '<i />',
  },
}))

const stocks = (market: string, count: number) =>
  Array.from({ length: count }, (_, i) => ({ market, symbol: String(i) }))

function open(currentGid = 0) {
  const grid = mount(ChartGrid, { props: { currentGid, isLoading: false }, attachTo: document.body })
  const charts = () => grid.findAllComponents(ChartItem).map((chart) => chart.props())
  return { grid, charts, press: (text: string) => grid.findAll('button').find((one) => one.text() === text)! }
}

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  useSelfStockStore().selfData = {
    group: [
      { gid: 0, gname: '', list: [...stocks('hk', 10)] },
      { gid: 6, gname: '', list: stocks('usoption', 1) },
    ],
  }
})

it('turns pages of nine, not faster than the charts can follow, and stays on one that there is', async () => {
  const { grid, charts, press } = open()
  expect(charts()).toHaveLength(9)
  await press('下一頁').trigger('click')
  // Nine of the ten stocks fill the first page, which leaves the one with index 9.
  expect(charts().map(({ symbol }) => symbol)).toEqual(['9'])
  expect(press('下一頁').attributes()).toHaveProperty('disabled')
  // No time has passed since the last turn, so this click does nothing and the second page stays.
  await press('上一頁').trigger('click')
  expect(grid.text()).toContain('第2頁')
  vi.advanceTimersByTime(500)

  // Nine stocks fit on one page, so the second ceases to exist while it is shown.
  useSelfStockStore().selfData.group[0]!.list.pop()
  await nextTick()
  await nextTick()
  expect(grid.text()).toContain('第1頁')
  expect(charts()).toHaveLength(9)
})

it('goes through periods and adjustments by hot key, where there are adjusted prices', async () => {
  const { grid, charts } = open()
  const press = async (key: 'SHORTCUT_KLINE_CYCLE' | 'SHORTCUT_CHART_REHABILITATION') => {
    // Calls the handler found for the hot key directly, with no key event. Where none is
    // registered the call throws and the test fails.
    findAnswer(key)!()
    await nextTick()
    return charts()[0]
  }
  expect(await press('SHORTCUT_CHART_REHABILITATION')).toMatchObject({ type: -1, direction: 1 })
  await press('SHORTCUT_KLINE_CYCLE')
  expect(await press('SHORTCUT_KLINE_CYCLE')).toMatchObject({ type: 1, direction: 1 })
  expect(await press('SHORTCUT_CHART_REHABILITATION')).toMatchObject({ direction: 0 })
  await grid.setProps({ currentGid: 6 })
  // The direction was 0 before the change of group, and for options the key leaves it there.
  expect(await press('SHORTCUT_CHART_REHABILITATION')).toMatchObject({ direction: 0 })
})

it('turns to the list of all when its group is gone', () => {
  expect(open(12).grid.emitted('update:currentGid')).toEqual([[0]])
})
