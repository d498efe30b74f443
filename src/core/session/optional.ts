import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { isStockId } from './stockId'

/** A broker whose code appears in the broker queue. */
export interface BrokerRecord {
  /** Codes joined by commas. A broker that only keeps shares, such as a custodian bank, has none. */
  broker_code?: string | null
  /** The broker's number as a participant in clearing. */
  participant_id_settle: string
  simplified_abb_name: string
  traditional_abb_name: string
  english_abb_name: string
}

/** 1: table with the quote panel beside it; 2: several stocks in columns. */
type OptionalType = 1 | 2

/** The stock that the quote screens show, and how the watch list shows its stocks. */
export const useOptionalStore = defineStore('Optional', {
  state: () => ({
    stockId: '',
    /** Stock of the company-data dialog. */
    f10StockId: '',
    /** Undefined until they are loaded. */
    brokers: undefined as readonly BrokerRecord[] | undefined,
    optionalType: 1 as OptionalType,
  }),
  getters: {
    f10StockMarket: (state) => state.f10StockId.slice(0, 2),
    /** Brokers by the code that the broker queue shows. A broker has several, one that only keeps shares has none. */
    orderEconomicName: ({ brokers }): Record<string, BrokerRecord> | undefined =>
      brokers &&
      Object.fromEntries(
        brokers.flatMap((broker) =>
          (broker.broker_code || '').split(',').flatMap((code) => (code ? [[code, broker]] : [])),
        ),
      ),
    brokerByParticipant: ({ brokers = [] }): ReadonlyMap<string, BrokerRecord> =>
      new Map(brokers.map((broker) => [broker.participant_id_settle, broker])),
  },
  actions: {
    /** Follows each step through a list: what loads much for a stock waits until it rests. */
    UPDATE_OPTIONAL_STOCKID(stockId: string | undefined) {
      if (isStockId(stockId)) this.stockId = stockId
    },
    UPDATE_OPTIONAL_F10_STOCKID(stockId: string | undefined) {
      if (isStockId(stockId)) this.f10StockId = stockId
    },
    SET_BROKERS(brokers: BrokerRecord[]) {
      this.brokers = markRaw(brokers) // long lists look names up with each quote
    },
    UPDATE_OPTIONAL_OPTIONALTYPE(type: OptionalType) {
      this.optionalType = type
    },
    TOGGLE_OPTIONAL_OPTIONALTYPE() {
      this.optionalType = this.optionalType === 1 ? 2 : 1
    },
  },
})
