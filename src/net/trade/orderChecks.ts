import { either, listOrNone, recordOrNone, text, type Check } from '../../core/checked'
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

/** It stands in questions too. */
const symbolName = either(text, () => '--')

const attached = listOrNone<AttachedOrderRecord>([...numbers, 'cancelFlag', 'quickFlag', 'additionalFlag'])

/** An order is shown whatever came for those attached to it: it may be live. */
export const orders = listOrNone<OrderRecord>([...numbers, 'cancelFlag', 'quickFlag'], {
  symbolName,
  additionalTodayEntrustList: either(attached, () => []),
})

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
  { symbolName },
)

export const orderDetail = recordOrNone<OrderDetailRecord>([...numbers, 'entrustBalance', 'businessAmount'], {
  symbolName,
  market: text as Check<TradeMarket>,
})

export const deals = listOrNone<DealRecord>(
  ['businessAvgPrice', 'businessQty', 'businessBalance', 'businessNetBalance'],
  { symbolName },
)
