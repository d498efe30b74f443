import { either, listOrNone, recordOrNone, text, type Check } from '../../core/checked'
import type { AssetDetailRecord, PositionRecord } from './assetRecords'
import type {
  AnyOrderRecord,
  AttachedOrderRecord,
  ConditionOrderRecord,
  DealRecord,
  OrderDetailRecord,
  OrderRecord,
  TradeMarket,
} from './orderRecords'

const numbers = [
  'status',
  'entrustPrice',
  'entrustQty',
  'businessQty',
  'businessAvgPrice',
  'modifyFlag',
] as const satisfies (keyof AnyOrderRecord)[]

/** What a stock is called stands in questions too. A row that lacks it is shown all the same: it is the user's money. */
const ofStock = {
  market: either(text, () => '') as Check<TradeMarket>,
  symbol: either(text, () => '--'),
  symbolName: either(text, () => '--'),
}

const attached = listOrNone<AttachedOrderRecord>(
  [...numbers, 'cancelFlag', 'quickFlag', 'additionalFlag'],
  ofStock,
  ['orderId', 'additionalOrderId'],
)

/** An order is shown whatever came for those attached to it: it may be live. */
export const orders = listOrNone<OrderRecord>(
  [...numbers, 'cancelFlag', 'quickFlag'],
  { ...ofStock, additionalTodayEntrustList: either(attached, () => []) },
  ['orderId'],
)

export const conditionOrders = listOrNone<ConditionOrderRecord>(
  [
    'status',
    'entrustPrice',
    'entrustQty',
    'modifyFlag',
    'cancelFlag',
    'conditionType',
    'conditionPrice',
    'stopPrice',
    'entrustAmount',
    'exchangeType',
  ],
  ofStock,
  ['orderId'],
)

export const orderDetail = recordOrNone<OrderDetailRecord>([...numbers, 'entrustBalance', 'businessAmount'], {
  ...ofStock,
  market: text as Check<TradeMarket>,
})

export const deals = listOrNone<DealRecord>(
  ['businessAvgPrice', 'businessQty', 'businessBalance', 'businessNetBalance'],
  ofStock,
)

export const assetDetail = recordOrNone<AssetDetailRecord>([], {
  cashDetailList: listOrNone(),
  holdInfoList: listOrNone<PositionRecord>(['greyFlag'], ofStock),
})
