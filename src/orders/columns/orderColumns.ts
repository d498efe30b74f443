import { $env } from '../../core/environment/env'
import { formatPriceByType } from '../../core/texts/formatters'
import { formatNumberComma } from '../../core/numbers'
import type { ConditionOrderRecord, OrderRecord } from '../../net/trade/orderRecords'
import { isAtMarket, orderEntryTexts, ORDER_VALIDITY_LIST, tradeSwitches } from '../../trade'
import type { TableBaseColumn } from '../../ui/table/tableBaseColumn'
import { isBeingCancelled } from '../actions/cancelling'
import { isAttached } from '../lists/attachedRows'
import { SESSION_TYPE_LABELS } from '../statuses'
import { tradeTexts as t } from '../texts'
import { codeCell, codeWidth, filledText, longWidth, nameCell, nameColumn, priceText } from './cells'

/** What the user can do with an order. */
export type OrderAction = 'detail' | 'update' | 'cancel'

type AnyOrder = OrderRecord | ConditionOrderRecord

export const sideWord = (side: string) => ({ B: t.buy, S: t.sell })[side] ?? ''

export const orderTypeName = ({
  tradePeriod,
  entrustPropName,
}: Pick<AnyOrder, 'tradePeriod' | 'entrustPropName'>) =>
  tradePeriod === 'NT' ? orderEntryTexts.nightLimit : entrustPropName

export const validityName = (validity: string) =>
  (ORDER_VALIDITY_LIST.find(({ value }) => value === validity) ?? ORDER_VALIDITY_LIST[0]!).label

export const orderPrice = (order: AnyOrder) =>
  isAtMarket(order.entrustProp) ? orderEntryTexts.atMarket : priceText(order.entrustPrice, order)

function validityText({ orderValidity, orderExpiryDate }: AnyOrder): string {
  const name = validityName(orderValidity)
  return orderValidity === 'GTD' && orderExpiryDate ? `${name}: ${orderExpiryDate}` : name
}

/** The columns that all lists of orders have, with the row's buttons before them. */
const shared = {
  name: {
    ...nameColumn,
    format: (order: AnyOrder) => (isAttached(order) ? ['└ ', ...nameCell(order)] : nameCell(order)),
  },
  status: {
    key: 'statusName',
    label: t.status,
    format: (order: AnyOrder) => (isBeingCancelled(order) ? t.cancelling : order.statusName),
  },
  symbol: { key: 'symbol', label: t.symbol, width: codeWidth, className: 'cell-center', format: codeCell },
  side: {
    key: 'entrustSide',
    label: t.direction,
    format: ({ entrustSide }: AnyOrder) => sideWord(entrustSide),
  },
  price: { key: 'entrustPrice', label: t.entrustPrice, format: orderPrice },
  quantity: {
    key: 'entrustQty',
    label: t.entrustVolume,
    format: ({ entrustQty }: AnyOrder) => formatNumberComma(entrustQty),
  },
  type: { key: 'entrustProp', label: orderEntryTexts.orderType, format: orderTypeName },
  placed: { key: 'createTime', label: t.entrustTime, width: 150 },
  updated: { key: 'updateTime', label: t.updateTime, width: 150 },
  validity: { key: 'orderValidity', label: orderEntryTexts.validity, width: 160, format: validityText },
}

/** The further ones of orders that went to an exchange. */
const exchanged = {
  averagePrice: {
    key: 'businessAvgPrice',
    label: t.averageDealPrice,
    width: longWidth,
    format: (order: OrderRecord) => priceText(order.businessAvgPrice, order),
  },
  filled: {
    key: 'businessQty',
    label: t.completed,
    format: ({ businessQty }: OrderRecord) => filledText(businessQty),
  },
  market: {
    key: 'marketName',
    label: t.marketType,
    format: ({ market, marketName }: OrderRecord) =>
      $env.isLangEn ? market.toUpperCase() : marketName || '--',
  },
  orderId: { key: 'orderId', label: t.orderId, width: 180, className: 'cell-center' },
  account: { key: 'accountCode', label: t.account, className: 'cell-center' },
  remark: { key: 'rejectReason', label: t.remark, width: 200 },
}

