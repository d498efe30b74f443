import { reactive } from 'vue'

/** Ids of orders whose cancel is on its way to the broker. */
const ids = reactive(new Set<string>())

export const isBeingCancelled = (orderId: string) => ids.has(orderId)

/** The lists show that the orders are being cancelled until `send` has come to its end. */
export async function whileCancelling<Answer>(orderIds: readonly string[], send: () => Promise<Answer>) {
  for (const id of orderIds) ids.add(id)
  try {
    return await send()
  } finally {
    for (const id of orderIds) ids.delete(id)
  }
}
