import { $bus } from '../core/session/bus'
import { getUsPrePostFlag } from '../core/session/usSession'
import type { QuoteRow } from '../net/records/quoteRow'
import type { MaxQuantities } from '../net/trade/orderApi'
import { ENTRUST_TYPE, EXCHANGE_TYPE, isCondition, isTwoWay, tradeSwitches } from '../trade'
import type { OrderForm } from './orderForm'
import { ticketTexts as t } from './texts'

/** The prices for which an order waits, under their names in the ticket. That of a two-way order is one of them. */
export function triggersOf({ entrustProp }: Pick<OrderForm, 'entrustProp'>) {
  if (isTwoWay(entrustProp))
    return [
      { name: 'entrustPrice', label: t.takeProfitTrigger },
      { name: 'conditionPrice', label: t.stopLossTrigger },
      { name: 'stopPrice', label: t.stopPrice },
    ] as const
  return isCondition(entrustProp) ? ([{ name: 'conditionPrice', label: t.trigger }] as const) : []
}

/** The user decides whether the order may trade outside the regular US session. */
export function hasSessionChoice(
  { exchangeType, entrustProp }: OrderForm,
  quote: Partial<QuoteRow> | undefined,
): boolean {
  if (exchangeType !== EXCHANGE_TYPE.US || entrustProp === 'LMT-NIGHT' || isCondition(entrustProp))
    return false
  const switches = tradeSwitches()
  const extended = getUsPrePostFlag(quote?.msInfo, 'us')
  if (switches.order_before_after_limit_us) return true
  if (switches.order_smart_before_after_limit_us) return !extended
  return !(switches.order_ban_after_limit_us && extended === 'after')
}

/** The account may sell the stock short. */
export function offersShortSelling({ exchangeType, entrustProp }: OrderForm): boolean {
  const switches = tradeSwitches()
  if (isCondition(entrustProp)) return false
  if (exchangeType === EXCHANGE_TYPE.USOP) return !!switches.option_shortselling_account_open
  if (exchangeType !== EXCHANGE_TYPE.US) return false
  const isForAccount = !!switches.order_us_short_account && $bus.currentAccount?.accountType === 'S'
  return !!switches.order_us_short || isForAccount
}

/** The order opens a short position, or closes one. As long as nobody knows, it is a plain one. */
export function isShortSale(form: OrderForm, quantities: Partial<MaxQuantities>): boolean {
  if (!offersShortSelling(form)) return false
  const { maxSellQty, shortSellQty, shortCloseQty } = quantities
  return form.entrustType === ENTRUST_TYPE.SELL ? maxSellQty === 0 && !!shortSellQty : !!shortCloseQty
}

/** Buying is first of all closing a short position: the ticket shows how much of it. */
export function closesShort(form: OrderForm, { holdQty }: Partial<MaxQuantities>): boolean {
  if (!offersShortSelling(form)) return false
  const isShortAccount = form.exchangeType === EXCHANGE_TYPE.US && !!tradeSwitches().order_us_short_account
  return isShortAccount || (holdQty ?? 0) < 0
}
