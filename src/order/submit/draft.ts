import { Decimal } from 'decimal.js'
import type { MaxQuantities, SmartOrderRequest, StockOrderRequest } from '../../net/trade/orderApi'
import type { TradePeriod } from '../../net/trade/orderRecords'
import { tradeApi } from '../../net/trade/tradeApi'
import { ENTRUST_TYPE, EXCHANGE_TYPE, isCondition, isTwoWay, tradeMarketOf } from '../../trade'
import { hasPrice, placedType, type OrderForm } from '../orderForm'

/** An order as it stood on screen when the user pressed the button. It is confirmed, sent and never changed. */
export interface Draft extends Readonly<OrderForm> {
  readonly currency: string
  readonly money: string
  readonly isGrey: boolean
  readonly isShort: boolean
  /** The ticket shows whether the order may trade outside the regular US session. */
  readonly hasSession: boolean
  readonly quantities: Partial<MaxQuantities>
}

/** What a buy goes beyond the cash: it is taken on margin. */
export function marginOf({ entrustType, entrustAmount, money, quantities }: Draft) {
  const { maxBuyQty } = quantities
  if (entrustType === ENTRUST_TYPE.SELL || !maxBuyQty || !entrustAmount || entrustAmount <= maxBuyQty)
    return { quantity: 0, money: 0 }
  const quantity = new Decimal(entrustAmount).minus(maxBuyQty)
  const share = quantity.times(money || 0).div(entrustAmount)
  return { quantity: quantity.toNumber(), money: share.toDecimalPlaces(2).toNumber() }
}

function tradePeriodOf(draft: Draft): TradePeriod | undefined {
  const { exchangeType, entrustProp, hasSession, sessionType, isGrey } = draft
  if (exchangeType !== EXCHANGE_TYPE.US) return isGrey ? 'G' : undefined
  if (entrustProp === 'LMT-NIGHT') return 'NT'
  return hasSession ? sessionType : 'N'
}

/** The one request of a draft, and the way to send it. */
export function requestOf(draft: Draft) {
  const { entrustProp, orderType } = draft
  const fields = {
    entrustPrice: hasPrice(draft) ? draft.entrustPrice : 0,
    entrustProp: placedType(draft)!,
    entrustQty: draft.entrustAmount!,
    entrustSide: draft.entrustType === ENTRUST_TYPE.SELL ? ('S' as const) : ('B' as const),
    market: tradeMarketOf(draft.exchangeType),
    symbol: draft.stockCode,
    orderValidity: orderType,
    orderExpiryDate: orderType === 'GTD' ? draft.validDate : null,
  }
  if (isCondition(entrustProp)) {
    const request: SmartOrderRequest = {
      ...fields,
      conditionPrice: draft.conditionPrice,
      conditionType: entrustProp,
      stopPrice: isTwoWay(entrustProp) ? draft.stopPrice : undefined,
    }
    return { request, send: () => tradeApi.smartOrderCreate(request) }
  }
  const request: StockOrderRequest = {
    ...fields,
    shortSell: draft.isShort ? 'Y' : 'N',
    tradePeriod: tradePeriodOf(draft),
  }
  return { request, send: () => tradeApi.stockOrderCreate(request) }
}
