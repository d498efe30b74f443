import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { searchStocks, type StockSearchItem } from '../net/calls/searchStocks'
import * as toast from '../ui/dialogs/toast'
import { newChoice, typedCode, type StockChoice } from './stockChoice'
import StockSearch from './StockSearch.vue'

vi.mock('../net/calls/searchStocks', async (load) => ({
  ...(await load<typeof import('../net/calls/searchStocks')>()),
  searchStocks: vi.fn(),
}))
const service = vi.mocked(searchStocks)
const tell = vi.spyOn(toast, '$message')
const stocks = ['sh510300', 'hk00005', 'sz001045', 'usAAPL', 'usAAP', 'sh000002', 'sz000002'].map(
  (id) => ({ market: id.slice(0, 2), symbol: id.slice(2), name: id }) as StockSearchItem,
)
stocks[5]!.type1 = 6 // an index

let field: ReturnType<typeof open>
/** As a host that keeps what was chosen last. */
function open(props: InstanceType<typeof StockSearch>['$props'] = {}) {
  const choices: StockChoice[] = []
  const choose = (choice: StockChoice) => {
    choices.push(choice)
    void wrapper.setProps({ choice } as object)
  }
  const wrapper = mount(StockSearch, {
    props: { ...props, 'onUpdate:choice': choose } as object,
    attachTo: document.body,
  })
  const input = wrapper.get('input')
  input.element.focus()
  return {
    wrapper,
    input: input.element,
    choices,
    choose,
    type: (text: string) => input.setValue(text),
    press: (key: string) =>
      document.activeElement!.dispatchEvent(
        new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }),
      ),
    results: () => [...document.querySelectorAll('[role=option]')].map((item) => item.textContent),
    chosen: () => (wrapper.emitted('change') ?? []).map(([stock]) => (stock as StockSearchItem).symbol),
  }
}
const pass = (time: number) => vi.advanceTimersByTimeAsync(time)

/** How long a search takes. */
let delay = 0
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockReturnValue()
  tell.mockClear()
  delay = 0
  service.mockReset().mockImplementation(async ({ q }) => {
    await new Promise((resolve) => setTimeout(resolve, delay))
    if (q === 'down') throw { msg: 'down' }
    return { list: stocks.filter(({ symbol }) => symbol.includes(q.toUpperCase().replace('.HK', ''))) }
  })
  $bus.fucCfgData.function = { optional_hk: true, optional_us: true }
})
afterEach(() => {
  field.wrapper.unmount()
  document.body.innerHTML = ''
})

it('offers the stocks of the markets that the panel can show', async () => {
  field = open({ stockCode: 'AAA', stockMarket: 'usoption', excludeMarket: ['us'] })
  expect(field.wrapper.text()).toContain('AAA.US')
  service.mockResolvedValue({
    list: [
      { market: 'us', symbol: 'B' },
      { market: 'none', symbol: '00001' },
    ] as StockSearchItem[],
  })
  await field.type('0')
  await pass(1000)
  expect(service).toHaveBeenCalledExactlyOnceWith({
    q: '0',
    mkts: 'hk,us',
    excludetype3: '60103,60102,60101',
    excludeNotSHSC: 1,
    from: 0,
    size: 12,
    type1: '01,02,03,04,05',
  })
  expect(field.results()).toHaveLength(1)
  field.press('Enter')
  expect(field.wrapper.emitted('change')).toMatchObject([[{ market: 'hk', symbol: '00001' }]])
})

it('goes down in a list that has not come yet', async () => {
  field = open()
  delay = 300
  await field.type('aa')
  field.press('ArrowDown')
  await pass(1500)
  field.press('Enter')
  expect(field.chosen()).toEqual(['AAP'])
})

const MISSING = '沒有找到該股票，請重新選擇'
const UNCLEAR = '請從列表中選擇股票'
it.each([
  ['5', 0, '00005'],
  ['ａａｐ', 0, 'AAP'],
  ['00005.hk', 0, '00005'],
  ['104', 0, UNCLEAR],
  ['104', 500, UNCLEAR],
  ['104', 1000, '001045'],
  ['5', 1000, '00005'],
  ['00104', 1000, UNCLEAR],
  ['000002', 0, UNCLEAR], // two markets have it
  ['000002', 1000, '000002'],
  ['x', 0, MISSING],
  ['x', 1000, MISSING],
  ['down', 0, 'down'],
])('%s, Enter after %i ms: %s', async (text, pause, outcome) => {
  field = open()
  delay = 100
  await field.type(text)
  await pass(pause)
  field.press('Enter')
  await pass(100)
  expect([...field.chosen(), ...tell.mock.calls.flat()]).toEqual([outcome])
  // Either way the keyboard stays, for the next code or a better one.
  expect(document.activeElement).toBe(field.input)
  expect(field.input.value).toBe(field.chosen().length ? '' : text)
  if (outcome !== UNCLEAR) return
  await pass(1000)
  field.press('Enter') // he has read the list by now
  expect(field.chosen()).toHaveLength(1)
})

