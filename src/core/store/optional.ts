import { defineStore } from 'pinia'
import { isStockId } from '../stockId'

/** A broker whose code appears in the broker queue. */
export interface BrokerRecord {
  /** Codes joined by commas. */
  broker_code: string
  /** The broker's number as a participant in clearing. */
  participant_id_settle: string
  simplified_abb_name: string
  traditional_abb_name: string
  english_abb_name: string
}

/** 1: table with the quote panel beside it; 2: several stocks in columns. */
export type OptionalType = 1 | 2

/** The stock that the quote screens show, and how the watch list shows its stocks. */
export const useOptionalStore = defineStore('Optional', {
  state: () => ({
    stockId: '',
    /** Stock of the company-data dialog. */
    f10StockId: '',
    /** Brokers by the code that the broker queue shows; undefined until they are loaded. */
    orderEconomicName: undefined as Record<string, BrokerRecord> | undefined,
    optionalType: 1 as OptionalType,
  }),
  getters: {
    f10StockMarket: (state) => state.f10StockId.slice(0, 2),
  },
  actions: {
    /** Follows each step through a list. Who loads much for a stock waits for `quote-list-select-stock`. */
    UPDATE_OPTIONAL_STOCKID(stockId: string | undefined) {
      if (isStockId(stockId)) this.stockId = stockId
    },
    UPDATE_OPTIONAL_F10_STOCKID(stockId: string | undefined) {
      if (isStockId(stockId)) this.f10StockId = stockId
    },
    UPDATE_OPTIONAL_ORDERECONOMICNAME(brokers: Record<string, BrokerRecord>) {
      this.orderEconomicName = brokers
    },
    UPDATE_OPTIONAL_OPTIONALTYPE(type: OptionalType) {
      this.optionalType = type
    },
    TOGGLE_OPTIONAL_OPTIONALTYPE() {
      this.optionalType = this.optionalType === 1 ? 2 : 1
    },
  },
})
