/*
 * Mounts the chain table over three strikes and checks which events it emits and what it draws.
 * show builds the table and its quotes anew for each test, and finds contracts by their data-code.
 * The tests then click, send keys or change props, and compare the emitted events in order.
 * Emitting select doesn't change the selected prop, so a test sets it by hand.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { nextTick, shallowReactive } from 'vue'
import { scaled } from '../../core/price'
import type { OptionQuote } from '../../net/records/optionChain'
import { ChainSide } from './chainRows'
import ChainTable from './ChainTable.vue'
import { saveUsOptionColumns } from './useOptionColumns'

/**
 * Strike 3 has no call, so its code is empty and must not be selected or opened.
 */
const rows = [1, 2, 3].map((strike) => ({
  call: strike === 3 ? '' : `C${strike}`,
  put: `P${strike}`,
  CAFlag: false,
  strikePrice: scaled(strike),
  priceBase: 0,
}))

function show(callPutType: ChainSide) {
  const quotes = shallowReactive(
    new Map(
      ['C1', 'C2', 'P1', 'P2', 'P3'].map((code): [string, OptionQuote] => [
        code,
        { code, priceBase: 0, latestPrice: scaled(5), volume: 7 },
      ]),
    ),
  )
  const groups = [{ key: '', isOpen: true, rows }]
  const table = mount(ChainTable, { props: { groups, callPutType, latestPrice: 2, quotes } })
  const find = (code: string) => table.get(`.row[data-code=${code}]`)
  return { table, quotes, find, strike: (place: number) => table.findAll('.strike')[place]! }
}

it('tells the contract that the user means, on the side that he has chosen last', async () => {
  const { table, find, strike } = show(ChainSide.both)
  await strike(0).trigger('click')
  await find('P2').trigger('click')
  // The click on P2 has moved the side to the puts, so strike 3 now means P3, not its empty call.
  await strike(2).trigger('contextmenu')
  await table.find('.before .row[data-code=""]').trigger('dblclick')
  expect(table.emitted('select')).toEqual([['C1'], ['P2'], ['P3']])
  expect(table.emitted('menu')!.map(([code]) => code)).toEqual(['P3'])
  expect(table.emitted('open')).toBeUndefined()

  await table.setProps({ selected: 'P2' })
  // Two elements carry the highlight, both with P2; C2 of the same strike has none.
  expect(table.findAll('.selected').map((one) => one.attributes('data-code'))).toEqual(['P2', 'P2'])
})

it('hears no click on a contract that has just come under the resting pointer', async () => {
  const { table, find } = show(ChainSide.both)
  const send = (code: string, type: string) =>
    find(code).element.dispatchEvent(new MouseEvent(type, { detail: 1, bubbles: true }))
  send('P1', 'pointermove')
  // Without strike 1, P2 moves up from 24 to 0 pixels, where P1 was under the pointer.
  await table.setProps({ groups: [{ key: '', isOpen: true, rows: rows.slice(1) }] })
  send('P2', 'click')
  expect(table.emitted('select')).toBeUndefined()
})

it('leads by keys from the highlighted contract to those above and below it', async () => {
  const { table } = show(ChainSide.both)
  const [calls, puts] = table.findAll('[role=rowgroup]')
  // No row matches this code, so Enter and ArrowUp do nothing, and ArrowDown starts at the first
  // put, P1.
  await table.setProps({ selected: 'of another chain' })
  await puts!.trigger('keydown', { key: 'Enter' })
  await puts!.trigger('keydown', { key: 'ArrowUp' })
  await puts!.trigger('keydown', { key: 'ArrowDown' })
  await table.setProps({ selected: 'P2' })
  await puts!.trigger('keydown', { key: 'ArrowDown' })
  await puts!.trigger('keydown', { key: 'Enter' })
  await calls!.trigger('keydown', { key: 'ArrowUp' })
  // Below C2 there is only the empty call of strike 3, so nothing is emitted.
  await calls!.trigger('keydown', { key: 'ArrowDown' })
  expect(table.emitted('select')).toEqual([['P1'], ['P3'], ['C1']])
  expect(table.emitted('open')).toEqual([['P2']])
})

it('shows the side that is wanted, marks what is in the money, and tells what is in view', async () => {
  const { table, quotes, find } = show(ChainSide.put)
  expect(table.findAll('.row').map((row) => row.attributes('data-code'))).toEqual(['P1', 'P2', 'P3'])
  // At a price of 2 only strike 3 lies above it; the put at exactly 2 isn't marked.
  expect(table.findAll('.positive').map((row) => row.attributes('data-code'))).toEqual(['P3'])
  expect(table.emitted('in-view')).toEqual([[['P1', 'P2', 'P3']]])

  // The choice is no prop, yet the mounted table follows it: in the saved order, without the
  // unknown name.
  saveUsOptionColumns(['成交量', 'unknown', '最新价'])
  await nextTick()
  const texts = () =>
    find('P1')
      .findAll('span')
      .map((cell) => cell.text())
  expect(texts()).toEqual(['7', '5.000'])
  // The map is shallowly reactive, so a quote has to be replaced, not edited, for its row to be
  // drawn again. This one lacks a volume, and 5 at base 1 is 0.500.
  quotes.set('P1', { code: 'P1', priceBase: 1, latestPrice: scaled(5) })
  await nextTick()
  expect(texts()).toEqual(['--', '0.500'])
})
