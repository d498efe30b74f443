import { computed, ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { failureText } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { rsaEncrypt } from '../rsaEncrypt'
import { t } from './texts'

/** Outlives the form: when the user closes it to look something up, he need not type again. */
const passwordStr = ref('')

/** The login to the current fund account, or of the user who has a name of his own for it. */
export function useTradeLogin(finish: () => void) {
  const authModeClient = computed(() => $bus.authMode === 'client')
  const isPending = ref(false)

  async function tradeLogin() {
    isPending.value = true
    try {
      const password = await rsaEncrypt(passwordStr.value)
      if (authModeClient.value) await tradeApi.tradeLogin({ password })
      else await tradeApi.userAuthLogin({ userLoginId: $bus.loginUserId, password })
      $message(t.loggedIn)
      $bus.authStatus = true
      finish()
    } catch (error) {
      $message(failureText(error))
    } finally {
      isPending.value = false
    }
  }

  return { authModeClient, passwordStr, isPending, tradeLogin }
}
