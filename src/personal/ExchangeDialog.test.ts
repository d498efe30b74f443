import { flushPromises, mount } from '@vue/test-utils'
import { ElSelect } from 'element-plus'
import { expect, it, vi } from 'vitest'
import { tradeApi } from '../net/tradeApi'
import ExchangeDialog from './ExchangeDialog.vue'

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
