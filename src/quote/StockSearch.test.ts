import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/bus'
import { searchStocks, type StockSearchItem } from '../net/searchStocks'
import * as toast from '../ui/toast'
import StockSearch from './StockSearch.vue'

vi.mock('../net/searchStocks', async (load) => ({
  ...(await load<typeof import('../net/searchStocks')>()),
  searchStocks: vi.fn(),
}))
const service = vi.mocked(searchStocks)
const tell = vi.spyOn(toast, '$message')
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

  for (const key of ['Escape', 'Enter', 'Enter']) await press(key)
  expect(field.emitted('change')).toBeUndefined()
  field.unmount()
})

it('takes what Enter was pressed for as soon as it is found, and says when nothing is', async () => {
  const { field, type, press } = open({ stockCode: '00001', stockMarket: 'hk' })
  const chosen = () => field.emitted('change')?.map(([stock]) => (stock as StockSearchItem).symbol) ?? []
  service.mockImplementation(async ({ q }) => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    if (q === '4') throw { msg: 'down' }
    return find(...(q === '3' ? [] : [{ market: 'hk', symbol: q }]))
  })
  for (const text of ['1', '2']) {
    await type(text)
    await press('Enter')
  }
  await vi.advanceTimersByTimeAsync(1000)
  expect(chosen()).toEqual(['2'])

  await type('5')
  for (const key of ['Enter', 'Escape']) await press(key)
  await vi.advanceTimersByTimeAsync(2000)
  expect(chosen()).toEqual(['2'])

  for (const [text, words] of [
    ['3', '沒有找到該股票，請重新選擇'],
    ['4', 'down'],
  ] as const) {
    await type(text)
    await press('Enter')
    await vi.advanceTimersByTimeAsync(1000)
    expect(tell).toHaveBeenLastCalledWith(words)
  }
  expect([chosen(), tell.mock.calls.length]).toEqual([['2'], 2])

  service.mockResolvedValue(find({ market: 'hk', symbol: '4' }))
  await press('Enter')
  await settle()
  expect(chosen(), 'tried again').toEqual(['2', '4'])
  field.unmount()
})
