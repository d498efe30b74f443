import {
  listOf,
  listOrNone,
  number,
  record,
  recordOrNone,
  valuesOrNone,
  type Check,
} from '../../core/checked'
import type { Scaled } from '../../core/price'
import type { SpreadLadder, SpreadTable } from '../../core/priceStep'
import { qdHttp } from '../http/clients'
import type { ConnectQuota } from './connectApi'
import type { KLineDirection, KlinePoint, KlineSeries, KLineType } from '../records/klineTypes'
import type {
  OptionChainQuery,
  OptionChainReply,
  OptionExpiryDate,
  OptionStatistics,
} from '../records/optionChain'
import type { DepthLevel, Tick } from '../push/quotePush'
import type { QuoteRow } from '../records/quoteRow'
import { withFigures } from '../push/readFigures'
import type { MarketBreadth, NightRow, RankRow } from '../records/rankRow'
import type {
  CapitalDistribution,
  CapitalTrend,
  OptionTickRequest,
  StatisticRequest,
  TickPage,
  TickRequest,
  TradeStatistic,
} from './stockTrades'
import type { WarrantQuery, WarrantRow } from '../records/warrantRow'

interface Stock {
  market: string
  symbol: string
}

/** A stock or a list under the code that its market gives it. */
interface Coded {
  market: string
  code: string
}

interface QuoteDetailRequest {
  ids: (Stock & { greyMarket?: number })[]
  /** Fields of the rows; absent: all. */
  props?: readonly string[]
  /** 0 delayed, 4 the best that the user's rights allow. */
  level: number
}

/** The quote of a company's other listing, against the one asked about. */
interface RelatedQuote {
  priceBase: number
  latestPrice: number
  netchng: number
  pctchng: number
}

/** Only the part is there that was asked for. */
interface RelatedQuotes {
  adr?: RelatedQuote & {
    /** What the receipt costs for each Hong Kong share. */
    convPrice: number
    relaNetchng: number
    relaPctchng: number
  }
  ah?: RelatedQuote & {
    /** By how much the Hong Kong share costs more, in hundredths of a percent. */
    premium: number
  }
}

/** One ranked list, such as "HK_ALL". */
export interface RankQuery extends Coded {
  from: number
  count: number
  level?: number
  sorttype: number
  sortdirection: 0 | 1
  pagedirection: 0
  /** Of the overnight list: 1 as the day has ranked the stocks, 4 as the night has. */
  session?: number
}

export interface RankResult {
  list: {
    data: MarketBreadth & {
      rankCode: string
      list?: RankRow[]
      /** In place of `list` in the overnight list. */
      nightList?: NightRow[]
      from?: number
    }
    level?: number
    showLevel?: number
  }[]
}

interface DepthRequest extends Stock {
  /** Exchange whose book it is: 1 NYSE Arca, 10 SGX. */
  type: number
  /** Levels on each side. */
  depth: number
}

export interface DepthAnswer {
  /** Best price first. */
  bid?: DepthLevel[]
  ask?: DepthLevel[]
}

interface KlineRequest extends Stock {
  type: KLineType
  direction: KLineDirection
  /** Digits YYYYMMDDHHmmssSSS: the bars before; absent: the newest. */
  start?: number | string
  count: number
  level: number
  greyMarket?: number
}

interface TimeSharingRequest extends Stock {
  days: 1 | 5
  level: number
  session?: number
  greyMarket?: number
}

interface TimeSharingDays extends Omit<KlineSeries, 'list'> {
  /** Trading days, oldest first; each in parts such as before, in and after the regular session. */
  data?: TimeSharingDay[]
}

interface TimeSharingDay {
  list: (Pick<KlineSeries, 'list'> & { type: number })[]
}

interface HistoryTickRequest extends Stock {
  /** The last trade of the page before; absent: the first page. */
  start?: number
  /** Its time, or the end of the day wanted, as the digits YYYYMMDDHHmmssSSS. */
  tradeTime: number | string
  count: number
  sortDirection: 0
  level: number
}

