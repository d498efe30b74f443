import { nextTick, onScopeDispose, watch, type Ref } from 'vue'
import { onBeforeRouteUpdate, useRoute, useRouter, type LocationQuery } from 'vue-router'
import { $bus } from '../core/session/bus'
import type { BusEvents } from '../core/session/busEvents'
import { parseStockIdStr } from '../core/session/stockId'
import { useOptionalStore } from '../core/session/optional'
import { newChoice, type StockChoice } from '../quote'
import { MARKET_TO_EXCHANGE_TYPE, stockIdOf, stockOf } from '../trade'
import type { Size } from './frame/box'
import { isLinkedTo } from './layout/links'
import { ALL_GROUPS, NO_GROUP } from './layout/panel'
import type { Workspace } from './layout/useWorkspace'

/**
 * What the user wants to trade reaches a ticket, wherever he has said so: on another screen, which sends him here by
 * the address, or in a panel of this one, which is then the active one.
 */
export function useTradeRequests(
  workspace: Workspace,
  area: () => Size,
  activePanel: Ref<string | undefined>,
) {
  const { isReady, panels, tickets, fields, addPanel, choose, raisePanel } = workspace

  /** The ticket that is linked to the panel of the request, else the one that he used last, else a new one. */
  function ticketFor(group = ALL_GROUPS) {
    const linked = tickets().filter(({ groupId }) => groupId !== NO_GROUP)
    const ticket = linked.find((ticket) => isLinkedTo(group, ticket)) ?? linked[0]
    return ticket?.domId ?? addPanel('stock-trade', area())
  }

  function trade(stock: StockChoice['stock'], trade: StockChoice['trade'] = {}) {
    const choice = newChoice({ stock, trade })
    const origin = panels.value.find(
      ({ domId, moduleKey }) => domId === activePanel.value && moduleKey !== 'stock-trade',
    )
    if (origin) choose(origin.domId, choice)
    const ticket = ticketFor(origin?.groupId)
    if (!ticket) return
    choose(ticket, choice)
    activePanel.value = ticket
    raisePanel(ticket)
    void nextTick(() => fields.get(ticket)?.()) // once it lies above the others
  }

  function serve({ stock, price }: LocationQuery) {
    const isTradable = !!price || undefined // an index has no order book
    trade({ ...parseStockIdStr(String(stock)), isTradable }, { price: price?.toString() })
  }
  const route = useRoute()
  const router = useRouter()
  watch(
    () => isReady.value && area().width > 0 && !!route.query.stock,
    (isAsked) => {
      if (!isAsked) return
      serve(route.query)
      // Once: a reload must not bring it back.
      void router.replace({ query: { ...route.query, stock: undefined, price: undefined, tab: undefined } })
    },
    { immediate: true },
  )
  /** He is here already, and needs no way back. */
  onBeforeRouteUpdate(({ query }) => {
    if (!query.stock || !isReady.value) return
    serve(query)
    return false
  })

  function tradeRecord(record: BusEvents['double-click-holding-stock']) {
    const stock = stockOf(record)
    if (!(stock.market in MARKET_TO_EXCHANGE_TYPE)) return // such as a fund or a bond
    const amount = Math.min(Number(record.currentAmount), Number(record.enableAmount))
    trade(
      { ...stock, name: record.symbolName, isTradable: true },
      amount > 0 ? { amount, isPosition: true } : {},
    )
  }
  const noteRecord = (record: BusEvents['click-holding-stock']) =>
    useOptionalStore().UPDATE_OPTIONAL_STOCKID(stockIdOf(record))
  onScopeDispose($bus.$on('double-click-holding-stock', tradeRecord))
  onScopeDispose($bus.$on('click-holding-stock', noteRecord))
}
