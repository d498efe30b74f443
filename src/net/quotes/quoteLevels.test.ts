import { expect, it } from 'vitest'
import { quoteLevelsOf } from './quoteLevels'

const product = (productCode: number, actionCode?: string) => ({ productCode, actionCode })

it.each([
  { hk: undefined, level: 0 },
  { hk: product(2), level: 0 },
  { hk: product(3, '1'), level: 1 },
  { hk: product(3, '2'), level: 3 },
  { hk: product(4), level: 3 },
  { hk: product(16), level: 1 },
  { hk: product(99), level: undefined },
])('gives Hong Kong level $level for $hk', ({ hk, level }) => {
  expect(quoteLevelsOf({ quotationInfos: { hk } }).hkQuoteLevel).toBe(level)
})

it.each([
  { usa: undefined, level: 0 },
  { usa: product(0), level: 0 },
  { usa: product(1), level: 2 },
  { usa: product(23), level: 6 },
  { usa: product(99), level: undefined },
])('gives US level $level for $usa', ({ usa, level }) => {
  expect(quoteLevelsOf({ quotationInfos: { usa } }).usQuoteLevel).toBe(level)
})

it('goes on to the other markets and the best rights when there are none for the US', () => {
  expect(
    quoteLevelsOf({
      quotationInfos: { uso: product(1), usaArca: product(1), usaNation: product(1) },
      highestQuotationInfos: { hk: product(4), usaThree: product(1) },
    }),
  ).toEqual({
    hkQuoteLevel: 0,
    usQuoteLevel: 0,
    hsQuoteLevel: 2,
    usoQuoteLevel: 1,
    usArcaQuoteLevel: 2,
    usaThreeQuoteLevel: 0,
    usaNationQuoteLevel: 1,
    hkQuoteLevelHighest: 3,
    usQuoteLevelHighest: 0,
    usoQuoteLevelHighest: 0,
    usaThreeQuoteLevelHighest: 1,
  })
})

it('changes nothing without a word on the rights in force', () => {
  expect(quoteLevelsOf({ highestQuotationInfos: { hk: product(4) } })).toEqual({})
})
