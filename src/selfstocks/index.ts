/** The watch list without its screens: what it holds, and every way to change it. */
export {
  addSelfStock,
  clearInvalidStocks,
  getSelfStock,
  needSelfStock,
  removeSelfStock,
  setSelfStock,
  sortSelfStock,
  tellFailedSave,
} from './selfStock'
export { appendStocks, moveGroup, removeGroup, renameGroup, stickStock, type Change } from './changes'
export { findGroup, GROUP_NAME_LENGTH, isUserGroup, marketsOf } from './groups'
export { useGroupStocks } from './useGroupStocks'
export { addRecentStocks, loadRecentStocks } from './recentStocks'

/** For menus and buttons of any screen. */
export { default as WatchToggle } from './WatchToggle.vue'
export { createSelfStockMenuItem } from './createSelfStockMenuItem'
export { openAddGroupDialog } from './openAddGroupDialog'
export { removeAfterAsking } from './removeAfterAsking'
