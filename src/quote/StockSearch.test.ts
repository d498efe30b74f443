import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/bus'
import { searchStocks, type StockSearchItem } from '../net/searchStocks'
import StockSearch from './StockSearch.vue'

vi.mock('../net/searchStocks', async (load) => ({
  ...(await load<typeof import('../net/searchStocks')>()),
  searchStocks: vi.fn(),
}))
const service = vi.mocked(searchStocks)
const find = (...stocks: Partial<StockSearchItem>[]) => ({ list: stocks as StockSearchItem[] })

function open(props: InstanceType<typeof StockSearch>['$props']) {
  const field = mount(StockSearch, { props, attachTo: document.body })
  const input = field.get('input')
  return {
    field,
    type: (text: string) => input.setValue(text),
    press: (code: string) => input.trigger('keydown', { code, key: code }),
    results: () => [...document.querySelectorAll('.stock-select__item')].map((item) => item.textContent),
  }
}
const settle = () => vi.advanceTimersByTimeAsync(500)

beforeEach(() => {
  vi.useFakeTimers()
  service.mockReset()
  $bus.fucCfgData.function = { optional_hk: true, optional_us: true }
})
afterEach(() => void (document.body.innerHTML = ''))

it('offers the stocks of the markets that the panel can show, and chooses the first by Enter', async () => {
  const { field, type, press, results } = open({
    stockCode: 'AAA',
    stockMarket: 'usoption',
    excludeMarket: ['us'],
  })
  await settle()
  expect(field.text()).toContain('AAA.US')
  service.mockResolvedValue(find({ market: 'us', symbol: 'B' }, { market: 'none', symbol: '00001' }))
  await type('0')
  await settle()
  expect(service).toHaveBeenCalledExactlyOnceWith({
    q: '0',
    mkts: 'hk,us',
    excludetype3: '60103,60102,60101',
    excludeNotSHSC: 1,
    from: 0,
    size: 12,
    type1: '01,02,03,04,05',
  })
  expect(results()).toHaveLength(1)
  await press('Enter')
  expect(field.emitted('change')).toMatchObject([[{ market: 'hk', symbol: '00001' }]])
  field.unmount()
})

it('never chooses a stock that was found for another text', async () => {
  const { field, type, press, results } = open({ includeIndex: true })
  service.mockImplementation(async ({ q }) => {
    await new Promise((resolve) => setTimeout(resolve, q === '1' ? 2000 : 10))
    return find({ market: 'hk', symbol: q })
  })
  await type('1')
  await settle()
  await type('12')
  await settle()
  await vi.advanceTimersByTimeAsync(2000)
  expect(results()).toEqual([expect.stringContaining('12')])

  await type('123')
  await press('Enter')
  expect(field.emitted('change')).toBeUndefined()

  await settle()
  expect(results()).toHaveLength(1)
  for (const key of ['Escape', 'Enter', 'Enter']) await press(key)
  expect(field.emitted('change')).toBeUndefined()
  field.unmount()
})
