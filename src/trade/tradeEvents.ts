import { onScopeDispose } from 'vue'
import { $bus } from '../core/bus'
import { ENTRUST_TYPE, type ExchangeType } from './codes'

/** Makes every list of orders load again, as after an order of which nobody knows the outcome. */
export const reloadOrders = () => $bus.$emit('updateOrderTabsType', ENTRUST_TYPE.BUY)

/** An order was placed: the window's lists show it, and those that follow the ticket's market change to it. */
export function tellOrderPlaced(exchangeType: ExchangeType) {
  $bus.$emit('updateExchangeType', exchangeType)
  reloadOrders()
}

export const tellOrderAmended = (orderId: string) => $bus.$emit('changeTradeSuccess', orderId)

export const tellOrderCancelled = () => $bus.$emit('cancelTradeSuccess')

const HERE = ['updateOrderTabsType', 'changeTradeSuccess', 'cancelTradeSuccess'] as const

/** Tells of whatever may have changed orders, positions or cash: `byPush` elsewhere, else in this window. */
export function onTradeChange(handler: (byPush: boolean) => void) {
  const changedHere = () => handler(false)
  const pushed = () => handler(true)
  for (const event of HERE) $bus.$on(event, changedHere)
  $bus.$on('asset-change-push', pushed)
  onScopeDispose(() => {
    for (const event of HERE) $bus.$off(event, changedHere)
    $bus.$off('asset-change-push', pushed)
  })
}
