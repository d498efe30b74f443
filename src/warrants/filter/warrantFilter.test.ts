import { expect, it } from 'vitest'
import { emptyForm, findInvalidRange, toWarrantFilter, type FilterForm } from './warrantFilter'

it.each<[string, Partial<FilterForm>, object]>([
  ['an untouched form', {}, {}],
  [
    'exact bounds',
    { strike_price: { low: '1.005', up: '9' } },
    { strike_price: { low: 10_050, up: 90_000 } },
  ],
  [
    'bounds without a digit before or after the point',
    { call_price: { low: '.5', up: '1.' } },
    {
      call_price: { low: 5000, up: 10_000 },
    },
  ],
  ['a range with one bound', { exchange_ratio: { low: '1', up: '' } }, {}],
  ['an open end', { to_expire_date: 4 }, { to_expire_date: { low: 12, up: 0 } }],
  [
    'a band',
    { premium: 2, outstanding_ratio: 2 },
    {
      premium: { low: 300, up: 600 },
      outstanding_ratio: { low: 300_000, up: 500_000 },
    },
  ],
])('asks by %s', (_, part, ranges) => {
  const filter = toWarrantFilter({ ...emptyForm(), ...part })
  expect(filter).toEqual({ filter: { issuer: 0, type: 0, moneyness: 0, ...ranges } })
})

it('compares bounds as numbers', () => {
  const strikes = (low: string, up: string) =>
    findInvalidRange({ ...emptyForm(), strike_price: { low, up }, call_price: { low: '2', up: '1' } })
  expect([strikes('9', '10'), strikes('5', '5'), strikes('5', '3')]).toEqual([
    'call_price',
    'call_price',
    'strike_price',
  ])
})
