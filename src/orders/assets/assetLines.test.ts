import { Decimal } from 'decimal.js'
import { expect, it } from 'vitest'
import type { AssetDetailRecord } from '../../net/trade/assetRecords'
import type { LivePosition } from '../positions/useLivePositions'
import { accountLines } from './assetLines'

const position = (currency: string, value: number) => {
  const amount = new Decimal(value)
  const worth = { value: amount, previous: amount, mortgage: amount, profit: amount, today: amount }
  return { market: 'hk', currency, worth } as LivePosition
}

it('shows what has no exchange rate in its own currency, beside the sum', () => {
  const record = { asset: '9000', cashBalance: '100', exchangeRateMap: { USDHKD: '7.8' } } as unknown
  const read = (...positions: LivePosition[]) =>
    accountLines(record as AssetDetailRecord, positions, 'HKD').map(({ value }) => value)

  const [assets, , value] = read(position('HKD', 1000), position('USD', 10))
  expect([assets, value]).toEqual(['1,178.00', '1,078.00'])
  const [all, , values] = read(position('HKD', 1000), position('SGD', 5.5))
  expect([all, values]).toEqual(['9,000.00', '1,000.00 港幣  5.50 SGD'])
})
