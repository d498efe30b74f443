/**
 * The order ticket.
 *
 * `StockTrade` is what hosts place: they hand it what the user has chosen to trade (`StockChoice`), or an order to amend
 * (`TicketProps`). It makes the state (`createTicket`), in which everything belongs to that choice: with it an order
 * begins anew, goes on or comes back (`beginOrGoOn.ts`).
 *
 * A row of the ticket is a component in `fields/` that takes what it needs from `useTicket()`. It reads `form`, which
 * is the order as shown and as sent, and changes it by `set({…})` alone. `form` is worked out anew from what the user
 * has chosen, the quote and the broker's switches (`orderForm.ts`), so a row never has to correct another one; what is
 * on offer stands in `offers.ts`. `fields/PriceField.vue` is an example.
 *
 * At the press of a button the request is made from `form` once: that one is confirmed, sent and, if need be, resent
 * (`place` in `submit/useSubmit.ts`).
 */
/** Which steps the user wants to confirm. */
export { confirmStep, isConfirmed } from './confirm/confirmSettings'
export { default as StockTrade } from './StockTrade.vue'
/** The quantities that the user trades most. */
export { forgetQuantities, QUANTITY_RANGE, quantities, saveQuantity } from './commonQuantities'

/**
 * A question before something is sent: `openOrderConfirm` shows lines in a dialog that the user can do without
 * from then on; `ConfirmList` is the same content for any other box.
 */
export { openOrderConfirm } from './confirm/openOrderConfirm'
export { default as ConfirmList } from './confirm/ConfirmList.vue'
