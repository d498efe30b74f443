import { expect, it } from 'vitest'
import type { WarrantFacts } from '../../net/records/companyRecords'
import { changeText, factsOf, proportionText, reportOf } from './companyFacts'
import { warrantFacts } from './warrantFacts'

it('tells a company by the records of either kind of market', () => {
  expect(
    factsOf({ profile: { comp_name: 'A', listed_date: '20200106', industry_pctchng: -250 } }),
  ).toMatchObject({
    name: 'A',
    listed: '2020-01-06',
    chairman: '--',
    industryChange: -250,
  })
  expect(factsOf({ profile: { company_name: 'B', list_date: '2013-09-25 00:00:00' } })).toMatchObject({
    name: 'B',
    listed: '2013-09-25',
  })
  expect(reportOf([{ main_business: '', crncy_code: 'CNY', report_period: '20251231' }])).toEqual({
    currency: 'CNY',
    year: '2025',
  })
  expect(reportOf([{ main_business: '', trading_curr_name: 'HKD', year: 2025 }])).toEqual({
    currency: 'HKD',
    year: '2025',
  })
})

it('writes changes as they are and shares from whichever field has one', () => {
  const changes = [125, 120, -3, 0, undefined, 999999.999999].map(changeText)
  expect(changes.join(' ')).toBe('1.25% 1.2% -0.03% -- -- --')
  expect(proportionText({ proportion: 0, business_income_rate: 12.3456 })).toBe('12.35%')
  expect(proportionText({ proportion: 999999.999999 })).toBe('--')
})

it.each([
  ['warrant', 50102, 13],
  ['bull or bear contract', 50103, 14],
  ['inline warrant', 50104, 11],
])('tells the terms that a %s has', (_, type3, count) => {
  const facts = { warrant_character: 6, exercise_price: 2.5, ent_ratio: 999999.999999 } as WarrantFacts
  facts.days_remain = 1
  const rows = warrantFacts(facts, type3)
  expect(rows).toHaveLength(count)
  expect(rows.at(-1)!.text).toBe('0天')
  expect(rows.find(({ label }) => label === '換股比率')!.text).toBe('')
  if (type3 !== 50104) expect(rows.map(({ text }) => text)).toEqual(expect.arrayContaining(['牛證', '2.500']))
})
