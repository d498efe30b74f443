import { reactive } from 'vue'

/** So long, in milliseconds, lists may take to show what has come of a cancel. After that it can be tried again. */
const LIST_TIME = 5000

const ids = reactive(new Set<string>())

/** A cancel of the order is on its way, or was accepted just now. */
export const isBeingCancelled = ({ orderId, cancelFlag }: { orderId: string; cancelFlag: number }) =>
  !!cancelFlag && ids.has(orderId)

/** `send` tells whether the broker has accepted. */
export async function whileCancelling(orderIds: readonly string[], send: () => Promise<boolean>) {
  for (const id of orderIds) ids.add(id)
  let isAccepted = false
  try {
    isAccepted = await send()
  } finally {
    setTimeout(() => orderIds.forEach((id) => ids.delete(id)), isAccepted ? LIST_TIME : 0)
  }
}
