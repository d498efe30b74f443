import { flushPromises, mount } from '@vue/test-utils'
import { ElSelect } from 'element-plus'
import { expect, it, vi } from 'vitest'
import { tradeApi } from '../net/trade/tradeApi'
import CashTransferDialog from './CashTransferDialog.vue'

it('never offers to move money from an account to itself', async () => {
  const list = ['1', '2'].map((fundAccount) => ({ fundAccount, accountType: 'C', withdrawBalance: 9 }))
  vi.spyOn(tradeApi, 'initCashTransferPage').mockResolvedValue({ list })
  const dialog = mount(CashTransferDialog, { attachTo: document.body })
  await flushPromises()
  document.querySelector<HTMLButtonElement>('.icon-toggle')!.click()
  const selects = dialog.findAllComponents(ElSelect)
  selects[0]!.vm.$emit('update:modelValue', '1')
  await flushPromises()
  expect(selects.map((select) => select.props('modelValue'))).toEqual(['1', '2', '1'])
  dialog.unmount()
})
