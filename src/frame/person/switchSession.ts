import { $bus } from '../../core/session/bus'
import { storeNextLogin } from '../../core/session/loginToken'
import { makeI18n } from '../../core/texts/texts'
import type { AccountStatusInfo, UserClientInfo } from '../../core/settings/user'
import { failureText } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { beginAnew } from '../../ui/window/beginAnew'
import { mayLeaveAccount } from '../../ui/window/leaveAccount'
import { $hideLoading, $showLoading } from '../../ui/dialogs/loading'
import { $message } from '../../ui/dialogs/toast'

const t = makeI18n({ done: ['操作成功', '操作成功', 'Operation successfully'] })

/**
 * The window begins anew with the token of `logIn`; those beside it show what is over, and close. From here on nobody
 * may order in an account that is about to go. Tells whether the switch succeeded.
 */
async function switchTo(logIn: () => Promise<{ token: string }>): Promise<boolean> {
  if (!(await mayLeaveAccount())) return false
  $showLoading()
  const meantAt = Date.now()
  try {
    const { token } = await logIn()
    storeNextLogin(token, meantAt)
    window.callShellBridge?.closeAllChildWindow()
    beginAnew()
    return true
  } catch (error) {
    $hideLoading()
    $message(failureText(error))
    return false
  }
}

/** Goes on as another client of the same user. */
export async function switchClientId(client: UserClientInfo) {
  if (client.clientId !== $bus.clientId) await switchTo(() => tradeApi.switchClientId(client))
}

/** Goes on with another fund account. Without a password only one to which the user has logged in before. */
export async function fetchSwitch({ fundAccount }: AccountStatusInfo, password = ''): Promise<boolean> {
  const isDone = await switchTo(async () =>
    tradeApi.switchFundAccount({ fundAccount, password: await encrypt(password) }),
  )
  if (isDone) $message(t.done)
  return isDone
}

async function encrypt(password: string): Promise<string> {
  if (!password) return ''
  const { rsaEncrypt } = await import('../../auth')
  return rsaEncrypt(password)
}
