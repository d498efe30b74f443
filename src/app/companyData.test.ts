import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { useOptionalStore } from '../core/session/optional'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { companyData, findCompany, toggleCompanyData } from './companyData'

const underlingSec = { market: 'hk', symbol: '00700' }

it.each<[string, Partial<QuoteRow>, string | undefined]>([
  ['a stock stands for itself', { type1: 1 }, 'hk12345'],
  ['a warrant leads to its underlying', { type1: 5, type3: 50102, underlingSec }, 'hk00700'],
  ['an option leads to its underlying', { type1: 5, type3: 50401, underlingSec }, 'hk00700'],
  ['a warrant on nothing known stands for itself', { type1: 5, type3: 50102 }, 'hk12345'],
  [
    'another security keeps to itself, whatever underlies it',
    { type1: 5, type3: 50101, underlingSec },
    'hk12345',
  ],
  ['an index has no company', { type1: 6 }, ''],
  ['no data exist', { type1: 1, qtType: 5 }, undefined],
])('%s', (_, part, company) => {
  expect(findCompany({ market: 'hk', symbol: '12345', ...part })).toBe(company)
})

it('stays closed and says why when it cannot be known whose data to show', async () => {
  setActivePinia(createPinia())
  useOptionalStore().UPDATE_OPTIONAL_STOCKID('hk13000')
  vi.spyOn(quoteApi, 'quoteDetail').mockRejectedValue({ msg: 'No connection' })
  const told = vi.fn()
  $bus.$on('show-message', told)
  await toggleCompanyData()
  expect(companyData.showDialog).toBe(false)
  expect(told).toHaveBeenCalledWith('No connection')
})
