import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import InputPassword from './InputPassword.vue'

it('shows what was typed, but never a password that was filled in', async () => {
  const field = mount(InputPassword, {
    props: {
      modelValue: 'remembered',
      'onUpdate:modelValue': (modelValue: string) => field.setProps({ modelValue }),
    },
  })
  const input = field.get('input')
  const canBeShown = () => field.find('.el-input__password').exists()
  expect(canBeShown()).toBe(false)

  input.trigger('beforeinput')
  input.setValue(`${input.element.value}x`)
  await field.vm.$nextTick()
  expect([field.props('modelValue'), canBeShown()]).toEqual(['x', true])

  for (const key of ' y ') {
    input.element.value += key
    await input.trigger('input')
    await field.vm.$nextTick()
  }
  expect(field.props('modelValue')).toBe('x y') // cut off at its ends alone

  await field.setProps({ modelValue: 'remembered' })
  expect(canBeShown()).toBe(false)
})
