import { flushPromises, mount } from '@vue/test-utils'
import { ElSelect } from 'element-plus'
import { beforeEach, expect, it, vi } from 'vitest'
import { tradeApi } from '../net/trade/tradeApi'
import ExchangeDialog from './ExchangeDialog.vue'

beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}))

it.each([
  ['is about the pair that the broker answers for', '0', ['2', '0'], false],
  ['exchanges no currency without a name', '7', ['2', '1'], true],
])('%s', async (_, targetCurrency, shown, isDisabled) => {
  const terms = { sourceCurrency: '2', targetCurrency }
  vi.spyOn(tradeApi, 'initCurrencyExchangePage').mockResolvedValue(terms as never)
  const dialog = mount(ExchangeDialog, { attachTo: document.body })
  await flushPromises()
  expect(dialog.findAllComponents(ElSelect).map((select) => select.props('modelValue'))).toEqual(shown)
  expect(document.querySelector<HTMLButtonElement>('.exchange .el-button')!.disabled).toBe(isDisabled)
  dialog.unmount()
})

it('never puts another pair in place of what the customer has seen or chosen', async () => {
  const answerWith = (sourceCurrency: string, targetCurrency: string) =>
    vi
      .spyOn(tradeApi, 'initCurrencyExchangePage')
      .mockResolvedValue({ sourceCurrency, targetCurrency } as never)
  answerWith('2', '1')
  const dialog = mount(ExchangeDialog, { attachTo: document.body })
  await flushPromises()
  const selects = dialog.findAllComponents(ElSelect)
  const shown = () => [
    ...selects.map((select) => select.props('modelValue')),
    document.querySelector<HTMLButtonElement>('.exchange .el-button')!.disabled,
  ]
  answerWith('2', '0')
  document.querySelector<HTMLButtonElement>('.icon-reload')!.click()
  await flushPromises()
  expect(shown()).toEqual(['2', '1', false])
  selects[0]!.vm.$emit('change', '1')
  await flushPromises()
  expect(shown()).toEqual(['1', '2', true])
  dialog.unmount()
})
