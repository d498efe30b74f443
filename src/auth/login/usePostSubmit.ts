import { useRouter } from 'vue-router'
import { $bus } from '../../core/bus'
import { dropFinishedToken, holdUnfinishedToken, storeFinishedToken } from '../../core/loginToken'
import { $settingsStore } from '../../core/settings'
import type { UserClientInfo } from '../../core/user'
import type { LoginResult } from '../../net/trade/loginApi'
import { tradeApi } from '../../net/tradeApi'
import { $message } from '../../ui/toast'
import { finishLogin } from './finishLogin'
import { loginTexts } from './loginTexts'
import { selectClient } from './selectClient'

interface Options {
  /** The client whom the user chose before his second factor. */
  client?: UserClientInfo
  /** The login is already that of the chosen client. */
  clientSelected?: boolean
}

/** The way from a login that the server accepts to the main window. */
export function usePostSubmit() {
  const router = useRouter()

  return async function handlePostSubmit(result: LoginResult, { client, clientSelected }: Options = {}) {
    storeLoginData(clientSelected ? result : await logInAsClient(result, client))
    $settingsStore.put('isSg', false)
    $settingsStore.put('isOrdinaryUser', true)
    $message({ type: 'success', message: loginTexts.loginSucess })
    try {
      await finishLogin(router)
    } catch (error) {
      dropFinishedToken() // who is told that his login failed must not find himself logged in later
      throw error
    }
  }
}

/** A user of several clients logs in as one of them. */
async function logInAsClient(result: LoginResult, client?: UserClientInfo): Promise<LoginResult> {
  const { token, clientId, userClientInfolist } = result
  if (!(userClientInfolist?.length > 1)) return result
  holdUnfinishedToken(token)
  const chosen = client?.clientId ? client : await selectClient(userClientInfolist)
  return chosen.clientId === clientId ? result : tradeApi.switchClientId(chosen)
}

function storeLoginData({ token, uuid, uuidStr }: LoginResult) {
  $bus.uuid = uuidStr || String(uuid)
  storeFinishedToken(token)
}
