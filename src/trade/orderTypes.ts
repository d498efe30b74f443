import { $env } from '../core/environment/env'
import { EXCHANGE_TYPE, type ExchangeType } from './codes'
import type { TradeFunctionSwitches } from './functionSwitches'
import { orderEntryTexts as t } from './orderEntryTexts'

const { HK, US, SH, SZ, USOP } = EXCHANGE_TYPE

/** As the ticket names them. "LMT-NIGHT" is sent as "LMT" with the trade period of the night. */
export type OrderType = 'ELMT' | 'LMT' | 'MKT' | 'AM' | 'AL' | 'SP' | 'LMT-NIGHT'

export interface OrderTypeItem {
  value: OrderType
  label: string
  /** The market sets its price, not the customer. */
  isAtMarket?: true
  /** It cannot stand for longer than a day. */
  isForDay?: true
  /** Also for the grey market. */
  greyFlag?: true
  /** Where it can be offered at all. */
  market: readonly ExchangeType[]
  /**
   * Whether it is offered in one of these markets. `conditionType`: the condition that the order is to wait for.
   * `isNightStock`: the stock trades at night too, or the order is being amended.
   */
  moreCondition(
    exchangeType: ExchangeType,
    switches: TradeFunctionSwitches,
    conditionType?: ConditionType,
    isNightStock?: boolean,
  ): boolean
}

export const ORDER_TYPE_LIST: readonly OrderTypeItem[] = [
  {
    value: 'ELMT',
    label: t.enhancedLimit,
    market: [HK],
    moreCondition: (_, switches) => !!switches.order_limit_hk,
  },
  {
    value: 'LMT',
    label: t.limit,
    greyFlag: true,
    market: [HK, US, SH, SZ, USOP],
    moreCondition(exchangeType, switches) {
      if (exchangeType === USOP) return true
      if (exchangeType === HK) return !!switches.order_normal_limit_hk
      return !!(exchangeType === US ? switches.order_limit_us : switches.order_limit_cn)
    },
  },
  {
    value: 'MKT',
    label: t.market,
    isAtMarket: true,
    isForDay: true,
    market: [US, HK, USOP],
    moreCondition(exchangeType, switches, conditionType) {
      if ($env.isQuelvar) return false
      if (exchangeType === USOP) return true
      if (exchangeType === US) return !!switches.order_market_us && !isTwoWay(conditionType)
      return !!switches.order_market_hk && !isCondition(conditionType)
    },
  },
  {
    value: 'AM',
    label: t.auctionMarket,
    isAtMarket: true,
    isForDay: true,
    market: [HK],
    moreCondition: (_, switches, conditionType) => !!switches.order_bidding_hk && !isCondition(conditionType),
  },
  {
    value: 'AL',
    label: t.auctionLimit,
    isForDay: true,
    market: [HK],
    moreCondition: (_, switches) => !!switches.order_bidding_limit_hk,
  },
  {
    value: 'SP',
    label: t.specialLimit,
    market: [HK],
    moreCondition: (_, switches) => !!switches.order_special_limit_hk,
  },
  {
    value: 'LMT-NIGHT',
    label: t.nightLimit,
    isForDay: true,
    market: [US],
    moreCondition: (_, switches, _conditionType, isNightStock) =>
      !!switches.order_nighttrading_us && !!isNightStock,
  },
]

const itemOf = (type: unknown) => ORDER_TYPE_LIST.find(({ value }) => value === type)

/** An order of this type has no price of its own. */
export const isAtMarket = (type: unknown) => !!itemOf(type)?.isAtMarket

export const isForDay = (type: unknown) => !!itemOf(type)?.isForDay

/** Orders that wait for a price: those of one trading system have the codes from 30, of the other from 40. */
export const CONDITION_TYPE_LIST = [
  { value: 30, label: t.risesTo, funcConfigKey: 'ayers_condition_rises_to_trigger_price' },
  { value: 31, label: t.fallsTo, funcConfigKey: 'ayers_condition_falls_to_trigger_price' },
  { value: 32, label: t.stopOrChase, funcConfigKey: 'ayers_condition_stop_loss_call' },
  { value: 33, label: t.twoWayLimit, funcConfigKey: 'ayers_condition_twoway_limit_order' },
  { value: 40, label: t.risingMarket, funcConfigKey: 'hs_condition_rises_to_trigger_price' },
  { value: 41, label: t.fallingMarket, funcConfigKey: 'hs_condition_falls_to_trigger_price' },
  { value: 42, label: t.stopOrFollow, funcConfigKey: 'hs_condition_stop_loss_call' },
  { value: 43, label: t.takeProfitOrStop, funcConfigKey: 'hs_condition_twoway_limit_order' },
] as const

export type ConditionType = (typeof CONDITION_TYPE_LIST)[number]['value']

/** The order waits for a price. */
export const isCondition = (type: unknown): type is ConditionType =>
  CONDITION_TYPE_LIST.some(({ value }) => value === type)

/** It takes a profit or stops a loss, whichever comes first. */
export const isTwoWay = (type: unknown): type is 33 | 43 => type === 33 || type === 43

export const ORDER_VALIDITY_LIST = [
  { value: 'DAY', label: t.day, funcConfigKey: 'order_time_day' },
  { value: 'GTC', label: t.goodTillCancelled, funcConfigKey: 'order_time_gtc' },
  { value: 'GTD', label: t.goodTillDate, funcConfigKey: 'order_time_gtd' },
  { value: 'FOK', label: t.fillOrKill, funcConfigKey: 'order_time_fok' },
  { value: 'FAK', label: t.fillAndKill, funcConfigKey: 'order_time_fak' },
] as const

/** Whether the broker takes orders of this validity in a market of the quote service. For a day he always does. */
export function offersValidity(
  { value, funcConfigKey }: (typeof ORDER_VALIDITY_LIST)[number],
  market: string,
  switches: TradeFunctionSwitches,
): boolean {
  const suffix = market === 'sh' || market === 'sz' ? 'ashare' : market
  return value === 'DAY' || !!switches[`${funcConfigKey}_${suffix}` as keyof TradeFunctionSwitches]
}
