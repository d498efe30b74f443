import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { configApi } from '../../net/calls/configApi'
import InputPhone from './InputPhone.vue'

it.each([
  ['852 60000001', '60000001'],
  ['852-8526 0001', '85260001'],
  ['6000 0001', '60000001'],
])('typed key by key, %s is %s', async (keys, phoneNumber) => {
  vi.spyOn(configApi, 'getCountryArea').mockResolvedValue({ commonCountry: [], othersCountry: [] })
  const field = mount(InputPhone, {
    props: {
      areaCode: '852',
      phoneNumber: '',
      'onUpdate:phoneNumber': (phoneNumber: string) => field.setProps({ phoneNumber }),
    },
  })
  const input = field.get('input')
  for (const key of keys) {
    await input.setValue(input.element.value + key)
    await flushPromises()
  }
  expect(field.props('phoneNumber')).toBe(phoneNumber)
})
