import type { Component } from 'vue'
import AssetsPanel from './AssetsPanel.vue'
import ChartPanel from './ChartPanel.vue'
import ClockPanel from './ClockPanel.vue'
import DepthPanel from './DepthPanel.vue'
import MiniQuotePanel from './MiniQuotePanel.vue'
import MultiQuotePanel from './MultiQuotePanel.vue'
import OrderBookPanel from './OrderBookPanel.vue'
import OrdersPanel from './OrdersPanel.vue'
import PositionsPanel from './PositionsPanel.vue'
import SignalsPanel from './SignalsPanel.vue'
import TicketPanel from './TicketPanel.vue'
import TicksPanel from './TicksPanel.vue'
import WatchListPanel from './WatchListPanel.vue'

/** What stands in a panel, by its kind. Each takes what it needs from `usePanel`. */
export const panelKinds: Record<string, Component | undefined> = {
  'k-line': ChartPanel,
  'buy-sell': OrderBookPanel,
  'trade-detail': TicksPanel,
  'depth-plate': DepthPanel,
  'mini-quote': MiniQuotePanel,
  'muti-quote': MultiQuotePanel,
  'stare-waterfall': SignalsPanel,
  clock: ClockPanel,
  'stock-trade': TicketPanel,
  'option-stock': WatchListPanel,
  'order-table': OrdersPanel,
  'asset-list': AssetsPanel,
  'hold-table': PositionsPanel,
}
