import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { $t, type Text } from '../core/texts/texts'
import type { AnyOrderRecord } from '../net/trade/orderRecords'
import {
  CONDITION_TYPE_LIST,
  EXCHANGE_TYPE,
  EXCHANGE_TYPE_TO_MARKET,
  isCondition,
  isForDay,
  offersValidity,
  ORDER_TYPE_LIST,
  ORDER_VALIDITY_LIST,
  tradeSwitches,
  type ConditionType,
  type ExchangeType,
  type OrderType,
  type TradeFunctionSwitches,
} from '../trade'

const { HK, US, SH, SZ } = EXCHANGE_TYPE

/** What decides about the choices of an order, beside broker and account. */
export interface Circumstances {
  /** Undefined: no orders are taken for the stock, or there is none. */
  exchangeType?: ExchangeType
  /** The stock trades on the grey market today. */
  isGrey?: boolean
  /** It trades in the US night session too. */
  isNightStock?: boolean
  /** The order that is being amended: its type and validity stay. */
  order?: AnyOrderRecord
}

/** The type under which the ticket shows an order: one of the night session is sent as a plain limit order. */
export const typeOfOrder = ({ tradePeriod, entrustProp }: AnyOrderRecord) =>
  (tradePeriod === 'NT' ? 'LMT-NIGHT' : entrustProp) as OrderType

/** The order types on offer, or with a condition those that can wait for it. */
export function offeredOrderTypes(
  { exchangeType, isGrey, isNightStock, order }: Circumstances,
  conditionType?: ConditionType,
) {
  if (order) return ORDER_TYPE_LIST.filter(({ value }) => value === typeOfOrder(order))
  if (exchangeType === undefined) return []
  if (isGrey && exchangeType === HK) return ORDER_TYPE_LIST.filter(({ greyFlag }) => greyFlag)
  const isAtNight = isNightStock && !conditionType
  return ORDER_TYPE_LIST.filter(
    ({ market, moreCondition }) =>
      market.includes(exchangeType) && moreCondition(exchangeType, tradeSwitches(), conditionType, isAtNight),
  )
}

const CONDITION: Text = ['（条件单）', '（條件單）', ' (Condition)']

const marketSwitch: Partial<Record<ExchangeType, keyof TradeFunctionSwitches>> = {
  [HK]: 'condition_hkmkt',
  [US]: 'condition_usmkt',
  [SH]: 'condition_cnmkt',
  [SZ]: 'condition_cnmkt',
}

/** Accounts for short selling and for options trade by plain orders of the day. */
const isSpecialAccount = () => ['S', 'U'].includes(String($bus.currentAccount?.accountType))

/** The conditions for which an order can wait. */
export function offeredConditions({ exchangeType, isGrey, order }: Circumstances) {
  const key = exchangeType !== undefined && marketSwitch[exchangeType]
  const switches = tradeSwitches()
  if (!key || !switches[key] || isGrey || order || !$bus.currentAccount || isSpecialAccount()) return []
  return CONDITION_TYPE_LIST.filter(({ funcConfigKey }) => switches[funcConfigKey]).map((item) => ({
    ...item,
    label: item.label + $t(CONDITION),
  }))
}

/** How long an order of this type or condition may stand. */
export function offeredValidities(
  { exchangeType, order }: Circumstances,
  type: OrderType | ConditionType | undefined,
) {
  if (order) return ORDER_VALIDITY_LIST.filter(({ value }) => value === (order.orderValidity || 'DAY'))
  if ($env.isQuelvar) return ORDER_VALIDITY_LIST.filter(({ value }) => ['DAY', 'GTC', 'GTD'].includes(value))
  const isDayOnly =
    exchangeType === undefined || exchangeType === EXCHANGE_TYPE.USOP || isSpecialAccount() || isForDay(type)
  const switches = tradeSwitches()
  return ORDER_VALIDITY_LIST.filter((item) => {
    if (item.value === 'DAY') return true
    if (isDayOnly) return false
    if (isCondition(type)) return item.value === 'GTD' && !!switches.condition_gtdorder
    return offersValidity(item, EXCHANGE_TYPE_TO_MARKET[exchangeType], switches)
  })
}
