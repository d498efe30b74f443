import { effectScope, ref } from 'vue'
import { $env } from '../../core/environment/env'
import { failureText, type ApiError } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { useCountdown } from '../useCountdown'
import { t } from './texts'
import { useErrorMsg } from './useErrorMsg'

/** What the code is for, as the server numbers it. */
const RESET_TRADE_PASSWORD = 201
const NOT_SENT = 900

/** Runs on while the dialog is closed: opening it again brings no code any sooner. */
const { secondsLeft: captchaTiming, start } = effectScope(true).run(() => useCountdown())!

/** The code by which a user's phone entitles him to a new trade password. */
export function useResetCode(accept: (captcha: string) => void) {
  const captcha = ref('')
  const isPending = ref(false)
  const { errorMsg, showErrorBriefly } = useErrorMsg()

  async function sendCode() {
    if (captchaTiming.value || isPending.value) return
    isPending.value = true
    try {
      const answer = await tradeApi.tokenSendPhoneCaptcha({ type: RESET_TRADE_PASSWORD })
      start()
      if ($env.isPro || !answer?.captcha) return // only the test environments tell it
      captcha.value = answer.captcha
      await onFinish()
    } catch (error) {
      $message((error as ApiError).code === NOT_SENT ? t.notSent : failureText(error))
    } finally {
      isPending.value = false
    }
  }

  async function onFinish() {
    isPending.value = true
    try {
      await tradeApi.checkPhoneCaptcha({ captcha: captcha.value, type: RESET_TRADE_PASSWORD })
      accept(captcha.value)
    } catch (error) {
      showErrorBriefly(failureText(error))
      captcha.value = ''
    } finally {
      isPending.value = false
    }
  }

  return { captcha, captchaTiming, errorMsg, sendCode, onFinish }
}
