import { beforeEach, describe, expect, it, vi } from 'vitest'
import { $bus } from '../session/bus'
import { answerHotKeys } from './answerHotKeys'
import { bindShortcuts, followShortcuts, readShortcuts } from './bindShortcuts'
import type { ShortcutAction, ShortcutEvents, TradeShortcut } from '../settings/shortcutEntry'

const raised: [string, unknown][] = []
const events: (keyof ShortcutEvents)[] = [
  'SHORTCUT_COMPANY_DETAIL',
  'SHORTCUT_CHART_REHABILITATION',
  'SHORTCUT_CHART_TYPE',
  'SHORTCUT_DELETE_SELF_STOCK',
  'SHORTCUT_FAST_TRADE',
  'SHORTCUT_TRADE_ACTION',
]
for (const name of events)
  answerHotKeys({ [name]: (params: unknown) => raised.push([name, params]) }, () => document.body)

function press(code: string, init: KeyboardEventInit = {}, target: HTMLElement = document.body) {
  const event = new KeyboardEvent('keydown', { code, bubbles: true, cancelable: true, ...init })
  target.dispatchEvent(event)
  return event
}

function aField(tag: string) {
  return document.body.appendChild(document.createElement(tag))
}

const buy: ShortcutAction = {
  label: '买入',
  val: 'ctrl+b',
  eventName: 'SHORTCUT_TRADE_ACTION',
  params: { action: 'submit', type: 'buy' },
}

