import { listOrNone, number, recordOrNone, text, valuesOrNone, type Check } from '../../core/checked'
import type { Scaled } from '../../core/price'
import { qdHttp } from '../http/clients'

/** A part of some turnover, in hundredths of a percent and in money. */
export interface TurnoverShare {
  ratio?: number
  amount?: Scaled
}

export type ContractKind = 'call' | 'put' | 'bull' | 'bear'

/** How the day's turnover of the whole market divides. Every share is one of the whole market. */
export type WarrantCbbcAmount = {
  market: string
  priceBase: number
  /** The digits YYYYMMDDHHmm, and more. */
  latestTime: number
} & Record<'warrant' | 'cbbc' | 'other' | 'longPos' | 'shortPos' | ContractKind, TurnoverShare>

/** One day of some kinds of contracts. */
interface DerivativeStat {
  /** It begins with the digits YYYYMMDD. */
  date: number
  hsiLatestPrice: Scaled
  /** Of the market's turnover, in hundredths of a percent. */
  derivativePercent: number
  derivativeTurnover: Scaled
}

export interface WarrantCbbcStats {
  lastUpdateTime: number
  priceBase?: number
  /** Newest first. */
  stats?: DerivativeStat[]
}

/** An underlying with what is traded of its contracts. */
export interface NetInflowRow {
  asset: {
    market: string
    secuCode: string
    name: string
    priceBase: number
    turnover: Scaled
    /** Of its warrants, and the share of the calls. */
    subPutTurnover?: Scaled
    subPercent?: number
    /** Of its bull and bear contracts, and the share of the bulls, whatever the name says. */
    bullBearTurnover?: Scaled
    bearPercent?: number
  }
}

/** A contract that stands for its kind. All its figures have its own scale. */
export interface TopContract {
  market: string
  symbol: string
  name: string
  priceBase: number
  exercisePrice: Scaled
  /** Of bull and bear contracts. */
  recoveryPrice?: Scaled
  gearing?: Scaled
  /** Of warrants. */
  impliedVolatility?: Scaled
  effectiveGearing?: Scaled
}

/** The amounts of `rise` and `fall` are in ten-thousandths. */
export type WarrantCbbcTop = { [Kind in ContractKind]?: TopContract | null } & {
  rise?: TurnoverShare | null
  fall?: TurnoverShare | null
}

/** By what underlyings are ranked: the trading of their warrants, or of their bull and bear contracts. */
export const InflowRank = { warrants: 7, cbbcs: 8 } as const

interface InflowQuery {
  sortRule: number
  count: number
  from: number
  pageDirection: 0
  sortDirection: 1
  sorttype: 1
}

interface OfUnderlying {
  market: string
  symbol: string
}

export interface CallPriceRanges {
  priceBase: number
  /** The widths by which call prices can be put together. */
  range?: Scaled[]
  /** Each begins with the digits YYYYMMDD, the newest first. */
  date?: (number | string)[]
}

/** What the public holds of the contracts whose call prices lie in one range. */
export interface StreetGoodsCell {
  prcLower: Scaled
  prcUpper: Scaled
  /** In hundredths of a futures contract, as the two-sided change of the day. */
  outstanding: number
  change: number
  heavyCargo?: boolean
  maxIncrease?: boolean
}

export interface StreetGoodsDetails {
  date: number
  /** Hundredths of a percent. */
  bullRatio: number
  bearRatio: number
  close: Scaled
  priceBase: number
  bullCell?: StreetGoodsCell[]
  bearCell?: StreetGoodsCell[]
}

const derivatives = qdHttp.createPrefix('/quotes-derivative-app')
const cbbcs = qdHttp.createPrefix('/quotes-cbbc')

const share = recordOrNone<TurnoverShare>(['ratio', 'amount'])
const cells = listOrNone<StreetGoodsCell>(['prcLower', 'prcUpper', 'outstanding', 'change'])

/** Statistics of Hong Kong's warrants, and bull and bear contracts. */
export const derivativeApi = {
  fetchWarrantcbbcTop: derivatives.get<OfUnderlying, WarrantCbbcTop>('/api/v1/warrantcbbc/top', {
    check: recordOrNone(),
  }),
  fetchWarrantcbbcAmount: derivatives.get<{ market: string }, WarrantCbbcAmount>(
    '/api/v1/warrantcbbc/amount',
    {
      check: recordOrNone(['priceBase', 'latestTime'], {
        warrant: share,
        cbbc: share,
        other: share,
        longPos: share,
        shortPos: share,
        call: share,
        put: share,
        bull: share,
        bear: share,
      }),
    },
  ),
  fetchWarrantcbbcStatHistory: derivatives.post<{ types: readonly number[] }, WarrantCbbcStats>(
    '/api/v1/warrantcbbc/stathistory',
    {
      check: recordOrNone(['lastUpdateTime', 'priceBase'], {
        stats: listOrNone(['date', 'hsiLatestPrice', 'derivativePercent', 'derivativeTurnover']),
      }),
    },
  ),
  fetchWarrantcbbcNetInflowRank: derivatives.get<InflowQuery, { data?: NetInflowRow[] }>(
    '/api/v1/warrantcbbc/netinflowrank',
    {
      check: recordOrNone([], {
        data: listOrNone([], {
          asset: recordOrNone([
            'priceBase',
            'turnover',
            'subPutTurnover',
            'subPercent',
            'bullBearTurnover',
            'bearPercent',
          ]),
        }),
      }),
    },
  ),
  callPriceRanges: cbbcs.get<OfUnderlying, CallPriceRanges>('/api/v1/ranges', {
    check: recordOrNone(['priceBase'], {
      range: valuesOrNone(number as Check<unknown> as Check<Scaled>),
      date: valuesOrNone(text),
    }),
  }),
  /** `range` in money, `date` as YYYYMMDD000000. */
  streetGoodsDetails: cbbcs.get<OfUnderlying & { range: number; date: number }, StreetGoodsDetails>(
    '/api/v1/details',
    {
      check: recordOrNone(['date', 'bullRatio', 'bearRatio', 'close', 'priceBase'], {
        bullCell: cells,
        bearCell: cells,
      }),
    },
  ),
}
