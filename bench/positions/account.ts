/*
 * Plays the account side of the server with fixed positions and orders. Both lists are made once,
 * when the module loads, and the same objects go out with each answer. The sums agree: 500
 * positions at 1,050 are 525,000, which with 475,000 in cash makes the 1,000,000 of assets.
 */
import type { AssetDetailRecord, PositionRecord } from '../../src/net/trade/assetRecords'
import type { OrderRecord } from '../../src/net/trade/orderRecords'

export const POSITIONS = 500
const ORDERS = 1000

/**
 * Places wrap around: 0 gives 00001, 499 gives 00500 and 500 gives 00001 again. So each position
 * has two of the 1,000 orders.
 */
const codeOf = (place: number) => String((place % POSITIONS) + 1).padStart(5, '0')

/**
 * Cost prices run from 10 to 10.6 in steps of 0.1, so at a value of 1,050 for 100 shares the
 * profits range from 50 down to -10.
 */
const holdInfoList = Array.from({ length: POSITIONS }, (_, i) => {
  const position: Partial<PositionRecord> = {
    market: 'HK',
    symbol: codeOf(i),
    symbolName: `Stock ${i}`,
    currency: 'HKD',
    currentAmount: '100',
    preAmount: '100',
    multiplier: '1',
    costPrice: String(10 + (i % 7) / 10),
    marketValue: '1050',
    preMarketValue: '1050',
    clearProfit: '0',
    holdingBalance: '0',
    todayDeltaIn: '0',
    todayDeltaOut: '0',
    todayProfitVar: '1',
    holdProfitVar: '0',
  }
  return position
})

const orders = Array.from({ length: ORDERS }, (_, i) => {
  const order: Partial<OrderRecord> = {
    orderId: String(i),
    market: 'HK',
    symbol: codeOf(i),
    symbolName: `Stock ${i}`,
    status: 1,
    statusName: 'Working',
    entrustSide: 'B',
    entrustPrice: 10,
    entrustQty: 100,
    entrustProp: 'LMT',
    modifyFlag: 1,
    cancelFlag: 1,
  }
  return order
})

/** The broker's answers; those about quotes are not his. */
export function accountAnswer(path: string): unknown {
  if (path.includes('stock-order-today-list')) return orders
  // Undefined marks a path that this function has no answer to.
  if (!path.includes('query-asset-detail')) return undefined
  const record: Partial<AssetDetailRecord> = {
    asset: '1000000',
    cashBalance: '475000',
    cashDetailList: [],
    exchangeRateMap: {},
    holdInfoList: holdInfoList as PositionRecord[],
  }
  return record
}
