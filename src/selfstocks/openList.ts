import { idOf } from '../core/session/stockId'
import type { SelfData, SelfStockItem } from '../core/session/selfStock'
import { findGroup, holds, MARKET_GROUP_ID, systemGroups } from './groups'

export interface View {
  /** US options are part of the watch list. */
  hasOptions: boolean
  /** Nothing else is. */
  hasOnlyOptions: boolean
  /** What is known of the stocks, by id: whether they are still listed. */
  validity: Map<string, boolean>
}

const OPTIONS = 6
/** Holdings, recent trades and strategy: the server fills them. */
const KEPT_BY_SERVER = [4, 5, 9]
/** The list of all is made of these. */
const PARTS_OF_ALL = [1, 2, 3, 7, 10]

/**
 * Opens a copy of the document that the server keeps. `list` is what this client shows of it, and may be
 * changed; `close` gives it back with everything else, ready for the server.
 */
export function openList(stored: SelfData, view: View) {
  const list = structuredClone(stored)
  for (const group of list.group) group.gname = systemGroups[group.gid]?.shown ?? group.gname

  const putBack = hideParts(list, view)
  completeAll(list, view.hasOnlyOptions ? [OPTIONS] : PARTS_OF_ALL)
  for (const entry of findGroup(list, 0)!.list) {
    delete entry.isValid
    const isValid = view.validity.get(idOf(entry))
    if (isValid !== undefined) entry.isValid = isValid
  }

  function close(): SelfData {
    for (const back of putBack.reverse()) back()
    for (const group of list.group) {
      group.gname = systemGroups[group.gid]?.stored ?? group.gname
      group.list.forEach((entry, place) => (entry.sort = place))
    }
    return list
  }
  return { list, close }
}

/** Takes out what this client does not show. Returns how each part comes back, to be called last one first. */
function hideParts(document: SelfData, { hasOptions, hasOnlyOptions }: View) {
  const putBack: (() => void)[] = []

  function hideGroup(gid: number, restore = (held: SelfStockItem[]) => held) {
    const index = document.group.findIndex((group) => group.gid === gid)
    const group = document.group[index]
    if (!group) return
    document.group.splice(index, 1)
    putBack.push(() => {
      group.list = restore(group.list)
      document.group.splice(index, 0, group)
    })
  }

  function hideStocks(isHidden: (entry: SelfStockItem) => boolean) {
    for (const group of document.group) {
      const held = group.list.filter(isHidden)
      group.list = group.list.filter((entry) => !isHidden(entry))
      putBack.push(() => group.list.push(...held.filter((entry) => !holds(group, entry))))
    }
  }

  if (hasOnlyOptions) {
    hideStocks(({ market }) => market !== 'usoption')
    return putBack
  }
  if (!hasOptions) {
    hideGroup(OPTIONS, (held) => {
      // An option that was added meanwhile has made a group of its own.
      const added = document.group.findIndex(({ gid }) => gid === OPTIONS)
      const fresh = document.group[added]?.list ?? []
      if (added >= 0) document.group.splice(added, 1)
      return [...fresh, ...held.filter((entry) => !fresh.some((one) => idOf(one) === idOf(entry)))]
    })
    hideStocks(({ market }) => market === 'usoption')
  }
  for (const gid of KEPT_BY_SERVER) hideGroup(gid, () => [])
  return putBack
}

/**
 * The list of all keeps the user's order as long as it holds as many stocks as its parts. Else it is made
 * anew; stocks of markets without a group are in it alone and stay.
 */
function completeAll(document: SelfData, parts: number[]) {
  const all = findGroup(document, 0) ?? { gid: 0, gname: systemGroups[0]!.shown!, list: [] }
  const alone = all.list.filter(({ market }) => !MARKET_GROUP_ID[market])
  const stocksOf = (gids: number[]) =>
    document.group.filter(({ gid }) => gids.includes(gid)).flatMap(({ list }) => list)
  if (document.group.includes(all) && all.list.length - alone.length === stocksOf(PARTS_OF_ALL).length) return

  all.list = [...structuredClone(stocksOf(parts)), ...alone]
  document.group = [all, ...document.group.filter((group) => group !== all)]
}
