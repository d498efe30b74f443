import { defineStore } from 'pinia'

export const useRootStore = defineStore('root', {
  state: () => ({
    /** The quote lists have room for the detail panel beside them. */
    quoteExpandVisible: true,
  }),
  actions: {
    HIDE_QUOTE_EXPAND() {
      this.quoteExpandVisible = false
    },
    SHOW_QUOTE_EXPAND() {
      this.quoteExpandVisible = true
    },
  },
})
