import { useRouter } from 'vue-router'
import { $bus } from '../../core/session/bus'
import { dropFinishedToken, storeFinishedToken } from '../../core/session/loginToken'
import { $settingsStore } from '../../core/settings/settings'
import type { UserClientInfo } from '../../core/settings/user'
import type { LoginResult } from '../../net/trade/loginApi'
import { tradeApi } from '../../net/trade/tradeApi'
import { beginAnew } from '../../ui/window/beginAnew'
import { mayLeaveAccount } from '../../ui/window/leaveAccount'
import { $message } from '../../ui/dialogs/toast'
import { finishLogin } from './finishLogin'
import type { LoginRun } from './loginRun'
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

  return async function handlePostSubmit(
    result: LoginResult,
    run: LoginRun,
    { client, clientSelected }: Options = {},
  ) {
    const login = clientSelected ? result : await logInAsClient(result, run, client)
    // Another tab may still be logged in, and have a trade under way.
    if (!run.isOvertaken && !(await mayLeaveAccount())) return
    if (run.isGivenUp) return
    if (run.isOvertaken) return beginAnew() // in the account of that tab
    storeLoginData(login, run)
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
async function logInAsClient(
  result: LoginResult,
  run: LoginRun,
  client?: UserClientInfo,
): Promise<LoginResult> {
  const { token, clientId, userClientInfolist } = result
  if (!(userClientInfolist?.length > 1)) return result
  run.token = token
  const chosen = client?.clientId ? client : await selectClient(userClientInfolist, run)
  return chosen.clientId === clientId ? result : tradeApi.switchClientId(chosen, run.request)
}

function storeLoginData({ token, uuid, uuidStr }: LoginResult, { appType, meantAt }: LoginRun) {
  $bus.uuid = uuidStr || String(uuid)
  $bus.appType = appType
  $settingsStore.put('appType', appType)
  storeFinishedToken(token, meantAt)
}
