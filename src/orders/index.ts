/**
 * Tables of orders, deals, positions and assets.
 *
 * `OrdersArea` shows the user's orders: the list in `lists/` that its tab names, each a component that loads its own
 * rows (`useTodayOrders` and its like in `trade`), with its columns as data in `columns/`. A row is known by its
 * `orderId`, never by its place: the highlight, the buttons and the hot keys hand the record itself to `actions/`,
 * and what is sent is made from that. `columns/cells.ts` and `exportTable.ts` also serve positions.
 */
export { default as OrdersArea } from './OrdersArea.vue'
