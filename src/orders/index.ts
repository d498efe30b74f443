/**
 * Tables of orders, deals, positions and assets.
 *
 * `OrdersPanel` is what hosts place: it chooses a list and a market, and `OrdersArea` shows it. Each list is a
 * component in `lists/` that loads its own rows by a composable of `trade`; its columns are data in `columns/`.
 * `lists/TodayOrders.vue` is the one to read first.
 *
 * An order is known by its `orderId`, never by its place: the highlight stays with it, and buttons and menus hand over
 * the record that the user sees. Hot keys mean the one that he clicked last, in whichever list. What is sent is made
 * from that, in `actions/`.
 *
 * `Positions` and `Assets` load and show what the fund account holds. Both work it out from live quotes by the rules
 * in `positions/worth.ts`. Every list has a `head/ListHead` above it, with a `ChoiceMenu` for what it shows.
 */
export { default as OrdersPanel } from './OrdersPanel.vue'
export { default as Positions } from './positions/Positions.vue'
export type { LivePosition } from './positions/useLivePositions'
export { default as Assets } from './assets/Assets.vue'
export { openStopRatios } from './positions/stops/openStopRatios'