const sortable = <Column extends object>(column: Column) => ({ ...column, hasSort: true })

const updateButton = { key: 'update', btnName: t.amendOrder, className: 'blueClass' }
const cancelButton = { key: 'cancel', btnName: t.withdrawOrder, className: 'grayClass' }

const canAmend = (order: OrderRecord) => !!order.modifyFlag && !isBeingCancelled(order)
const canCancel = (order: AnyOrder) => !!order.cancelFlag && !isBeingCancelled(order)

const todayButtons = (order: OrderRecord) => [
  ...(canAmend(order) ? [updateButton] : []),
  ...(canCancel(order) ? [cancelButton] : []),
]

/** Asked for with each table, as a column follows the broker's switches. */
export const todayOrderColumns = (): TableBaseColumn<OrderRecord>[] => [
  {
    key: 'operateBtnList',
    label: t.operate,
    width: !$env.isLangEn ? 80 : $env.isQuelvar ? 120 : 100,
    operateBtnList: todayButtons,
    operateList: (order) => [
      { btnName: t.details, btnTag: 'detail' },
      ...todayButtons(order).map(({ key, btnName }) => ({ btnName, btnTag: key })),
    ],
  },
  shared.name,
  sortable(shared.status),
  sortable(shared.symbol),
  sortable(shared.side),
  {
    ...sortable(shared.price),
    canStep: (order) => canAmend(order) && !isAtMarket(order.entrustProp),
  },
  sortable(exchanged.averagePrice),
  { ...sortable(shared.quantity), label: t.entrustQuantity, canStep: canAmend },
  sortable(exchanged.filled),
  sortable(shared.type),
  {
    key: 'tradePeriod',
    label: tradeSwitches().order_ban_after_limit_us ? t.preMarket : orderEntryTexts.extendedHours,
    hasSort: true,
    format: ({ tradePeriod }) => SESSION_TYPE_LABELS[tradePeriod ?? ''] ?? '--',
  },
  sortable(shared.placed),
  sortable(shared.updated),
  sortable(shared.validity),
  sortable(exchanged.market),
  sortable(exchanged.orderId),
  sortable(exchanged.account),
  exchanged.remark,
]

/** The names of two columns are those under which users have them stored. */
export const historyColumns = (): TableBaseColumn<OrderRecord>[] => [
  {
    key: 'operateBtnList',
    label: t.operate,
    width: 80,
    operateBtnList: () => [{ key: 'detail', btnName: t.details, className: 'blueClass' }],
  },
  shared.name,
  shared.status,
  shared.symbol,
  shared.side,
  shared.price,
  exchanged.averagePrice,
  shared.quantity,
  { ...exchanged.filled, name: 'businessAmount' },
  shared.type,
  { ...shared.placed, name: 'strategyEnddate' },
  shared.updated,
  exchanged.market,
  exchanged.orderId,
  exchanged.account,
  exchanged.remark,
]

export const conditionColumns = (): TableBaseColumn<ConditionOrderRecord>[] => [
  {
    key: 'operateBtnList',
    label: t.operate,
    width: 60,
    operateBtnList: (order) => (canCancel(order) ? [cancelButton] : []),
  },
  shared.name,
  sortable(shared.status),
  sortable(shared.symbol),
  sortable(shared.side),
  sortable(shared.price),
  sortable(shared.quantity),
  { key: 'conditionTypeDesc', label: t.conditionType, hasSort: true },
  {
    key: 'conditionPrice',
    label: t.condition,
    width: 150,
    hasSort: true,
    format: (order) =>
      order.conditionPrice ? t.priceReaches + formatPriceByType(order.conditionPrice, 1, order.market) : '--',
  },
  sortable(shared.type),
  {
    key: 'entrustAmount',
    name: 'entrustTotalMoney',
    label: t.entrustAmount,
    hasSort: true,
    format: (order) =>
      isAtMarket(order.entrustProp)
        ? '--'
        : formatNumberComma(formatPriceByType(order.entrustAmount, 1, order.market)),
  },
  sortable(shared.placed),
  sortable(shared.updated),
  shared.validity,
]
