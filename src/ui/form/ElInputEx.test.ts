import { mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import ElInputEx from './ElInputEx.vue'

it('keeps a text selected that changes by itself, and leaves the caret where the user has put it', async () => {
  const field = mount(ElInputEx, { props: { modelValue: '1,200' }, attachTo: document.body })
  const { element } = field.get('input')
  const selected = () => element.value.slice(element.selectionStart!, element.selectionEnd!)
  const change = async (modelValue: string) => {
    await field.setProps({ modelValue })
    await nextTick()
  }
  field.vm.focus()
  expect(selected()).toBe('1,200')
  await change('1200')
  expect(selected()).toBe('1200')

  element.setSelectionRange(2, 2)
  await change('1300')
  expect(selected()).toBe('')
})
