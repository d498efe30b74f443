/**
 * Tables of orders, deals, positions and assets.
 *
 * `OrdersArea` shows the user's orders: the list in `lists/` that its tab names, each a component that loads its own
 * rows (`useTodayOrders` and its like in `trade`), with its columns as data in `columns/`. A row is known by its
 * `orderId`, never by its place: the highlight, the buttons and the hot keys hand the record itself to `actions/`,
 * and what is sent is made from that. `columns/cells.ts` and `exportTable.ts` also serve positions.
 *
 * `Positions` and `Assets` load and show what the fund account holds. Both work it out from live quotes by the rules
 * in `positions/worth.ts`. Every list has a `head/ListHead` above it, with a `head/ChoiceMenu` for what it shows.
 */
export { default as OrdersArea } from './OrdersArea.vue'
export { default as Positions } from './positions/Positions.vue'
export { default as Assets } from './assets/Assets.vue'
