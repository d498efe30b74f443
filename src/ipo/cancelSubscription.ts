import { h } from 'vue'
import { formatNumberComma } from '../core/numbers'
import { failureText } from '../net/http/httpClient'
import type { SubscriptionRecord } from '../net/trade/ipoApi'
import { tradeApi } from '../net/trade/tradeApi'
import { carryOut, unLock } from '../trade'
import { $confirm } from '../ui/dialogs/messageBox'
import { $message } from '../ui/dialogs/toast'
import { issueId } from './issueId'
import { ipoTexts as t, unknownOutcome } from './texts'

/** Issues whose application is being cancelled. */
const underWay = new Set<string>()

/** Takes an application back, once the user agrees. Tells whether the records may have changed. */
export async function cancelSubscription(record: SubscriptionRecord): Promise<boolean> {
  const id = issueId(record)
  if (underWay.has(id)) return false
  underWay.add(id)
  try {
    await unLock()
    await $confirm(question(record))
    const { applyQuantity: applyQty, exchangeType, stockCode } = record
    const outcome = await carryOut(
      () => tradeApi.modifyIpo({ actionType: 1, applyQty, exchangeType, stockCode }),
      { unknown: unknownOutcome },
    )
    if (outcome.result === 'accepted') $message(t.cancelled)
    if (outcome.result === 'refused') $message(outcome.message)
    return outcome.result !== 'given up'
  } catch (error) {
    // After a closed question the user has changed his mind; anything else went wrong before the request was sent.
    if (error && error !== 'cancel' && error !== 'close') $message(failureText(error))
    return false
  } finally {
    underWay.delete(id)
  }
}

const question = ({ stockName, stockCode, applyQuantity }: SubscriptionRecord) =>
  h('div', [h('p', t.mayCancel), h('p', `${stockName}(${stockCode}) ${formatNumberComma(applyQuantity)}`)])
