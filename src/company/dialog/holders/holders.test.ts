/*
 * Checks how holders become pie slices, how a holder's kind of interest is found, and how two
 * reports are compared. The first two cases call plain functions with literal lists. The last one
 * replaces the network call with a spy that resolves to two reports, newest first.
 */
import { expect, it, vi } from 'vitest'
import type { HolderReport } from '../../../net/records/companyRecords'
import { newsBasicInfoApi } from '../../../net/calls/newsBasicInfoApi'
import { interestOf, loadHoldingChanges, majorHolders } from './holders'

it('gives all other holders one slice, and a holder of unknown size none', () => {
  // B has no slice of its own and stays within the rest: 100 - 40 - 20.5 = 39.5.
  const list = [{ name: 'A', proportion: 40 }, { name: 'B' }, { name: 'C', proportion: 20.5 }]
  expect(majorHolders(list)).toMatchObject([
    { name: 'A', value: 40 },
    { name: 'C', value: 20.5 },
    { name: '其他', value: 39.5 },
  ])
  expect(majorHolders([])).toEqual([])
})

it('tells what a bank holds from what it has sold short', () => {
  const topTen = [
    { investor: 'Bank', held_shares_volume: 500, hold_type: 1 },
    { investor: 'Bank', held_shares_volume: 20, hold_type: 0 },
  ]
  // The name fits both entries, so the number of shares has to decide between them.
  const interests = [500, 20].map((shares) => interestOf({ name: 'Bank', shares }, topTen))
  expect(interests).toEqual(['好倉', '淡倉'])
})

it('compares the holders of a mainland company with the report before', async () => {
  const report = (date: number, counts: Record<string, number>): HolderReport => ({
    date,
    holder: Object.entries(counts).map(([holder_name, holding_count]) => ({
      ...{ holder_name, holding_count },
      holding_rate: 1,
    })),
  })
  vi.spyOn(newsBasicInfoApi, 'tenHolders').mockResolvedValue({
    list: [report(20251231, { A: 50, B: 10 }), report(20250930, { A: 70 })],
  })
  // A goes from 70 to 50, hence -20. B is not in the earlier report, and its change is 0, not 10.
  expect(await loadHoldingChanges({ stock: 'sh600519', category: 1 })).toEqual({
    updated: '2025/12/31',
    list: [
      { name: 'A', shares: 50, change: -20, date: '2025-12-31' },
      { name: 'B', shares: 10, change: 0, date: '2025-12-31' },
    ],
  })
})
