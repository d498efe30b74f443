import { formatNumberComma } from '../../core/numbers'
import { makeI18n } from '../../core/texts/texts'
import type { OrderDetailRecord } from '../../net/trade/orderRecords'
import { isAtMarket, orderEntryTexts } from '../../trade'
import { orderTypeName, validityName } from '../columns/orderColumns'
import { currencyName } from '../currencies'

const t = makeI18n({
  status: ['最新状态', '最新狀態', 'Status'],
  currency: ['币种', '幣種', 'Currency'],
  amount: ['委托金额', '委託金額', 'Amount'],
  time: ['委托时间', '委託時間', 'Entrusted Time'],
  counterBroker: ['对手经纪商', '對手經紀商', 'Counterparty broker'],
  validity: ['有效期', '有效期', 'Valid Date'],
  expiryDate: ['到期日', '到期日', 'Expiration Date'],
  direction: ['委托方向', '委託方向', 'Direction'],
  shortSell: ['沽空', '沽空', 'Short Sell'],
  contracts: ['张', '張', 'contract(s)'],
  failReason: ['失败原因', '失敗原因', 'Failure Reason'],
  averagePrice: ['成交均价', '成交均價', 'Average Transaction Price'],
  filled: ['成交数量', '成交數量', 'Transactions Amount'],
  filledAmount: ['成交金额', '成交金額', 'Transaction Price'],
  fees: ['费用合计', '費用合計', 'Total Charge'],
})

type Line = [label: string, value: string]

const FAILED = 31
/** Filled or cancelled, as a whole or in part. */
const ENDED_OR_FILLED = [20, 28, 29, 30]

/** An order in full. `brokerNameOf`: the short name behind a broker's number, once it is known. */
export function detailLines(order: OrderDetailRecord, brokerNameOf: (code: string) => string): Line[] {
  const quantity = formatNumberComma(order.entrustQty)
  const unit = order.market.toUpperCase() === 'OP' ? t.contracts : orderEntryTexts.shares
  const isBuy = order.entrustSide === 'B'
  const counterBroker = (isBuy ? order.sellBrokerCode : order.buyBrokerCode) ?? ''
  const side = { B: orderEntryTexts.buy, S: orderEntryTexts.sell }[order.entrustSide] ?? '--'
  const atMarket = isAtMarket(order.entrustProp) && orderEntryTexts.atMarket

  return [
    [t.status, order.statusName],
    [orderEntryTexts.orderType, orderTypeName(order)],
    [t.currency, currencyName(order.currency)],
    [orderEntryTexts.entrustQuantity, `${quantity} ${unit}`],
    [orderEntryTexts.entrustPrice, atMarket || formatNumberComma(order.entrustPrice)],
    [t.amount, atMarket ? `${atMarket} * ${quantity}` : formatNumberComma(order.entrustBalance)],
    [t.time, order.createTime],
    [t.counterBroker, `${counterBroker || '--'} ${brokerNameOf(counterBroker)}`],
    [t.validity, validityName(order.orderValidity)],
    ...(order.orderValidity === 'GTD' ? [[t.expiryDate, order.orderExpiryDate ?? '--'] as Line] : []),
    [t.direction, order.shortSell === 'Y' ? `${side}(${t.shortSell})` : side],
  ]
}

/** What came of the order, or why it failed. Nothing before that. */
export function resultLines(order: OrderDetailRecord): Line[] | undefined {
  if (order.status === FAILED) return [[t.failReason, order.failReason || '--']]
  if (!ENDED_OR_FILLED.includes(order.status)) return undefined
  return [
    [t.averagePrice, formatNumberComma(order.businessAvgPrice)],
    [t.filled, formatNumberComma(order.businessQty)],
    [t.filledAmount, formatNumberComma(order.businessAmount)],
    [t.fees, order.entrustFee || '--'],
  ]
}
