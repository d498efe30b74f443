import { mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { afterEach, expect, it } from 'vitest'
import { isReached } from '../../core/input/isReached'
import ElSelector from './ElSelector.vue'

const stocks = [
  { value: 1, label: '<b>Harbour</b>', market: 'hk' },
  { value: '1', label: 'Eastbank', market: 'us' },
]

function open(props: object) {
  return mount(ElSelector<(typeof stocks)[number]>, {
    props: { list: stocks, ...props },
    attachTo: document.body,
  })
}
const fieldText = () => document.querySelector('.el-select__placeholder')?.textContent

afterEach(() => void (document.body.innerHTML = ''))

it('gives the value, then the whole record', async () => {
  const selector = open({ modelValue: 1, clearable: true })
  await nextTick()
  expect(fieldText()).toBe('<b>Harbour</b>')

  document.querySelectorAll<HTMLElement>('.el-selector-poper li')[1]!.click()
  expect(selector.emitted()).toMatchObject({ 'update:modelValue': [['1']], change: [[stocks[1]]] })
  selector.unmount()
})

it('leads a choice by mouse on to the button of its form, which then has Enter', async () => {
  document.body.innerHTML = '<form><div></div><button type="submit"></button></form>'
  const selector = mount(ElSelector, { props: { list: stocks }, attachTo: 'form div' })
  await nextTick()
  const [entry] = document.querySelectorAll<HTMLElement>('.el-selector-poper li')
  entry!.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true }))
  entry!.click()
  await nextTick()
  let isItsOwn = false
  document.querySelector('button')!.onkeydown = (event) => (isItsOwn = isReached(event))
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }))
  expect(isItsOwn).toBe(true)
  selector.unmount()
})

it('shows the label that a new list gives to the value', async () => {
  const selector = open({ modelValue: 1 })
  await selector.setProps({ list: [{ ...stocks[0]!, label: 'Harbour Technology' }] })
  await nextTick()
  expect(fieldText()).toBe('Harbour Technology')
  selector.unmount()
})
