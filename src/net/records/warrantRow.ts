/** From `low` to below `up`; 0 leaves that end open. */
export interface WarrantRange {
  low: number
  up: number
}

/** Which warrants, and bull and bear contracts, are wanted. A number of 0 asks for all. */
export interface WarrantFilter {
  /** Symbol of the underlying. */
  security_code?: string
  filter?: { issuer?: number; type?: number; moneyness?: number } & Partial<
    Record<
      | 'to_expire_date'
      | 'strike_price'
      | 'exchange_ratio'
      | 'call_price'
      | 'implied_volatility'
      | 'leverage_ratio'
      | 'premium'
      | 'outstanding_ratio',
      WarrantRange
    >
  >
}

/** `type` of a filter. */
export const WarrantType = { all: 0, call: 1, put: 2, bull: 3, bear: 4, inline: 6 } as const

export interface WarrantQuery extends WarrantFilter {
  market: string
  from: number
  count: number
  sort_type: number
  /** 1 from the largest, 0 from the smallest. */
  sort_direction: 0 | 1
  page_direction: 0
}

/** Money and ratios in ten-thousandths. */
type ScaledField =
  | 'latest_price'
  | 'price_change'
  | 'turnover'
  | 'strike_price'
  | 'call_price'
  | 'price_floor'
  | 'price_ceiling'
  | 'outstanding_ratio'
  | 'implied_volatility'
  | 'effective_leverage'
  | 'leverage_ratio'
  | 'exchange_ratio'

/** Hundredths of a percent. */
type PercentField =
  'price_change_rate' | 'premium' | 'moneyness' | 'to_call_price' | 'to_price_floor' | 'to_price_ceiling'

/** `expire_date` has the digits YYYYMMDD. */
export type WarrantField = ScaledField | PercentField | 'volume' | 'score' | 'expire_date'

export interface WarrantRow extends Partial<Record<WarrantField, number>> {
  code: string
  name: string
  /** The list's own market; the server leaves it out. */
  market: string
}
