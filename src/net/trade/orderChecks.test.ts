/*
 * Pins how rows from the broker are read: placeholders stand in for missing names, and incomplete
 * rows stay.
 */
import { expect, it } from 'vitest'
import { assetDetail, orders } from './orderChecks'

it('reads the numbers of orders and of what is attached to them, also from text, and loses no order', () => {
  const numbers = { status: '10', entrustPrice: '97.50', cancelFlag: '0' }
  // This id is beyond 2 to the power of 53, where numbers stop being exact, so it has to stay
  // text.
  const sent = { orderId: '900719925474099301', market: 'HK', symbol: '00001', symbolName: 'One', ...numbers }
  const read = { ...sent, status: 10, entrustPrice: 97.5, cancelFlag: 0 }
  expect(orders([{ ...sent, additionalTodayEntrustList: [sent] }, sent])).toEqual([
    { ...read, additionalTodayEntrustList: [read] },
    { ...read, additionalTodayEntrustList: [] },
  ])
  // Text in place of the attached list must not cost the order itself.
  expect(orders([{ ...sent, additionalTodayEntrustList: '' }])).toHaveLength(1)
  const nameless = { market: '', symbol: '--', symbolName: '--' }
  expect(orders([numbers])).toMatchObject([nameless])
  expect(assetDetail({ holdInfoList: [{ currentAmount: 5 }] })?.holdInfoList).toMatchObject([nameless])
  expect(orders(undefined)).toEqual([])
})
