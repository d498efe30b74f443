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
  ['int', '1,200.00', 'insertFromPaste', '1200'],
  ['int', '12.00', 'insertText', '1200'],
  ['float4', '１0。5', 'insertText', '10.5'],
  ['float4', '.', 'insertText', '0.'],
] as const)('reads as %s %j by %s as %s', async (kind, text, inputType, kept) => {
  const field = mount(ElInputEx, { props: { inputType: kind } })
  const { element } = field.get('input')
  await new Promise((resolve) => setTimeout(resolve, 5)) // no event counts from the moment of mounting
  element.value = text
  element.dispatchEvent(new InputEvent('input', { inputType }))
  expect(field.emitted('update:modelValue')).toEqual([[kept]])
})
