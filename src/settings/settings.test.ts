import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { tradeApi } from '../net/trade/tradeApi'
import * as messageBox from '../ui/dialogs/messageBox'
import { quantities, saveQuantity } from '../order'
import DisplayPane from './DisplayPane.vue'
import { keyTextOf } from './shortcuts/editShortcuts'
import ResetLoginPassword from './ResetLoginPassword.vue'
import ShortcutsPane from './shortcuts/ShortcutsPane.vue'

/** The desktop program has every setting. */
vi.mock('../core/environment/env', async (importOriginal) => {
  const real = await importOriginal<typeof import('../core/environment/env')>()
  return { ...real, $env: { ...real.$env, isWeb: false } }
})

const answerWith = (agrees: boolean) =>
  vi
    .spyOn(messageBox, '$confirm')
    .mockImplementation(() => (agrees ? Promise.resolve() : Promise.reject()) as never)

beforeEach(() => {
  setActivePinia(createPinia())
  vi.restoreAllMocks()
  $bus.removeStorage('shortcutKeyList')
  $bus.fucCfgData = { function: {}, extendData: {} }
})

const press = (code: string, key: string, held: KeyboardEventInit = {}) =>
  new KeyboardEvent('keydown', { code, key, ...held })

it.each([
  ['a letter alone', press('KeyB', 'b'), undefined],
  ['a letter with the key of the system', press('KeyB', 'b', { metaKey: true }), undefined],
  ['a letter with Ctrl', press('KeyB', 'b', { ctrlKey: true }), 'ctrl+b'],
  [
    'all modifiers in their order',
    press('KeyB', 'B', { shiftKey: true, altKey: true, ctrlKey: true }),
    'ctrl+alt+shift+b',
  ],
  ['the space bar', press('Space', ' '), 'space'],
  ['a function key', press('F7', 'F7'), 'f7'],
  ['Backspace, which unbinds', press('Backspace', 'Backspace'), ''],
  ['a modifier alone', press('ControlLeft', 'Control', { ctrlKey: true }), undefined],
])('takes as a hot key: %s', (_, event, text) => {
  expect(keyTextOf(event)).toBe(text)
})

const keyOf = (label: string) =>
  $bus
    .getStorage('shortcutKeyList')
    .flatMap((entry) => ('val' in entry && entry.label === label ? entry.val : []))[0]

it('never leaves one key to two actions', async () => {
  const pane = mount(ShortcutsPane)
  const field = (label: string) =>
    pane
      .findAll('label')
      .find((row) => row.text().startsWith(label))!
      .get('input')
  answerWith(true)
  await field('加自選').trigger('keydown', { code: 'Delete', key: 'Delete' })
  await flushPromises()
  expect([keyOf('加自选'), keyOf('删自选')]).toEqual(['delete', ''])

  answerWith(false)
  await field('看自選股').trigger('keydown', { code: 'Delete', key: 'Delete' })
  await flushPromises()
  expect([keyOf('加自选'), keyOf('看自选股')]).toEqual(['delete', 'f3'])

  // Not offered here, it must not keep the key for itself.
  await field('買入').trigger('keydown', { code: 'F4', key: 'F4' })
  await flushPromises()
  expect([keyOf('买入'), keyOf('恒生指数')]).toEqual(['f4', ''])
})

it('lets Tab lead through the fields, and takes it as the key of one that was clicked', async () => {
  answerWith(true)
  const field = mount(ShortcutsPane).findAll('input')[0]!
  const tab = async (held: KeyboardEventInit = {}) => {
    const event = new KeyboardEvent('keydown', { code: 'Tab', key: 'Tab', cancelable: true, ...held })
    field.element.dispatchEvent(event)
    await flushPromises()
    return event.defaultPrevented
  }
  expect([await tab(), await tab({ shiftKey: true }), keyOf('成交明细')]).toEqual([false, false, 'f1'])
  await field.trigger('click')
  expect([await tab(), keyOf('成交明细'), keyOf('图表类型切换')]).toEqual([true, 'tab', ''])
  expect(await tab(), 'the next one goes on').toBe(false)
})

it('asks once for a restart, when the slider for the zoom rests', async () => {
  vi.useFakeTimers()
  const asked = answerWith(false)
  const slider = mount(DisplayPane).getComponent({ name: 'ElSlider' })
  for (const zoom of [1.21, 1.22, 1.23]) {
    slider.vm.$emit('update:modelValue', zoom)
    slider.vm.$emit('change', zoom)
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(asked).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1000)
  expect(asked).toHaveBeenCalledOnce()
  expect(slider.props('modelValue')).toBe(1.2)
  vi.useRealTimers()
})

it('keeps the skin that is in force when the user declines to restart', async () => {
  answerWith(false)
  const pane = mount(DisplayPane)
  const [black, white] = ['black', 'white'].map((skin) => pane.get<HTMLInputElement>(`input[value=${skin}]`))
  const other = black!.element.checked ? white : black
  await other!.setValue()
  await flushPromises()
  expect(other!.element.checked).toBe(false)
})

it('changes one common quantity of the user, and leaves what the order ticket has saved meanwhile', () => {
  $bus.putStorage('common-quantity', { hk: [100], us: [] })
  saveQuantity('us', 2, 50)
  expect(quantities.value).toMatchObject({ hk: [100], us: [null, null, 50] })
  saveQuantity('us', 2, undefined)
  expect(quantities.value.us).toEqual([])
  $bus.uuid = 'the next'
  expect(quantities.value).toEqual({})
})

it.each([
  ['of which it is not', {}, true],
  ['unless the broker has no other', { account_hide_login: true }, false],
])('tells of which login a password is, and %s', async (_, switches, hasOther) => {
  $bus.fucCfgData = { function: switches, extendData: {} }
  vi.spyOn(tradeApi, 'updateLoginPassword').mockResolvedValue(undefined)
  const told = vi.spyOn(messageBox, '$alert').mockReturnValue(new Promise(() => {}))
  const dialog = mount(ResetLoginPassword, { props: { visible: true } })
  await flushPromises()
  const form = dialog.getComponent({ name: 'ElForm' })
  for (const field of form.findAll('input')) await field.setValue('practice2')
  await form.trigger('submit')
  await vi.waitFor(() => expect(told).toHaveBeenCalled())
  for (const text of [form.text(), String(told.mock.lastCall![0])]) {
    expect(text).toContain('手機號')
    expect(text.includes('證券賬戶登錄')).toBe(hasOther)
  }
  dialog.unmount()
})
