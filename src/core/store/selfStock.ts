import { defineStore } from 'pinia'
import { $t } from '../texts'

export interface WatchedStock {
  market: string
  symbol: string
  [field: string]: unknown
}

export interface WatchGroup {
  gid: number
  gname: string
  list?: WatchedStock[]
}

/** The watch list. The group with `gid` 0 holds every watched stock. */
export interface SelfData {
  version?: number
  sortflag: number
  hasValidStock: boolean
  group: WatchGroup[]
}

const initialGroups = (): WatchGroup[] => [
  { gid: 0, gname: $t(['全部', '全部', 'All']), list: [] },
  { gid: 1, gname: $t(['港股', '港股', 'HK']), list: [] },
  { gid: 2, gname: $t(['美股', '美股', 'US']), list: [] },
  { gid: 3, gname: $t(['A股通', 'A股通', 'China Connect']), list: [] },
]

export const useSelfStockStore = defineStore('selfStock', {
  state: () => ({
    selfData: { sortflag: 0, hasValidStock: false, group: initialGroups() } as SelfData,
    /** Insert and Delete change the watch list. */
    shortcutKeyEnable: true,
  }),
  getters: {
    /** True for the id of every watched stock. */
    selfDataMap(state): Record<string, true | undefined> {
      const all = state.selfData.group.find((group) => group.gid === 0)
      return Object.fromEntries((all?.list ?? []).map(({ market, symbol }) => [market + symbol, true]))
    },
  },
  actions: {
    DISABLE_SHORTCUT_KEY() {
      this.shortcutKeyEnable = false
    },
    ENABLE_SHORTCUT_KEY() {
      this.shortcutKeyEnable = true
    },
  },
})
