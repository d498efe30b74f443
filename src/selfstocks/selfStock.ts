import { locks, openChannel } from '../core/windows/betweenWindows'
import { $bus } from '../core/session/bus'
import { json, listOrNone, number, record, rowOf, type Check } from '../core/checked'
import { $env } from '../core/environment/env'
import { selfStockDict } from '../core/texts/quoteTexts'
import { idOf } from '../core/session/stockId'
import { useSelfStockStore, type SelfData, type SelfStockItem } from '../core/session/selfStock'
import { againAfter } from '../net/http/again'
import type { ApiError } from '../net/http/httpClient'
import { newsBasicInfoApi } from '../net/calls/newsBasicInfoApi'
import { NO_SELF_STOCK, selfStockApi } from '../net/calls/selfStockApi'
import { createUserDocument } from '../net/user/userDocument'
import { $message } from '../ui/dialogs/toast'
import { addStock, moveStock, removeStocks, type Change } from './changes'
import { defaultList, findGroup, marketGroupsOf } from './groups'
import { openList } from './openList'

/** Setting, and lock between windows. */
const NAME = 'selfStock'

interface StockToAdd extends Omit<SelfStockItem, 'sort' | 'isValid'> {
  /** Groups of the user's that it joins as well. */
  gids?: number[]
}

/** What a window needs to keep the watch list. */
export interface Surroundings {
  service: typeof selfStockApi & Pick<typeof newsBasicInfoApi, 'isValidSecurity'>
  store(): ReturnType<typeof useSelfStockStore>
  /** Shared by all windows; a window that is gone holds none. */
  locks: Pick<LockManager, 'request'>
  /** The other windows may show an older list now. */
  tellSaved(): void
}

const stocks = listOrNone<SelfStockItem>(['type1', 'type2', 'type3'], {}, ['market', 'symbol'])
/** Nothing less may ever be shown as the user's list, or saved. */
const wholeList = record({
  version: number,
  group: rowOf(record({ gid: number, list: stocks })),
}) as Check<SelfData>

