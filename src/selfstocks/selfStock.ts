import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { selfStockDict } from '../core/quoteTexts'
import { $settingsStore } from '../core/settings'
import { idOf } from '../core/stockId'
import { useSelfStockStore, type SelfData, type SelfStockItem } from '../core/store/selfStock'
import type { ApiError } from '../net/httpClient'
import { newsBasicInfoApi } from '../net/newsBasicInfoApi'
import { NO_SELF_STOCK, selfStockApi } from '../net/selfStockApi'
import { $message } from '../ui/toast'
import { addStock, moveStock, removeStocks, type Change } from './changes'
import { defaultList, findGroup, marketGroupsOf } from './groups'
import { openList } from './openList'

/** Setting, and lock between windows. */
const NAME = 'selfStock'

export interface StockToAdd extends Omit<SelfStockItem, 'sort' | 'isValid'> {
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

/** Nothing less may ever be shown as the user's list, or saved. */
const isWhole = (document?: Partial<SelfData>) =>
  document?.version !== undefined && Array.isArray(document.group)

const hasNoList = (error: unknown) => (error as ApiError).code === NO_SELF_STOCK

/**
 * The watch list of one window. The server keeps the list as one document, and every save replaces it whole. So
 * that nobody's stock is lost on the way, a save reads the newest document, changes that one alone, and lets no
 * other window save in between.
 */
export function createSelfStock({ service, store, locks, tellSaved }: Surroundings) {
  /** The document as the server is known to have it. */
  let stored: SelfData | undefined
  /** Changes on their way to the server. The user sees them already. */
  const pending: Change[] = []
  let validity = new Map<string, boolean>()
  /** Counts what is read and saved: a late answer must not take the place of a newer one. */
  let turns = 0
  let storedTurn = 0

  const open = (document: SelfData) =>
    openList(document, {
      hasOptions: !!$bus.fucCfgData.function.option_optional,
      hasOnlyOptions: $env.isQuelvar,
      validity,
    })

  function keep(document: SelfData, turn: number) {
    if (turn < storedTurn) return
    storedTurn = turn
    stored = document
  }

  function show() {
    if (!stored) return
    const { list } = open(stored)
    for (const change of pending) change(list)
    store().UPDATE_SELF_DATA(list)
  }

  async function read(): Promise<SelfData> {
    const document = await service.getGroup({ version: 0 })
    if (!isWhole(document)) throw {} satisfies ApiError
    return document
  }

  /** Only while no other window saves: the default list must not take the place of a first stock. */
  async function readOrBegin(): Promise<SelfData> {
    try {
      return await read()
    } catch (error) {
      if (!hasNoList(error)) throw error
      await service.setGroup(defaultList($env.isSG))
      return read()
    }
  }

  async function save(change: Change) {
    const { uuid } = $bus
    pending.push(change)
    show()
    try {
      await locks.request(NAME, async () => {
        const newest = await (stored ? read() : readOrBegin())
        // Who has logged in meanwhile must not get the list of the user before him.
        if ($bus.uuid !== uuid) throw {} satisfies ApiError
        const { list, close } = open(newest)
        change(list)
        const document = close()
        $settingsStore.put(NAME, JSON.stringify(document))
        try {
          const { version } = await service.setGroup(document)
          keep({ ...document, version }, ++turns)
        } catch (error) {
          void getSelfStock() // the server may have taken it all the same
          throw error
        } finally {
          tellSaved()
        }
      })
    } finally {
      pending.splice(pending.indexOf(change), 1)
      show()
    }
  }

  /** Saves, and tells the user how it went. */
  async function saveAloud(change: Change, success: string): Promise<boolean> {
    try {
      await save(change)
    } catch {
      $message(selfStockDict.uploadSelfStockFail)
      return false
    }
    $message(success)
    return true
  }

  /** The last document that was on its way to the server. */
  function readCopy(): SelfData | undefined {
    try {
      const document = JSON.parse($settingsStore.get<string>(NAME) ?? '')
      return isWhole(document) ? document : undefined
    } catch {
      return undefined
    }
  }

  async function checkStockValid() {
    const stocks = store().allStocks.map(({ market, symbol }) => ({ market, symbol }))
    if ($env.isQuelvar || !stocks.length) return
    validity = new Map()
    try {
      const { list } = await service.isValidSecurity({ list: stocks })
      validity = new Map(list.map((stock) => [idOf(stock), stock.isValid]))
    } catch (error) {
      console.log('=======>checkStockValid', error)
    }
    show()
  }

  /** Loads the list. Without the server the window goes on with what this machine knows. */
  async function getSelfStock() {
    const turn = ++turns
    try {
      const document = await read().catch((error) => {
        if (hasNoList(error)) return locks.request(NAME, readOrBegin)
        throw error
      })
      keep(document, turn)
    } catch (error) {
      stored ??= hasNoList(error) ? undefined : readCopy()
      if (!stored) return $message(selfStockDict.FailedToGetOptionalStockList)
    }
    show()
    await checkStockValid()
  }

  /** Saves any change. Rejects when the server did not take it; the list is then as it was. */
  async function setSelfStock(change: Change) {
    await save(change)
    $bus.$emit('bus-setSelfStock', store().selfData)
  }

  async function addSelfStock({ market, symbol, gids = [], type1, type2, type3 }: StockToAdd) {
    if (!marketGroupsOf(market).length) return $message(selfStockDict.uploadSelfStockFail)
    const stock = { market, symbol, type1, type2, type3 }
    if (await saveAloud(addStock(stock, gids), selfStockDict.addSelfStockSucess))
      $bus.$emit('bus-addSelefStock', { market, symbol })
  }

  /** Removes a stock from a group of the user's, or without one from the whole list. */
  async function removeSelfStock({ market, symbol, gid }: { market: string; symbol: string; gid?: number }) {
    if (await saveAloud(removeStocks([{ market, symbol }], gid), selfStockDict.delSelfStockSucess))
      $bus.$emit('bus-removeSelfStock', { market, symbol })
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
    setSelfStock,
    addSelfStock,
    removeSelfStock,
    sortSelfStock,
    clearInvalidStocks,
  }
}

/** For those who save with `setSelfStock`. */
export const tellFailedSave = (error: unknown) =>
  $message((error as ApiError).msg || selfStockDict.FailedToSaveOptionalStockData)

const otherWindows = new BroadcastChannel(NAME)

/** The watch list of this window. */
export const {
  getSelfStock,
  setSelfStock,
  addSelfStock,
  removeSelfStock,
  sortSelfStock,
  clearInvalidStocks,
} = createSelfStock({
  service: { ...selfStockApi, isValidSecurity: newsBasicInfoApi.isValidSecurity },
  store: () => useSelfStockStore(),
  locks: navigator.locks,
  tellSaved: () => otherWindows.postMessage(undefined),
})

otherWindows.onmessage = () => {
  if (useSelfStockStore().selfData.version !== undefined) void getSelfStock()
}
