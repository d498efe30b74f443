import { defineStore } from 'pinia'
import { selfStockDict } from '../texts/quoteTexts'
import { idOf } from './stockId'

export interface SelfStockItem {
  market: string
  symbol: string
  /** Position in the group. */
  sort?: number
  type1?: number
  type2?: number
  type3?: number
  /** Still listed. Absent where nobody knows. */
  isValid?: boolean
}

export interface SelfStockGroup {
  gid: number
  gname: string
  list: SelfStockItem[]
}

/** The watch list. The group with `gid` 0 holds every watched stock. */
export interface SelfData {
  /** Absent until the list is loaded. */
  version?: number
  sortflag?: number
  group: SelfStockGroup[]
}

const initialGroups = (): SelfStockGroup[] => [
  { gid: 0, gname: selfStockDict.All, list: [] },
  { gid: 1, gname: selfStockDict['hk-stock'], list: [] },
  { gid: 2, gname: selfStockDict['us-stock'], list: [] },
  { gid: 3, gname: selfStockDict['hs-stock'], list: [] },
]

/** What the window shows of the watch list. It is changed and saved in src/selfstocks. */
export const useSelfStockStore = defineStore('selfStock', {
  state: () => ({
    selfData: { sortflag: 0, group: initialGroups() } as SelfData,
    /** The list could not be loaded so far, and this machine has no copy. */
    hasFailed: false,
  }),
  getters: {
    allStocks: ({ selfData }): SelfStockItem[] => selfData.group.find(({ gid }) => gid === 0)?.list ?? [],
    /** True for the id of every watched stock. */
    selfDataMap(): Record<string, true | undefined> {
      return Object.fromEntries(this.allStocks.map((stock) => [idOf(stock), true]))
    },
    invalidStocks(): SelfStockItem[] {
      return this.allStocks.filter(({ isValid }) => isValid === false)
    },
    hasInvalidStock(): boolean {
      return this.invalidStocks.length > 0
    },
  },
  actions: {
    UPDATE_SELF_DATA(document: SelfData) {
      this.selfData = document
    },
  },
})