describe('hot keys', () => {
  beforeEach(() => {
    raised.length = 0
    bindShortcuts(readShortcuts())
  })

  it('keeps the browser from acting on function keys and on Tab, which does not move the focus too', () => {
    expect(press('F5').defaultPrevented).toBe(true)
    expect(press('Tab').defaultPrevented).toBe(true)
    expect(press('Tab', { shiftKey: true }).defaultPrevented).toBe(false)
    expect(raised.map(([name]) => name)).toEqual(['SHORTCUT_CHART_REHABILITATION', 'SHORTCUT_CHART_TYPE'])
  })

  it('leaves Space, Delete and Tab to a text field, and no other key', () => {
    for (const field of [aField('input'), aField('textarea')]) {
      press('Space', {}, field)
      press('Delete', {}, field)
      press('Tab', {}, field)
      press('F10', {}, field)
    }
    expect(raised.map(([name]) => name)).toEqual(['SHORTCUT_COMPANY_DETAIL', 'SHORTCUT_COMPANY_DETAIL'])
    press('Space')
    expect(raised.at(-1)).toEqual(['SHORTCUT_FAST_TRADE', undefined])
  })

  it('leaves letters to a text field, and Up and Down to one with several lines', () => {
    const keys = [
      { ...buy, val: 'b' },
      { ...buy, val: 'up' },
    ]
    bindShortcuts(keys)
    for (const field of [aField('input'), aField('textarea')]) {
      press('KeyB', {}, field)
      press('ArrowUp', {}, field)
    }
    expect(raised).toHaveLength(1)
  })

  it('leaves Enter and Tab to the button that was reached by keyboard, and keeps the browser from acting on what it answers', () => {
    bindShortcuts(['enter', 'tab', 'shift+tab', 'ctrl+s'].map((val) => ({ ...buy, val })))
    expect(press('KeyS', { ctrlKey: true }).defaultPrevented).toBe(true)
    const sell = aField('button')
    press('Enter', {}, sell)
    expect(raised).toHaveLength(2)
    vi.spyOn(sell, 'matches').mockReturnValue(true) // happy-dom knows no :focus-visible
    const focus = () => sell.dispatchEvent(new FocusEvent('focusin', { bubbles: true }))
    focus()
    const isLeft = () =>
      [press('Enter', {}, sell), press('Tab', {}, sell), press('Tab', { shiftKey: true }, sell)].every(
        ({ defaultPrevented }) => !defaultPrevented,
      )
    expect(isLeft()).toBe(true)
    vi.restoreAllMocks()
    focus() // from a question that was answered by mouse
    expect(isLeft()).toBe(true)
    expect(raised).toHaveLength(2)
    sell.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    expect(isLeft()).toBe(false)
  })

  it('places one order however long its key is held, and none by a key of the system', () => {
    const step: ShortcutAction = { ...buy, val: 'up', params: { action: 'priceInput', direction: 'plus' } }
    bindShortcuts([{ ...buy, val: 'b' }, step])
    press('KeyB', { metaKey: true })
    expect(raised).toEqual([])
    for (const repeat of [false, true, true]) {
      press('KeyB', { repeat })
      expect(press('ArrowUp', { repeat }).defaultPrevented).toBe(true)
    }
    expect(raised.map(([, params]) => (params as TradeShortcut).action).sort()).toEqual([
      'priceInput',
      'priceInput',
      'priceInput',
      'submit',
    ])
  })

  it('is answered by the chart in view, not by one that is scrolled out of sight', () => {
    const name = 'SHORTCUT_KLINE_CYCLE'
    const charts = [0, 1].map((i) => {
      const place = aField('section')
      place.getBoundingClientRect = () => new DOMRect(0, 1000 * i, 100, 100)
      return { place, answer: vi.fn() }
    })
    vi.spyOn(document, 'elementsFromPoint').mockImplementation((_, y) => (y < 900 ? [charts[0]!.place] : []))
    const ends = charts.map(({ place, answer }) => answerHotKeys({ [name]: answer }, () => place))
    press('F2')
    expect(charts.map(({ answer }) => answer.mock.calls.length)).toEqual([1, 0])
    for (const end of ends) end()
  })

  it.each([
    ['shift+b', 'KeyB', []],
    ['shift+insert', 'Insert', []], // pastes
    ['insert', 'Insert', ['price']],
    ['pageup', 'PageUp', ['price']],
    ['up', 'ArrowUp', ['code', 'price']],
    ['shift+f8', 'F8', ['code', 'price']],
  ])('%s orders in fields where it has nothing else to do', (val, code, fields) => {
    bindShortcuts([{ ...buy, val }])
    const [search, price] = [aField('input'), aField('input')]
    price.setAttribute('inputmode', 'decimal')
    const shiftKey = val.startsWith('shift')
    const acts = (field: HTMLElement) => press(code, { shiftKey }, field).defaultPrevented
    expect([acts(search) && 'code', acts(price) && 'price'].filter(Boolean)).toEqual(fields)
  })

  it('follows a change of the table', () => {
    press('KeyB', { ctrlKey: true })
    expect(raised).toEqual([])
    bindShortcuts([buy])
    press('KeyB', { ctrlKey: true })
    press('KeyB', { ctrlKey: true, shiftKey: true })
    expect(raised).toEqual([['SHORTCUT_TRADE_ACTION', { action: 'submit', type: 'buy' }]])

    bindShortcuts([{ ...buy, val: 'alt+b' }])
    press('KeyB', { ctrlKey: true })
    expect(raised).toHaveLength(1)
  })

  it('takes what is whole in a damaged table, else the default one', () => {
    const store = (value: string) =>
      localStorage.setItem('settings.shortcutKeyList-', JSON.stringify({ value, time: null }))
    const sellsTooMuch = { ...buy, params: { action: 'holdSell', type: 'sell', ratio: 'all' } }
    store(JSON.stringify([null, buy, 7, { ...buy, val: {} }, { ...buy, params: 7 }, sellsTooMuch]))
    expect(readShortcuts()).toEqual([buy])
    for (const damaged of ['[{', '{}', '[null]']) {
      store(damaged)
      expect(readShortcuts()).toHaveLength(54)
    }
    $bus.removeStorage('shortcutKeyList')
  })

  it('buys by the key that the user has set in whatever window, and by none of another user', () => {
    const bought = () => {
      raised.length = 0
      press('KeyB', { ctrlKey: true })
      return raised.length === 1
    }
    const storeElsewhere = (key: string, list: ShortcutAction[]) => {
      localStorage.setItem(key, JSON.stringify({ value: JSON.stringify(list), time: null }))
      window.dispatchEvent(new StorageEvent('storage', { key }))
    }
    followShortcuts()
    $bus.uuid = '7'
    storeElsewhere('settings.shortcutKeyList-7', [buy])
    expect(bought()).toBe(true)
    for (const [user, has] of Object.entries({ '': false, 8: false, 7: true })) {
      $bus.uuid = user
      expect(bought(), `user ${user}`).toBe(has)
    }
    storeElsewhere('settings.shortcutKeyList-7', [])
    expect(bought()).toBe(false)
  })
})
