/*
 * Checks that the pager of the exercise records keeps its page and total while a page loads and
 * after that fails.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { ElPagination } from 'element-plus'
import { expect, it, vi } from 'vitest'
import { tradeApi } from '../../net/trade/tradeApi'
import ExerciseRecords from './ExerciseRecords.vue'

it('keeps its pager while another page comes, and when it does not', async () => {
  const ask = vi.spyOn(tradeApi, 'optionExerciseApplyPage').mockResolvedValueOnce({ list: [], total: 45 })
  const records = mount(ExerciseRecords, { global: { stubs: { TableBase: true } } })
  await flushPromises()
  const pager = () => records.getComponent(ElPagination)

  let fail = () => {}
  // Held open until fail is called, so the pager can be looked at both before and after the
  // rejection.
  ask.mockReturnValueOnce(new Promise((_, reject) => (fail = () => reject(new Error()))))
  pager().vm.$emit('update:currentPage', 3)
  await flushPromises()
  expect(pager().props()).toMatchObject({ currentPage: 3, total: 45 })
  fail()
  await flushPromises()
  expect(pager().props()).toMatchObject({ currentPage: 3, total: 45 })
})
