import { mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import ElInputEx from './ElInputEx.vue'

it('keeps what is selected of a text that changes by itself, and leaves the caret where the user has put it', async () => {
  const field = mount(ElInputEx, { props: { modelValue: '1,200' }, attachTo: document.body })
  const { element } = field.get('input')
  const selected = () => element.value.slice(element.selectionStart!, element.selectionEnd!)
  const change = async (modelValue: string) => {
    await field.setProps({ modelValue })
    await nextTick()
  }
  element.focus()
  element.select()
  await change('1200')
  expect(selected()).toBe('1200')

  for (const [end, left] of [
    [4, '00'],
    [2, ''],
  ] as const) {
    element.setSelectionRange(2, end)
    await change(`1${end}00`)
    expect(selected()).toBe(left)
  }
})

it.each([
  ['1,200.00', 'insertFromPaste', 0, '1200', '1200'],
  ['100.5', 'insertText', 0, '100.', '100'],
  ['000', 'deleteContentForward', 0, '000', '0'],
  ['99999', 'insertText', 0, '5000', '5000'],
  [' 88.5 ', 'insertFromPaste', 4, '88.5', '88.5'],
  ['1.234,5', 'insertFromPaste', 4, '1234.5', '1234.5'],
  ['12,5', 'insertFromPaste', 4, '12.5', '12.5'],
  ['1,250', 'insertFromPaste', 4, '1250', '1250'],
  ['.5', 'insertText', 4, '.5', '0.5'],
  ['0,985', 'insertFromPaste', 4, '0.985', '0.985'],
  ['1,250', 'insertText', 0, '1250', '1250'],
  ['１２．５', 'insertFromPaste', 4, '12.5', '12.5'],
  ['184.1\t5', 'insertFromPaste', 4, '184.1', '184.1'],
  ['0.1234', 'insertFromPaste', (figure: number) => (figure < 1 ? 4 : 3), '0.1234', '0.1234'],
  ['1.1234', 'insertFromPaste', (figure: number) => (figure < 1 ? 4 : 3), '1.123', '1.123'],
])(
  '%j by %s with %s decimals stands as %j and means %s',
  async (text, inputType, decimals, shown, figure) => {
    const field = mount(ElInputEx, {
      props: {
        decimals,
        most: 5000,
        modelValue: '',
        'onUpdate:modelValue': (modelValue) => field.setProps({ modelValue }),
      },
    })
    const { element } = field.get('input')
    await new Promise((resolve) => setTimeout(resolve, 5)) // no event counts from the moment of mounting
    element.value = text
    element.dispatchEvent(new InputEvent('input', { inputType }))
    await nextTick()
    expect([element.value, field.props('modelValue')]).toEqual([shown, figure])
  },
)

it('keeps a marked figure when a key is pressed that is no part of one', () => {
  const { element } = mount(ElInputEx, {
    props: { decimals: 3, market: 12, modelValue: '12.5' },
  }).get('input')
  const isTaken = (data: string) =>
    element.dispatchEvent(
      new InputEvent('beforeinput', { data, inputType: 'insertText', cancelable: true, bubbles: true }),
    )
  expect(['+', 'a', '3', '.', '。', ','].map(isTaken)).toEqual([false, false, true, true, true, true])
})
