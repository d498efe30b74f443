import { $bus } from '../../core/session/bus'
import { listOrNone, recordOrNone } from '../../core/checked'
import { chinaClock } from '../../core/texts/dates'
import { idOf } from '../../core/session/stockId'
import { useSelfStockStore } from '../../core/session/selfStock'
import { qdHttp } from '../http/clients'

/** Which stocks signals are asked for, by the number that the setting `stareWaterfallType` keeps. */
export const signalScopes: readonly Pick<SignalQuery, 'type' | 'subType'>[] = [
  { type: 0, subType: 0 }, // Hong Kong
  { type: 1, subType: 0 }, // US
  { type: 2, subType: 0 }, // mainland stocks that Stock Connect trades
  { type: 3, subType: 5 }, // the watch list, which is sent along
  { type: 3, subType: 4 }, // the user's positions
]

export const WATCH_LIST_SCOPE = 3

interface SignalQuery {
  type: number
  subType: number
  count: number
  /** Both of the signal after which the list begins; "0" and 0: the newest. */
  strSeqNum: string
  unixTime: number
  useStrSeqNum: true
  /** Stock ids. */
  stockList?: string[]
}

export interface SignalEntry {
  /** Market and symbol in one. */
  stockCode: string
  stockName: string
  signalName: string
  /** 1 rise, -1 fall, else neither. */
  color: number
  /** JSON text of an object: what there is to say, in order. */
  describe: string
  strSeqNum: string
  unixTime: number
}

/** Unusual movements of stocks, newest first. */
export const signalList = qdHttp.post<SignalQuery, { list?: SignalEntry[] }>(
  '/quotes-smart/api/v2/signal/list',
  { check: recordOrNone([], { list: listOrNone(['color', 'unixTime'], {}, ['strSeqNum']) }) },
)

/** A signal as the screens show it, and as windows send it to one another. */
export interface SignalItem extends Omit<SignalEntry, 'describe'> {
  describe: Record<string, string | number>
  /** Tells signals apart. */
  unitKey: string
  symble: string
  formatDate: string
  detail: string
}

export function readSignal(entry: SignalEntry): SignalItem {
  const { stockCode, strSeqNum, unixTime } = entry
  const describe = JSON.parse(entry.describe) as SignalItem['describe']
  const { price: _replaced, ...withoutPrice } = describe
  return {
    ...entry,
    describe,
    unitKey: strSeqNum + unixTime,
    symble: stockCode.slice(2),
    formatDate: chinaClock(unixTime),
    detail: Object.values(describe.tradePrice ? withoutPrice : describe).join('/'),
  }
}

/** Ids of the watched stocks whose movements the user may see. */
export const followedStocks = () =>
  useSelfStockStore()
    .allStocks.filter(({ market }) => market !== 'hk' || $bus.hkQuoteLevel === 3)
    .map(idOf)
