import { $bus } from '../core/session/bus'

type ValiditySwitch = `order_time_${'gtc' | 'gtd' | 'fok' | 'fak'}_${'hk' | 'us' | 'ashare'}`

type ConditionSwitch =
  `${'ayers' | 'hs'}_condition_${'rises_to_trigger_price' | 'falls_to_trigger_price' | 'stop_loss_call' | 'twoway_limit_order'}`

/** What a broker can switch on for trading. "cn" and "ashare" stand for Shanghai and Shenzhen together. */
export interface TradeFunctionSwitches extends Partial<Record<ValiditySwitch | ConditionSwitch, boolean>> {
  // Order types
  order_limit_hk?: boolean
  order_normal_limit_hk?: boolean
  order_limit_us?: boolean
  order_limit_cn?: boolean
  order_market_hk?: boolean
  order_market_us?: boolean
  order_bidding_hk?: boolean
  order_bidding_limit_hk?: boolean
  order_special_limit_hk?: boolean
  order_nighttrading_us?: boolean

  // Condition orders: in each market, and whether they may stand until a date
  condition_hkmkt?: boolean
  condition_usmkt?: boolean
  condition_cnmkt?: boolean
  condition_gtdorder?: boolean

  /** US extended hours are offered at every hour, whatever the next two say. */
  order_before_after_limit_us?: boolean
  /** They are offered only during the regular session and the night. */
  order_smart_before_after_limit_us?: boolean
  /** Only the hours before the regular session are offered. */
  order_ban_after_limit_us?: boolean

  // Short selling
  order_us_short?: boolean
  /** For accounts of type S. */
  order_us_short_account?: boolean
  option_shortselling_account_open?: boolean

  /** The depth book of US ARCA in the ticket. */
  stock_arcabook?: boolean

  // Markets in which accounts trade
  trade_account_hk?: boolean
  trade_account_us?: boolean
  trade_account_cn?: boolean
  /** B shares, funds, bonds, and virtual assets of two exchanges. */
  trade_account_b?: boolean
  trade_account_of?: boolean
  trade_account_bonds?: boolean
  trade_account_osl?: boolean
  trade_account_hashkey?: boolean
  option_account_open?: boolean
  option_stock_op?: boolean

  /** Positions of which nothing is left are not shown. */
  hide_zeroposition?: boolean
  available_purchase_loan?: boolean
}

/** The switches as they stand now. One that is missing is off. */
export const tradeSwitches = (): TradeFunctionSwitches => $bus.fucCfgData.function
