import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { tradeApi } from '../../net/trade/tradeApi'
import { $hideLoading, $showLoading } from '../../ui/dialogs/loading'
import { askInDialog } from '../../ui/dialogs/askInDialog'
import TradePasswordDialog from './TradePasswordDialog.vue'

let open: Promise<void> | undefined

/**
 * Resolves once trading is unlocked, or with `isUpdatePassword` once the trade password is changed. `force` asks for
 * the password even if the server says that trading is unlocked.
 * Rejects with the failure if the server cannot be asked, and with nothing when the user gives up.
 */
export async function $tradePassword(isUpdatePassword = false, force = false): Promise<void> {
  if ($env.isQuelvar) {
    // The user sets it on the host's page too.
    $bus.zvSettingSecreFree = (await tradeApi.zvNeedTradePwd()).secreFree
    if ($bus.zvSettingSecreFree) return
  } else if (!isUpdatePassword) {
    if ($env.edition.hasNoTradePassword) return
    if (!force && (await isUnlocked())) return
  }

  // While the dialog is open, all who ask get its outcome.
  open ??= askInDialog<void>(TradePasswordDialog, { isUpdatePassword }).finally(() => (open = undefined))
  return open
}

async function isUnlocked() {
  $showLoading({ target: '#app' })
  try {
    const { status } = await tradeApi.getTradeStatus()
    return status === 1
  } finally {
    $hideLoading()
  }
}