/** What a theoretical price is calculated from. Prices are in ten-thousandths, rates in percent. */
export interface OptionModel {
  strike_price: number
  spot_price: number
  implied_volatility: number
  risk_free_interest_rate: number
  call_flag: boolean
  /** The last day counts too. */
  to_expire_days?: number
  american_style: true
}

/** The price is in ten-thousandths, the others are plain numbers. */
export type OptionValue = Record<'theoretical_price' | 'delta' | 'gamma' | 'vega' | 'theta' | 'rho', number>

/** What the holders of a stock had paid at the end of a day. Rates are in hundredths of a percent. */
export interface PositionCostDay {
  /** The digits YYYYMMDD000000000, which may come as text. */
  tradeDay: number | string
  close: number
  avgCost: number
  /** The prices below and above the close at which most was bought. */
  supPosition: number
  pressPosition: number
  /** The prices between which 90 and 70 % of the shares were bought. */
  ninetyPer?: { beginPrice: number; endPrice: number }
  seventyPer?: { beginPrice: number; endPrice: number }
  /** How much of the wider span the narrower one takes. */
  chipCoincidence?: number
  /** Shares bought below the close. */
  winnerRate?: number
  /** How much was bought at which price, from the highest down. */
  column?: { price: number; vol: number }[]
}

interface PositionCostRequest {
  id: string
  /** A day and those before it; 0: the newest. */
  nextPageRef: number
  count: number
  rights: KLineDirection
}

interface PositionCosts {
  priceBase?: number
  list?: PositionCostDay[]
}

const service = qdHttp.createPrefix('/quotes-dataservice-app')

/** A stock that the service does not know has a row without a symbol. */
const quotes = withFigures(listOf(recordOrNone<QuoteRow>([], {}, ['market', 'symbol'])))

const bars = withFigures(listOrNone<KlinePoint>())
const scales = { priceBase: number, days: number, level: number, showLevel: number }
const series = { check: record({ list: bars }, scales) }
/** The parts of each day, and the points of each part. */
const days = listOrNone<TimeSharingDay>([], { list: listOrNone(['type'], { list: bars }) })

const ticks = { check: record({ list: withFigures(listOrNone<Tick>()) }, { priceBase: number }) }

const levels = valuesOrNone(record({ price: number as Check<unknown> as Check<Scaled>, size: number }))
const depth = { check: recordOrNone<DepthAnswer>([], { bid: levels, ask: levels }) }

