import { ref, watch } from 'vue'
import type { Text } from '../core/texts/texts'
import { failureText } from '../net/http/httpClient'
import { carryOut } from '../trade'
import { $message } from '../ui/dialogs/toast'

const UNKNOWN: Text = [
  '结果未知，请先查看资金流水',
  '結果未知，請先查看資金記錄',
  'Result unknown. Check the capital flow first',
]

/** From the click until money has moved or stayed no other move begins, not even in a dialog opened anew. */
export const isMoving = ref(false)

/** For a form that has just opened: balances that it loads during a move may be those before it. */
export function loadAfterMove(load: () => unknown) {
  if (isMoving.value) watch(isMoving, load, { once: true, flush: 'sync' })
}

interface Move {
  /** The user may be asked for his password and his consent; rejects when he gives up. */
  agree(): Promise<unknown>
  /** Always the same request: made from what the user saw when he clicked. */
  send(): Promise<unknown>
  /** Tells him of the success. */
  done: string
}

/** Tells whether the balances on screen may be old from now on. */
export async function moveMoney({ agree, send, done }: Move): Promise<boolean> {
  if (isMoving.value) return false
  isMoving.value = true
  try {
    await agree()
    const outcome = await carryOut(send, { unknown: UNKNOWN })
    if (outcome.result === 'accepted') $message({ message: done, type: 'success' })
    if (outcome.result === 'refused') $message(outcome.message)
    return ['accepted', 'unknown'].includes(outcome.result)
  } catch (error) {
    // After a closed question the user has changed his mind; anything else went wrong before the request was sent.
    if (error && error !== 'cancel' && error !== 'close') $message(failureText(error))
    return false
  } finally {
    isMoving.value = false
  }
}
