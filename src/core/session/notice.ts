import { defineStore } from 'pinia'
import { $bus } from './bus'

const hasMarket = (ids: string[], ...markets: string[]) =>
  ids.some((id) => markets.some((market) => id.startsWith(market)))

/** What the notice bar needs to know of the screen. */
export const useNoticeStore = defineStore('notice', {
  state: () => ({
    bmpRefreshers: {} as Record<string, () => unknown>,
    hasHkStock: false,
    hasUsStock: false,
    hasAStock: false,
    /** 0: red for rise; 1: green for rise. */
    stockColor: 0,
  }),
  getters: {
    /**
     * What refreshes the basic Hong Kong quotes of each screen, by a name of its own, while the user has no
     * better ones. A name that begins with "skip_" is refreshed with the others, but is no reason to offer the
     * refresh.
     */
    bmpShowMaps: ({ bmpRefreshers }) => ($bus.hkQuoteLevel === 1 ? bmpRefreshers : {}),
  },
  actions: {
    SET_STOCK_COLOR({ stockColor }: { stockColor: number }) {
      this.stockColor = stockColor
    },
    SET_BMP_SHOW(refreshers: Record<string, () => unknown>) {
      this.bmpRefreshers = { ...this.bmpRefreshers, ...refreshers }
    },
    SET_BMP_HIDE(name: string) {
      const { [name]: _gone, ...others } = this.bmpRefreshers
      this.bmpRefreshers = others
    },
    SET_STOCK_LIST(ids: string[]) {
      this.CLEAR_STOCK_LIST()
      this.ADD_STOCK_LIST(ids)
    },
    ADD_STOCK_LIST(ids: string[]) {
      this.hasHkStock ||= hasMarket(ids, 'hk')
      this.hasUsStock ||= hasMarket(ids, 'us')
      this.hasAStock ||= hasMarket(ids, 'sh', 'sz')
    },
    CLEAR_STOCK_LIST() {
      this.hasHkStock = this.hasUsStock = this.hasAStock = false
    },
    SET_MARKET(market: string) {
      this.hasHkStock = market === 'hk'
      this.hasUsStock = market === 'us'
      this.hasAStock = market === 'sh' || market === 'sz'
    },
  },
})