/** Quotes, charts, rankings and lists. Prices are whole numbers, to be divided by 10 to the power of `priceBase`. */
export const quoteApi = {
  quoteDetail: service.post<QuoteDetailRequest, { list: QuoteRow[] }>('/api/v3/detail', {
    check: record({ list: quotes }),
  }),
  /** The other listing goes under `adr`, whatever it is. */
  extquote: service.post<{ main: Stock; adr: Stock }, RelatedQuotes>('/api/v2-2/extquote', {
    check: withFigures(recordOrNone()),
  }),
  spreadTable: service.get<{ market: string }, SpreadTable>('/api/v2-1/spreadtable', {
    check: record({
      priceBase: number,
      spreadTabe: listOrNone<SpreadLadder>([], { data: listOrNone(['from', 'to', 'value']) }),
    }),
  }),
  rankList: service.post<{ codelist: RankQuery[] }, RankResult>('/api/v2-2/rank', {
    check: recordOrNone([], {
      list: listOrNone(['level', 'showLevel'], {
        data: recordOrNone(['total', 'up', 'unchange', 'down', 'suspend', 'limitUp', 'limitDown', 'from'], {
          list: listOrNone(),
          // The place of a count tells whose it is.
          detail: valuesOrNone((count) => number(count) ?? 0),
        }),
      }),
    }),
  }),

  getKlineData: service.get<KlineRequest, Partial<KlineSeries>>('/api/v3/kline', series),
  timeSharing: service.get<TimeSharingRequest & { date: string }, KlineSeries>('/api/v3/timesharing', series),
  timeSharingV31: service.get<TimeSharingRequest, TimeSharingDays>('/api/v3-1/timesharing', {
    check: record({ data: days }, scales),
  }),

  /** Trades of a US option, newest first. */
  tick: service.get<OptionTickRequest, TickPage>('/api/v3/tick', ticks),
  /** Trades of anything else. */
  tickV31: service.post<TickRequest, TickPage>('/api/v3-1/tick', ticks),
  /** Trades of a day in the past, newest first. */
  historyTick: service.get<HistoryTickRequest, { list?: Tick[]; priceBase?: number }>(
    '/api/v1/historytick',
    ticks,
  ),
  depthOrderBook: service.post<DepthRequest & { merge: boolean }, DepthAnswer>(
    '/api/v1/depthorderbook',
    depth,
  ),
  depthChart: service.post<DepthRequest, DepthAnswer>('/api/v1/depthchart', depth),
  /** At which prices the holders of a stock have bought, day by day. */
  positionCost: service.get<PositionCostRequest, PositionCosts>('/api/v1/positioncost', {
    check: recordOrNone(['priceBase'], { list: withFigures(listOrNone()) }),
  }),

  /** Trades by price. */
  statistic: service.get<StatisticRequest, TradeStatistic>('/api/v1/statistic', {
    check: recordOrNone(
      [
        'priceBase',
        'avgTradePrice',
        'totalTradeCount',
        'totalTradeVol',
        'totalBidCount',
        'totalAskCount',
        'totalBothCount',
      ],
      { priceData: listOrNone(['tradePrice', 'bidSize', 'askSize', 'bothSize', 'volume', 'rate']) },
    ),
  }),
  /** Trading days as numbers YYYYMMDD. */
  statisticDays: service.get<{ market: string }, { list: number[] }>('/api/v1/statisticdays', {
    check: recordOrNone([], { list: valuesOrNone(number) }),
  }),
  statisticExchange: service.get('/api/v1/statisticexchange'),

  /** The minute trend of the flow of capital, newest first. */
  capflow: service.get<{ id: string; type: 0 }, CapitalTrend>('/api/v2-2/capflow', {
    check: recordOrNone([], { list: listOrNone(['netin', 'time']) }),
  }),
  /** How the flow of capital divides into large, middle and small orders. */
  minCapflow: service.get<{ id: string; type: 0 }, CapitalDistribution>('/api/v2/mincapflow', {
    check: recordOrNone(['price_base', 'in', 'out', 'netin', 'bin', 'min', 'sin', 'bout', 'mout', 'sout']),
  }),
  /** Today's quotas of Stock Connect, 1 southbound, 2 northbound. The place tells: through Shenzhen, then Shanghai. */
  scm: service.get<{ type: 1 | 2 }, { list: ConnectQuota[] }>('/api/v2-2/scm', {
    check: recordOrNone([], {
      list: valuesOrNone(recordOrNone(['netTurnover', 'posAmt', 'thresholdAmount', 'priceBase'])),
    }),
  }),

  warrants: service.post<WarrantQuery, { warrants?: WarrantRow[]; total?: number; from?: number }>(
    '/api/v2/warrants',
    { check: recordOrNone(['total', 'from'], { warrants: withFigures(listOrNone()) }) },
  ),
  warrantIssuer: service.get<object, { list: { id: number; name: string }[] }>('/api/v1/warrantissuer', {
    check: recordOrNone([], { list: listOrNone(['id']) }),
  }),

  optionDate: service.get<Coded, { list?: OptionExpiryDate[] }>('/api/v1/optiondate', {
    check: recordOrNone([], { list: listOrNone(['maturityDate', 'maturityPeriodType', 'remainingTime']) }),
  }),
  optionChain: service.get<
    OptionChainQuery & Pick<OptionExpiryDate, 'maturityDate' | 'maturityPeriodType'>,
    OptionChainReply
  >('/api/v2/optionchain', { check: recordOrNone(['priceBase'], { rowList: withFigures(listOrNone()) }) }),
  optionAggregate: service.get<Coded, { options?: OptionStatistics }>('/api/v1/optionaggregate', {
    check: recordOrNone([], { options: recordOrNone(['total', 'call', 'put']) }),
  }),
  optionCalculator: service.get<OptionModel, OptionValue>('/api/v1/optioncalculator', {
    check: recordOrNone(['theoretical_price', 'delta', 'gamma', 'vega', 'theta', 'rho']),
  }),
}
