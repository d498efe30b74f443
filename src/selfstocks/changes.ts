import { idOf } from '../core/session/stockId'
import type { SelfData, SelfStockItem } from '../core/session/selfStock'
import { findGroup, freeGid, holds, isUserGroup, marketGroupsOf, systemGroups } from './groups'

/**
 * One change to the watch list. It may run on several copies, also on one that another window has changed
 * meanwhile, and so it names stocks and groups and not their places.
 */
export type Change = (document: SelfData) => void

type Stock = Pick<SelfStockItem, 'market' | 'symbol'>

/** The groups that a stock belongs to by its market are made where they are missing. */
function findOrAddGroup(document: SelfData, gid: number) {
  const present = findGroup(document, gid)
  if (present) return present
  document.group.push({ gid, gname: systemGroups[gid]!.stored, list: [] })
  return document.group.at(-1)!
}

/** Puts a stock first in the list of all, in the groups of its market and in those of the user's that are named. */
export const addStock =
  (stock: SelfStockItem, gids: number[]): Change =>
  (document) => {
    const groups = [
      findGroup(document, 0),
      ...marketGroupsOf(stock.market).map((gid) => findOrAddGroup(document, gid)),
      ...gids.filter(isUserGroup).map((gid) => findGroup(document, gid)),
    ]
    for (const group of groups) if (group && !holds(group, stock)) group.list.unshift({ ...stock })
  }

/** Takes stocks out of one group of the user's, or out of all groups. */
export const removeStocks =
  (stocks: Stock[], gid = 0): Change =>
  ({ group }) => {
    const gone = new Set(stocks.map(idOf))
    for (const one of group)
      if (!isUserGroup(gid) || one.gid === gid) one.list = one.list.filter((entry) => !gone.has(idOf(entry)))
  }

/** Puts a stock first in a group. Out of the list of all or of a market, it comes first wherever it is. */
export const stickStock =
  (stock: Stock, gid: number): Change =>
  ({ group }) => {
    const isEverywhere = gid <= 3
    for (const { list, gid: other } of group) {
      const index = list.findIndex((entry) => idOf(entry) === idOf(stock))
      if (index > 0 && (isEverywhere || other === gid)) list.unshift(...list.splice(index, 1))
    }
  }

export const addGroup =
  (gname: string): Change =>
  (document) =>
    void document.group.push({ gid: freeGid(document), gname, list: [] })

export const renameGroup =
  (gid: number, gname: string): Change =>
  (document) =>
    void Object.assign(findGroup(document, gid) ?? {}, { gname })

/** The stocks stay in the list of all and in those of their markets. */
export const removeGroup =
  (gid: number): Change =>
  (document) =>
    void (document.group = document.group.filter((group) => group.gid !== gid))

export const moveGroup =
  (gid: number, newIndex: number): Change =>
  ({ group }) => {
    const index = group.findIndex((one) => one.gid === gid)
    if (index >= 0) group.splice(newIndex, 0, ...group.splice(index, 1))
  }

/** Puts stocks last in a group, in the list of all and in the groups of their markets. */
export const appendStocks =
  (stocks: Stock[], gid: number): Change =>
  (document) => {
    for (const { market, symbol } of stocks) {
      const groups = [
        findGroup(document, 0),
        findGroup(document, gid),
        ...marketGroupsOf(market).map((own) => findOrAddGroup(document, own)),
      ]
      for (const group of groups)
        if (group && !holds(group, { market, symbol })) group.list.push({ market, symbol })
    }
  }

/** Groups whose orders follow one another. */
const IN_STEP = [0, 1, 2, 3, 6]

/** Moves a stock to another place in its group, and with it the same stocks in the groups that go along. */
export const moveStock =
  (stock: Stock, gid: number, newIndex: number): Change =>
  (document) => {
    const group = findGroup(document, gid)
    const index = group?.list.findIndex((entry) => idOf(entry) === idOf(stock)) ?? -1
    if (!group || index < 0) return
    group.list.splice(newIndex, 0, ...group.list.splice(index, 1))

    if (!IN_STEP.includes(gid)) return
    for (const other of [0, ...marketGroupsOf(stock.market)])
      if (other !== gid && IN_STEP.includes(other)) followOrder(findGroup(document, other)?.list, group.list)
  }

/** What both lists hold comes into the order of the second, on the same places. The rest stays where it is. */
function followOrder(list: SelfStockItem[] = [], leader: SelfStockItem[]) {
  const places = new Map(leader.map((entry, place) => [idOf(entry), place]))
  const placeOf = (entry: SelfStockItem) => places.get(idOf(entry))
  const common = list.filter((entry) => placeOf(entry) !== undefined)
  common.sort((a, b) => placeOf(a)! - placeOf(b)!)
  list.forEach((entry, i) => {
    if (placeOf(entry) !== undefined) list[i] = common.shift()!
  })
}