it('takes a click on what has just come up if its code was typed, and keeps the list for another one', async () => {
  field = open({ isForOrder: true })
  await field.type('aap')
  await pass(350)
  const click = (row: number) => {
    const match = document.querySelectorAll('[role=option]')[row]!
    const press = new MouseEvent('mousedown', { bubbles: true, cancelable: true })
    match.dispatchEvent(press)
    expect(press.defaultPrevented).toBe(true) // else the field would lose the keyboard, and his text
    match.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  }
  click(0)
  expect([field.input.value, field.chosen()]).toEqual(['aap', []]) // AAPL
  click(1)
  await field.type('aap')
  await pass(1000)
  click(0)
  expect(field.chosen()).toEqual(['AAP', 'AAPL'])
})

it('tells its host what is chosen, from the press on', async () => {
  field = open()
  delay = 1000
  await field.type('5')
  expect(typedCode.value).toBe('5')
  field.press('Enter')
  expect([typedCode.value, field.choices]).toEqual(['', [{ id: expect.any(Number), text: '5' }]])
  await pass(1500)
  const [{ id }] = field.choices as [StockChoice]
  expect(field.choices[1]).toEqual({ id, text: '5', stock: expect.objectContaining({ symbol: '00005' }) })

  // What comes for a choice that was given up, or that another one has replaced, is no longer wanted.
  for (const end of [
    () => field.press('Escape'),
    () => field.choose(newChoice({ stock: stocks[0] })),
    () => field.type('aap').then(() => field.press('Enter')),
  ]) {
    await field.type('5')
    field.press('Enter')
    await pass(500)
    await end()
    await pass(1000)
  }
  expect([field.chosen(), tell.mock.calls]).toEqual([['00005', 'AAP'], []])
})

it('leaves the keyboard where it has gone on, and gives back what was not found to who returns', async () => {
  document.body.innerHTML = '<input id="price">'
  const price = document.querySelector<HTMLInputElement>('#price')!
  field = open({ onLeave: () => price.focus() } as object)
  for (const text of ['104', 'x']) {
    await field.type(text)
    field.press('Tab')
    await pass(1000)
    expect([document.activeElement, field.input.value, typedCode.value]).toEqual([price, '', ''])
    field.input.focus()
    await pass(0)
    expect(field.input.value.slice(field.input.selectionStart!, field.input.selectionEnd!)).toBe(text)
  }
  // If he leaves it he has given up.
  price.focus()
  await pass(1000)
  field.input.focus()
  expect([field.input.value, field.chosen()]).toEqual(['', []])

  // Who leaves the page with a code in the field can order on the next one.
  await field.type('000002')
  field.wrapper.unmount()
  expect(typedCode.value).toBe('')
})

it('leaves the keyboard to the list that it narrows, also by an index', async () => {
  field = open({ includeIndex: true, clearable: true } as object)
  const onLeave = vi.fn()
  for (const props of [{}, { onLeave }]) {
    await field.wrapper.setProps(props as object)
    field.input.focus()
    await field.type('000002')
    await pass(1000)
    field.press('Enter')
    expect(typedCode.value).toBe('')
    if (!('onLeave' in props)) expect(document.activeElement).toBe(document.body)
  }
  expect(onLeave).toHaveBeenCalledOnce()
})

it('takes a code for chosen when its user clicks into another field, and for given up beside it', async () => {
  document.body.innerHTML = '<input id="price"><div id="type" class="el-select__wrapper" tabindex="-1"></div>'
  field = open()
  for (const [leave, times] of [
    [() => document.querySelector<HTMLElement>('#price')!.focus(), 1],
    [() => document.querySelector<HTMLElement>('#type')!.focus(), 2],
    [() => field.input.blur(), 2],
  ] as const) {
    await field.type('5')
    leave()
    await pass(0)
    expect([field.chosen(), field.input.value]).toEqual([Array(times).fill('00005'), ''])
    field.input.focus()
  }
  // He knows that this leads to nothing, and turns to something else.
  await field.type('x')
  field.press('Enter')
  await pass(1000)
  document.querySelector<HTMLElement>('#price')!.focus()
  await pass(500)
  expect(tell).toHaveBeenCalledOnce()
  expect(document.activeElement).not.toBe(field.input)
})

it('never chooses a stock that was found for another text', async () => {
  field = open({ includeIndex: true })
  delay = 2000
  await field.type('5')
  await pass(500)
  delay = 10
  await field.type('104')
  await pass(3000)
  expect(field.results()).toEqual([expect.stringContaining('001045')])
})
