import { $bus } from '../../core/bus'
import { storeFinishedToken } from '../../core/loginToken'
import { makeI18n } from '../../core/texts'
import type { AccountStatusInfo, UserClientInfo } from '../../core/user'
import { failureText } from '../../net/httpClient'
import { tradeApi } from '../../net/tradeApi'
import { $message } from '../../ui/toast'

const t = makeI18n({ done: ['操作成功', '操作成功', 'Operation successfully'] })

/** The window begins anew with the token; those beside it show what is over, and close. */
function restart(token: string) {
  storeFinishedToken(token)
  window.callShellBridge?.closeAllChildWindow()
  location.reload()
}

/** Goes on as another client of the same user. */
export async function switchClientId(client: UserClientInfo) {
  if (client.clientId === $bus.clientId) return
  try {
    const { token } = await tradeApi.switchClientId(client)
    restart(token)
  } catch (error) {
    $message(failureText(error))
  }
}

/** Goes on with another fund account. Without a password only one to which the user has logged in before. */
export async function fetchSwitch({ fundAccount }: AccountStatusInfo, password = ''): Promise<boolean> {
  try {
    const { token } = await tradeApi.switchFundAccount({ fundAccount, password: await encrypt(password) })
    $message(t.done)
    restart(token)
    return true
  } catch (error) {
    $message(failureText(error))
    return false
  }
}

async function encrypt(password: string): Promise<string> {
  if (!password) return ''
  const { rsaEncrypt } = await import('../../auth')
  return rsaEncrypt(password)
}
