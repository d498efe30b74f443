import { $tradePassword } from '../auth'
import { $bus } from '../core/session/bus'
import { failureText } from '../net/http/httpClient'
import { tradeApi } from '../net/trade/tradeApi'
import { useAnswer } from '../net/asking/useAnswer'
import { $message } from '../ui/dialogs/toast'

const UNLOCKED = 1

/** For a screen that tells whether trading is locked: the broker knows. Until he answers all stays as it was. */
export const useTradeStatus = () =>
  void useAnswer(
    () => 'lock',
    async () => void ($bus.tradeLocked = (await tradeApi.getTradeStatus()).status !== UNLOCKED),
  )

/**
 * Resolves once trading is unlocked; the user may have to enter a password. `force`: he has to, even if the broker
 * says that it is. Rejects with nothing when the user gives up, or has been told why the broker can't be asked.
 */
export async function unLock(isUpdatePassword = false, force = false) {
  try {
    await $tradePassword(isUpdatePassword, force)
  } catch (error) {
    if (error) $message(failureText(error))
    return Promise.reject()
  }
  $bus.tradePassword = true
  $bus.tradeLocked = false
}

export async function lockTrade() {
  try {
    await tradeApi.tradeLogout()
    $bus.tradeLocked = true
  } catch (error) {
    $message(failureText(error))
  }
}

/** Edition quelvar: whether trading needs a password, and which steps a confirmation. Rejects after telling why. */
export async function getZvTradeSetting() {
  try {
    const { secreFree, amendment, orders, costPrice } = await tradeApi.zvNeedTradePwd()
    $bus.zvSettingSecreFree = secreFree
    $bus.zvSettingAmendment = amendment
    $bus.zvSettingOrders = orders
    $bus.zvCostPrice = costPrice
  } catch (error) {
    $message(failureText(error))
    throw error
  }
}
