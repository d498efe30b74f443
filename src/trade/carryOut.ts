import { $bus } from '../core/session/bus'
import { $t, type Text } from '../core/texts/texts'
import { failureText, type ApiError } from '../net/http/httpClient'
import { $message } from '../ui/dialogs/toast'
import { reloadOrders } from './tradeEvents'
import { unLock } from './tradeLock'

const UNKNOWN: Text = [
  '委托结果未知，请先查看今日订单',
  '委託結果未知，請先查看今日訂單',
  "Result unknown. Check today's orders first",
]

/** The same for an order that waits for a price. */
export const CONDITION_UNKNOWN: Text = [
  '委托结果未知，请先查看条件单',
  '委託結果未知，請先查看條件單',
  'Result unknown. Check your smart orders first',
]

/** The broker wants the trade password first. */
const LOCKED = [100058, 409984]
/** The broker carries it out once the user agrees to what he says. */
const NEEDS_CONSENT = [407295, 410207]

/** What became of a request that trades. */
type Outcome =
  | { result: 'accepted' }
  /** `message`: the broker's reason, or that something went wrong. Nobody must take silence for an order that has gone. */
  | { result: 'refused'; code: number; message: string }
  /** Without an answer it may have been carried out all the same. */
  | { result: 'unknown' }
  /** The user has closed a question or the password dialog, or has to look again. */
  | { result: 'given up' }

interface Options {
  /** Shows what the broker wants the user to agree to; rejects when he doesn't. */
  askConsent?: (message: string) => Promise<unknown>
  /**
   * The request changes figures that the user has read in a list. After a password they may be old: it is not sent
   * again, and the orders are loaded anew for him to go on from.
   */
  isFromList?: boolean
  /** Tells the user that nobody knows what became of it, and where to look. */
  unknown?: Text
}

/**
 * Sends an order, a cancel or an amendment: always the same request, so make it from what the user has confirmed.
 * When the broker says that trading is locked, the user unlocks it, and the request goes out once more.
 * An unknown outcome is told to the user here; any other is the caller's to tell.
 */
export async function carryOut(
  send: () => Promise<unknown>,
  { askConsent, isFromList, unknown = UNKNOWN }: Options = {},
): Promise<Outcome> {
  let mayUnlock = true
  for (;;) {
    const outcome = await attempt(send, unknown)
    if (outcome.result !== 'refused') return outcome

    try {
      if (LOCKED.includes(outcome.code)) {
        $bus.tradeLocked = true
        if (!mayUnlock) return outcome
        mayUnlock = false
        await unLock(false, true)
        if (isFromList) {
          reloadOrders()
          return { result: 'given up' }
        }
      } else if (askConsent && NEEDS_CONSENT.includes(outcome.code)) await askConsent(outcome.message)
      else return outcome
    } catch {
      return { result: 'given up' }
    }
  }
}

async function attempt(send: () => Promise<unknown>, unknown: Text): Promise<Outcome> {
  try {
    await send()
    return { result: 'accepted' }
  } catch (error) {
    const { code, statusCode } = (error ?? {}) as ApiError
    if (typeof code === 'number' && statusCode === undefined)
      return { result: 'refused', code, message: failureText(error) }
    console.warn('carryOut', error)
    $message({ message: $t(unknown), type: 'warning', stays: true })
    reloadOrders()
    return { result: 'unknown' }
  }
}
