import { expect, it } from 'vitest'
import type { RankRow } from '../net/records/rankRow'
import { idOf, stockOf } from './listRow'

it('knows a row by what it has, not by fields without a value', () => {
  const row: RankRow = { trdMarket: 'hk', secuCode: '00001', chsNameAbbr: 'One' }
  const withEmpty = { ...row, mid: undefined, code: undefined }
  expect([stockOf(withEmpty), idOf(withEmpty)]).toEqual([row, 'hk00001'])
})
