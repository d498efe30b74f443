/**
 * The screen on which the user trades: tabs full of panels that he drags, sizes and links by their stocks.
 *
 * `layout/` is the workspace without screens. `useWorkspace` holds tabs and panels as the server keeps them, and every
 * change goes through it. A change names its panel and finds nothing to do when it was done before: it may run again, on
 * what another machine has made of the layout. The stock of a panel stands in its record. `links.ts` says who follows whom:
 * which panels take over a chosen stock, and which tickets a clicked price or a hot key.
 * Hot keys for orders mean the ticket in use (`ticketInUse`): that which the user touched last, or into which a stock has
 * gone that he chose since. `useTradeRequests` brings to it what he wants to trade, also from other screens.
 * A kind of panel is a component in `panels/` that takes what it needs from `usePanel`, begins with a `PanelHead`, and
 * is named in `panels/kinds.ts` and `layout/catalogue.ts`. `panels/OrderBookPanel.vue` is an example.
 */
export { default } from './TradeScreen.vue'
