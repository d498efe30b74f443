import { ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { $t } from '../../core/texts/texts'
import { failureText } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { hasOuterBlank, OUTER_BLANK } from '../outerBlank'
import { rsaEncrypt } from '../rsaEncrypt'
import { t } from './texts'
import { useErrorMsg } from './useErrorMsg'
import type { Task } from './usePages'

export type NewPasswordTask = Exclude<Task, 'unlock'>

/** A new trade password, typed twice and saved. `proof` is what entitles to it. */
export function useNewPassword(task: NewPasswordTask, proof: string, finish: () => void) {
  const password1 = ref('')
  const password2 = ref('')
  const isFirstEntry = ref(true)
  const isPending = ref(false)
  const { errorMsg, showError, showErrorBriefly } = useErrorMsg()

  async function onFinish() {
    if (isFirstEntry.value) {
      if (hasOuterBlank(password1.value)) return showErrorBriefly($t(OUTER_BLANK))
      isFirstEntry.value = false
    } else if (password1.value !== password2.value) {
      showErrorBriefly(t.different)
      if ($bus.setting_2FA) password2.value = ''
    } else {
      await save()
    }
  }

  async function save() {
    isPending.value = true
    try {
      await savers[task](await rsaEncrypt(password2.value), proof)
      if (task === 'set') $bus.tradePassword = true
      $message(t[`${task}Done`])
      finish()
    } catch (error) {
      showError(failureText(error))
    } finally {
      isPending.value = false
    }
  }

  /** Back to the first entry, unless the password is just being saved. */
  function stepBack() {
    if (isFirstEntry.value) return false
    if (!isPending.value) {
      isFirstEntry.value = true
      password1.value = password2.value = ''
      showError('')
    }
    return true
  }

  return { password1, password2, isFirstEntry, isPending, errorMsg, onFinish, stepBack }
}

const savers: Record<NewPasswordTask, (encrypted: string, proof: string) => Promise<unknown>> = {
  set: (appTraderPwd) => tradeApi.appSetTradePwd2fa({ appTraderPwd }),
  reset: (newTraderPwd, phoneCaptcha) => tradeApi.appForgetTradePwd2fa({ newTraderPwd, phoneCaptcha }),
  async update(password, oldPassword) {
    const old = await rsaEncrypt(oldPassword)
    return $bus.setting_2FA
      ? tradeApi.appModifyTradePwd2fa({ traderPwd: old, newTraderPwd: password })
      : tradeApi.updateTradePassword({ oldPassword: old, password })
  },
}
