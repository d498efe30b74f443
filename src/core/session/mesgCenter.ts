import { defineStore } from 'pinia'

/** Unread messages by message type, 1 to 8. */
type UnreadNum = Record<number, number>

export const useMesgCenterStore = defineStore('mesgCenter', {
  state: () => ({
    unreadNum: { 1: 0, 2: 0, 3: 0, 4: 0, 5: 0, 6: 0, 7: 0, 8: 0 } as UnreadNum,
  }),
  actions: {
    SET_UNREAD_NUM(counts: UnreadNum) {
      this.unreadNum = counts
    },
  },
})