/** The watch list of one window. */
export function createSelfStock({ service, store, locks, tellSaved }: Surroundings) {
  /** Changes on their way to the server. The user sees them already. */
  const pending: Change[] = []
  let validity = new Map<string, boolean>()

  const document = createUserDocument<SelfData>(
    {
      name: NAME,
      async read() {
        try {
          const list = wholeList(await service.getGroup({ version: 0 }))
          if (!list) throw {} satisfies ApiError
          return list
        } catch (error) {
          if ((error as ApiError).code === NO_SELF_STOCK) return undefined
          throw error
        }
      },
      async write(list) {
        try {
          const { version } = await service.setGroup(list)
          return { ...list, version }
        } finally {
          tellSaved()
        }
      },
      begin: () => defaultList($env.isSG),
      readCopy,
      keepCopy: (list) => $bus.putStorage(NAME, JSON.stringify(list)),
    },
    {
      onLoad(isCopy) {
        show()
        return isCopy ? undefined : checkStockValid()
      },
      locks,
    },
  )

  const open = (list: SelfData) =>
    openList(list, {
      hasOptions: !!$bus.fucCfgData.function.option_optional,
      hasOnlyOptions: $env.isQuelvar,
      validity,
    })

  function show() {
    const stored = document.stored()
    if (!stored) return
    const { list } = open(stored)
    for (const change of pending) change(list)
    store().UPDATE_SELF_DATA(list)
  }

  /** Saves any change. Rejects when the server did not take it; the list is then as it was. */
  async function setSelfStock(change: Change) {
    pending.push(change)
    show()
    try {
      await document.save((stored) => {
        const { list, close } = open(stored)
        change(list)
        Object.assign(stored, close())
      })
    } finally {
      pending.splice(pending.indexOf(change), 1)
      show()
    }
  }

  /** Saves, and tells the user how it went. */
  async function saveAloud(change: Change, success: string) {
    try {
      await setSelfStock(change)
    } catch {
      return $message(selfStockDict.uploadSelfStockFail)
    }
    $message(success)
  }

  let nextCheck: ReturnType<typeof setTimeout> | undefined

  async function checkStockValid(failures = 0) {
    clearTimeout(nextCheck)
    const { uuid } = $bus
    const stocks = store().allStocks.map(({ market, symbol }) => ({ market, symbol }))
    if ($env.isQuelvar || !stocks.length) return
    validity = new Map()
    try {
      const { list } = await service.isValidSecurity({ list: stocks })
      validity = new Map(list.map((stock) => [idOf(stock), stock.isValid]))
    } catch (error) {
      console.log('=======>checkStockValid', error)
      nextCheck = setTimeout(
        () => {
          if (uuid === $bus.uuid) void checkStockValid(failures + 1)
        },
        againAfter(failures + 1),
      )
    }
    show()
  }

  let loading: Promise<void> | undefined

  async function load() {
    if ((await document.load()) || document.stored()) return
    store().hasFailed = true
    $message(selfStockDict.FailedToGetOptionalStockList)
  }

  /** Loads the list. Until the server answers, the window goes on with what this machine knows. */
  function getSelfStock() {
    const turn = load().finally(() => turn === loading && (loading = undefined))
    return (loading = turn)
  }

  /** For screens that only have to know which stocks are in the list: loads it unless this window has done so. */
  async function needSelfStock() {
    if (store().selfData.version === undefined) await (loading ?? getSelfStock())
  }

  async function addSelfStock({ market, symbol, gids = [], type1, type2, type3 }: StockToAdd) {
    if (!marketGroupsOf(market).length) return $message(selfStockDict.uploadSelfStockFail)
    const stock = { market, symbol, type1, type2, type3 }
    await saveAloud(addStock(stock, gids), selfStockDict.addSelfStockSucess)
  }

  /** Removes a stock from a group of the user's, or without one from the whole list. */
  async function removeSelfStock({ market, symbol, gid }: { market: string; symbol: string; gid?: number }) {
    await saveAloud(removeStocks([{ market, symbol }], gid), selfStockDict.delSelfStockSucess)
  }

  async function sortSelfStock({
    gid,
    originIndex,
    newIndex,
  }: Record<'gid' | 'originIndex' | 'newIndex', number>) {
    const stock = findGroup(store().selfData, gid)?.list[originIndex]
    if (stock) await setSelfStock(moveStock(stock, gid, newIndex)).catch(tellFailedSave)
  }

  async function clearInvalidStocks() {
    await setSelfStock(removeStocks(store().invalidStocks))
    $message(selfStockDict.deleteSuccess)
  }

  return {
    getSelfStock,
    needSelfStock,
    setSelfStock,
    addSelfStock,
    removeSelfStock,
    sortSelfStock,
    clearInvalidStocks,
  }
}

/** The last document of this user that this machine has seen. A damaged one must not keep the true one away. */
const readCopy = () => json(wholeList)($bus.getStorage(NAME))

/** For those who save with `setSelfStock`. */
export const tellFailedSave = (error: unknown) =>
  $message((error as ApiError).msg || selfStockDict.FailedToSaveOptionalStockData)

const otherWindows = openChannel(NAME)

/** The watch list of this window. */
export const {
  getSelfStock,
  needSelfStock,
  setSelfStock,
  addSelfStock,
  removeSelfStock,
  sortSelfStock,
  clearInvalidStocks,
} = createSelfStock({
  service: { ...selfStockApi, isValidSecurity: newsBasicInfoApi.isValidSecurity },
  store: () => useSelfStockStore(),
  locks,
  tellSaved: () => otherWindows.postMessage(undefined),
})

otherWindows.onmessage = () => {
  if (useSelfStockStore().selfData.version !== undefined) void getSelfStock()
}
