import { onScopeDispose, watch } from 'vue'
import { $bus } from '../core/session/bus'
import { ENTRUST_TYPE } from './codes'

/** Makes every list of orders load again, as after an order, also one of which nobody knows the outcome. */
export const reloadOrders = () => $bus.$emit('updateOrderTabsType', ENTRUST_TYPE.BUY)

export const tellOrderAmended = (orderId: string) => $bus.$emit('changeTradeSuccess', orderId)

export const tellOrderCancelled = () => $bus.$emit('cancelTradeSuccess')

/**
 * Tells of whatever may have changed orders, positions or cash: `byPush` elsewhere, else in this window. Nobody hears
 * of what happens before there is a connection or while it is lost, so its coming, loss and return count as changes.
 * `isBeginning`: the first connection has come, and hardly anything can have happened.
 */
export function onTradeChange(handler: (byPush: boolean, isBeginning?: boolean) => void) {
  for (const event of ['updateOrderTabsType', 'changeTradeSuccess', 'cancelTradeSuccess'] as const)
    onScopeDispose($bus.$on(event, () => handler(false)))
  onScopeDispose($bus.$on('asset-change-push', () => handler(true)))
  watch(
    () => $bus.socketClosed,
    (_, before) => handler(true, before === undefined),
  )
}
