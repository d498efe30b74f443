import { selfStockDict } from '../core/texts/quoteTexts'
import { idOf } from '../core/session/stockId'
import type { SelfData, SelfStockGroup, SelfStockItem } from '../core/session/selfStock'

/** Groups with a meaning of their own: the name that the server keeps, and the one that the user reads. */
export const systemGroups: Record<number, { stored: string; shown?: string } | undefined> = {
  0: { stored: '全部', shown: selfStockDict.All },
  1: { stored: '港股', shown: selfStockDict['hk-stock'] },
  2: { stored: '美股', shown: selfStockDict['us-stock'] },
  3: { stored: '沪深', shown: selfStockDict['hs-stock'] },
  4: { stored: '持仓', shown: selfStockDict.portfolio },
  5: { stored: '近期交易', shown: selfStockDict.recent },
  6: { stored: '美股期权', shown: selfStockDict['us-options'] },
  7: { stored: '新加坡', shown: selfStockDict['sg-stock'] },
  8: { stored: '基金', shown: selfStockDict.fund },
  9: { stored: '策略', shown: selfStockDict.strategy },
  10: { stored: '外汇' },
}

export const GROUP_NAME_LENGTH = 12

const LAST_SYSTEM_GROUP = 10
export const isUserGroup = (gid: number) => gid > LAST_SYSTEM_GROUP

/** For the next group of the user's. */
export const freeGid = ({ group }: SelfData) =>
  Math.max(LAST_SYSTEM_GROUP, ...group.map(({ gid }) => gid)) + 1

/** The group that a stock joins by its market. */
export const MARKET_GROUP_ID: Record<string, number | undefined> = {
  hk: 1,
  us: 2,
  sz: 3,
  sh: 3,
  usoption: 6,
  sg: 7,
  fx: 10,
}

/** US options are also among the US stocks. */
export function marketGroupsOf(market: string): number[] {
  const gid = MARKET_GROUP_ID[market]
  return gid === undefined ? [] : market === 'usoption' ? [gid, 2] : [gid]
}

/** The markets whose stocks a group takes; none: it takes any. */
export const marketsOf = (gid: number) =>
  Object.keys(MARKET_GROUP_ID).filter((market) => marketGroupsOf(market).includes(gid))

type Stock = Pick<SelfStockItem, 'market' | 'symbol'>

export const holds = ({ list }: SelfStockGroup, stock: Stock) =>
  list.some((entry) => idOf(entry) === idOf(stock))

export const findGroup = ({ group }: SelfData, gid: number) => group.find((one) => one.gid === gid)

/** What a new user watches. */
export function defaultList(isSG: boolean): SelfData {
  const stocks: [gid: number, market: string, ...symbols: string[]][] = isSG
    ? [
        [1, 'hk', 'HSI', 'HSTECH'],
        [2, 'us', 'QQQ', 'SPY'],
        [7, 'sg', 'ES3', 'O87'],
      ]
    : [
        [1, 'hk', 'HSI', 'HSCEI', 'HSCCI', 'HSTECH'],
        [2, 'us', 'DIA', 'QQQ', 'SPY'],
        [3, 'sh'],
      ]
  const all = stocks
    .flatMap(([gid, market, ...symbols]) => symbols.map((symbol) => ({ gid, market, symbol })))
    .map((stock, sort) => ({ ...stock, sort }))
  const groupOf = (gid: number): SelfStockGroup => ({
    gid,
    gname: systemGroups[gid]!.stored,
    list: all
      .filter((stock) => gid === 0 || stock.gid === gid)
      .map(({ market, symbol, sort }) => ({ market, symbol, sort })),
  })
  return { version: 0, group: [0, ...stocks.map(([gid]) => gid)].map(groupOf) }
}
