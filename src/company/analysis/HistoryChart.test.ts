import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { HistoryDay } from './histories'
import HistoryChart from './HistoryChart.vue'

const dayOf = (age: number): HistoryDay => ({
  date: `day -${age}`,
  ...{ part: 1, close: 1, shares: 1, facts: [], prices: [], change: 0 },
})

/** Tells as the drawing does, and where in it. */
const act = vi.fn()
const drawing = {
  props: ['option'],
  template: '<i />',
  methods: {
    // The action serves as the point too, since its dataIndex is what the formatter needs to find
    // the day.
    act(this: { option: never }, action: { type: string; dataIndex: number }) {
      if (action.type !== 'showTip') return
      const { tooltip } = this.option as { tooltip: { formatter(points: object[]): HTMLElement } }
      act(action.dataIndex, tooltip.formatter([action]).textContent)
    },
  },
}

it('goes back day by day with the arrow keys, past the days in view, and asks for more at the oldest', async () => {
  // The newest day comes first, with age 0.
  const days = Array.from({ length: 62 }, (_, age) => dayOf(age))
  const chart = mount(HistoryChart, {
    props: { days, part: '', shares: '' },
    global: { stubs: { EChart: drawing } },
  })
  const press = async (key: string, times = 1) => {
    for (let i = 0; i < times; i++) await chart.get('i').trigger('keydown', { key })
    const [place, text] = act.mock.lastCall!
    return [place, text.match(/day -\d+/)[0]]
  }
  expect(await press('ArrowLeft')).toEqual([59, 'day -0'])
  // Sixty steps from the newest day are one more than the view's 60 places allow, so the view has
  // moved by a day.
  expect(await press('ArrowLeft', 60)).toEqual([0, 'day -60'])
  expect(await press('ArrowRight')).toEqual([1, 'day -59'])
  expect(chart.emitted('reachEnd')).toBeUndefined()
  // Two of the five steps reach the oldest day, and the rest stay there.
  expect(await press('ArrowLeft', 5)).toEqual([0, 'day -61'])
  expect(chart.emitted('reachEnd')).toBeDefined()
})
