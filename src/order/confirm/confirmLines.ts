import { $env } from '../../core/environment/env'
import { formatNumberComma } from '../../core/numbers'
import {
  CONDITION_TYPE_LIST,
  ENTRUST_SIDE_LIST,
  ENTRUST_TYPE,
  EXCHANGE_TYPE,
  isAtMarket,
  isCondition,
  isTwoWay,
  orderEntryTexts as t,
  ORDER_TYPE_LIST,
  ORDER_VALIDITY_LIST,
  SESSION_LIST,
  SHORT_SIDE_LIST,
} from '../../trade'
import { marginOf, type Draft } from '../submit/draft'

interface ConfirmLine {
  label: string
  value: string
  /** "active" in blue; "buy" also marks the side of a buy. */
  className?: string
  /** Small, below the value. */
  note?: string
}

export interface Confirmation {
  title: string
  lines: ConfirmLine[]
  /** Below the lines. */
  tips?: string
}

const labelIn = (list: readonly { value: unknown; label: string }[], value: unknown) =>
  list.find((item) => item.value === value)?.label ?? '--'

/** All that an order is, as it will be sent. */
export function confirmationOf(draft: Draft): Confirmation {
  const { entrustProp, entrustType, exchangeType } = draft
  const isOption = exchangeType === EXCHANGE_TYPE.USOP
  const isBuy = entrustType === ENTRUST_TYPE.BUY
  const type = isCondition(entrustProp) ? draft.entrustProp_sub : entrustProp
  const hasNoPrice = isAtMarket(type)
  const unit = isOption ? t.contracts : t.shares
  const inMoney = (value: string | number) =>
    formatNumberComma(value, { minDecimal: 2 }) + ($env.isLangEn ? ' ' : '') + draft.currency
  const margin = marginOf(draft)

  const stock = isOption
    ? [
        { label: t.optionCode, value: draft.stockCode },
        { label: t.optionName, value: draft.stockName },
      ]
    : [{ label: t.stockName, value: `${draft.stockName}(${draft.stockCode})` }]

  const condition = {
    label: t.conditionType,
    value: labelIn(CONDITION_TYPE_LIST, entrustProp),
    className: 'active',
  }
  const triggers = isTwoWay(entrustProp)
    ? [
        { label: t.takeProfitTrigger, value: inMoney(draft.entrustPrice) },
        { label: t.stopLossTrigger, value: inMoney(draft.conditionPrice) },
        { label: t.stopPrice, value: inMoney(draft.stopPrice) },
      ]
    : [{ label: t.conditionPrice, value: inMoney(draft.conditionPrice) }]

  const side = labelIn(draft.isShort ? SHORT_SIDE_LIST : ENTRUST_SIDE_LIST, entrustType)
  const lines: (ConfirmLine | false)[] = [
    ...stock,
    ...(isCondition(entrustProp) ? [condition, ...triggers] : []),
    {
      label: t.orderType,
      value: `${side}(${labelIn(ORDER_TYPE_LIST, type)})`,
      className: isBuy ? 'active buy' : 'active',
    },
    { label: t.entrustPrice, value: hasNoPrice ? t.atMarket : inMoney(draft.entrustPrice) },
    {
      label: t.entrustQuantity,
      value: formatNumberComma(draft.entrustAmount) + unit,
      note: margin.quantity
        ? `(${t.marginQuantity}：${formatNumberComma(margin.quantity)}${unit})`
        : undefined,
    },
    !hasNoPrice && {
      label: t.orderAmount,
      value: inMoney(draft.money),
      note: margin.money ? `(${t.marginAmount}：${inMoney(margin.money)})` : undefined,
    },
    { label: t.validity, value: labelIn(ORDER_VALIDITY_LIST, draft.orderType) },
    draft.hasSession && { label: t.extendedHours, value: labelIn(SESSION_LIST, draft.sessionType) },
    draft.orderType === 'GTD' && { label: t.expiryDate, value: draft.validDate },
  ]
  return {
    title: t.confirmOrder,
    lines: lines.filter((line) => !!line),
    tips: hasNoPrice ? t.marketOrderTips : undefined,
  }
}
