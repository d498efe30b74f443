/**
 * What the services tell about a company and its shares. The fields of mainland companies often have other names
 * than those of Hong Kong, the US and Singapore. Changes are in hundredths of a percent, shares in percent.
 */
export interface CompanyProfile {
  profile?: Partial<MainlandProfile & OtherProfile> & { chairman?: string; main_business?: string }
  /** Mainland companies only. */
  conception?: { conception_name: string; conception_pctchng: number }[]
  maincompbus?: CompositionRow[]
  maincomparea?: CompositionRow[]
  /** Hong Kong, the US and Singapore. */
  toptenshareholders?: ShareholderRow[]
  /** Mainland companies. */
  holder?: HolderSummary
}

interface MainlandProfile {
  comp_name: string
  /** YYYYMMDD */
  listed_date: string
  comp_brief: string
  industry_name: string
  industry_pctchng: number
}

interface OtherProfile {
  company_name: string
  list_date: string
  company_brief_text: string
  industry_desc: string
  pctchng: number
}

/** Revenue of one business or one region. The first business row names currency and period for all. */
export interface CompositionRow {
  main_business: string
  /** Mainland companies, others. */
  business_income?: number
  operating_income?: number
  proportion?: number
  /** In place of `proportion` where that is missing. */
  business_income_rate?: number
  crncy_code?: string
  report_period?: string
  trading_curr_name?: string
  year?: number | string
}

export interface ShareholderRow {
  investor: string
  held_shares_volume: number
  proportion?: number
  business_income_rate?: number
  /** 0 short, 1 long. */
  hold_type?: number
  shareholding_change?: number
  info_source?: string
}

export interface HolderSummary {
  holder_num: number
  holding_each: number
  top_share_holder_name: string
  top_share_holding_rate: number
  /** Pledged shares. */
  pledge_num: number
  /** Of the ten largest holders, of the ten largest among the free shares, of institutions. */
  share_holding_rate: number
  float_holding_rate: number
  organ_holding_rate: number
}

/** Shares of Hong Kong, the US and Singapore. Dates are texts to be shown as they are. */
export interface SecurityActions {
  dividend?: { statements: string; exdate: string; div_payable_date: string }[]
  buyback?: {
    back_date: string
    buy_back_sum: number
    buy_back_money: number
    currency_type_desc: string
  }[]
  /** The text of a split begins with "拆", that of a consolidation with another character. */
  splitshare?: { statements: string; dir_deci_publ_date: string; effect_date: string }[]
}

export interface MainlandDividend {
  ex_desc: string
  ex_date: string
  div_payout_date: string
}

export interface MainlandBuyback {
  /** YYYYMMDD */
  ann_dt: string
  buy_back_sum: number
  buy_back_money: number
  top_price: number
  floor_price: number
  crncy_name: string
}

export interface WarrantFacts {
  secu_code: string
  secu_name: string
  target_name: string
  issuer: string
  /** 1 call, 2 put, 3 bull, 4 bear, 6 bull too. */
  warrant_character: number
  /** 1 in cash, 2 in shares, 99 otherwise. */
  settlement_mode: number
  exercise_price?: number
  price_ceiling?: number
  price_floor?: number
  recovery_price?: number
  ent_ratio: number
  issue_vol: number
  listed_date: string
  last_trade_day: string
  maturity_date: string
  /** Today counts too. */
  days_remain: number
}

/** Who held a mainland company at the end of a period. */
export interface HolderReport {
  /** YYYYMMDD */
  date: number | string
  holder?: { holder_name: string; holding_count: number; holding_rate: number }[]
}

/** Who holds a Hong Kong company, and who has bought or sold. */
export interface ShareholderDetail {
  holdDetail?: { holderName: string; holdSum: number; holdRatio: number; endDate: string }[]
  holdChange?: { holderName: string; holdSumChange: number; holdSum: number; endDate: string }[]
}

/** What large holders bought and sold on a day, and the share's prices of that day. */
export interface HoldingTrade {
  date: number
  add: number
  sub: number
  open: number
  close: number
}

/** Of Hong Kong companies. */
export interface BuybackDetail {
  currencyType: string
  backDate: string
  buyBackSum: number
  buyBackMoney: number
  highPrice: number
  lowPrice: number
  /** Since the company may buy, and as a part of its shares. */
  cumuBuyBackSum: number
  cumuBuyBackSumRatio: number
}

/** Of Hong Kong companies. */
export interface SplitDetail {
  dirDeciPublDate?: string
  effectDate?: string
  statements?: string
  decideDate?: string
  tempTradeBeginDate?: string
  /** When old and new shares trade side by side. */
  simuTradeBeginDate?: string
  simuTradeEndDate?: string
  process?: string
  newParValue?: number | string
  tempShareCode?: string
  tempShareAbbr?: string
  newTradeUnit?: number | string
  shareAfterEffect?: number
}
