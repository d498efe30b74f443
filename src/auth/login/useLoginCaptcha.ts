import { computed, onScopeDispose, ref, watch, type Ref } from 'vue'
import { $env } from '../../core/environment/env'
import { debounce } from '../../core/timing'
import { forAppType } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { rsaEncrypt } from '../rsaEncrypt'
import { useCountdown } from '../useCountdown'
import type { LoginRun } from './loginRun'
import { loginTexts } from './loginTexts'
import { lookupPhoneBroker, type Phone, type PhoneUser } from './lookupPhoneBroker'

/** What the codes of logins are for, as the server numbers it. */
export const LOGIN_CAPTCHA = 106

/** The code that a phone gets by SMS, and whose phone it is. Both belong to one number: another one needs its own. */
export function useLoginCaptcha({ areaCode, phoneNumber }: Record<keyof Phone, Ref<string>>) {
  const phone = computed(() => ({ areaCode: areaCode.value, phoneNumber: phoneNumber.value }))
  const isCurrent = (one: Phone) => one.areaCode === areaCode.value && one.phoneNumber === phoneNumber.value

  const captcha = ref('')
  const isSendingCaptcha = ref(false)
  const { secondsLeft: captchaTiming, start, stop } = useCountdown()
  let phoneOfCaptcha = phone.value
  let found: (Phone & PhoneUser) | undefined

  function handlePhoneChange(code = '') {
    if (isCurrent(phoneOfCaptcha)) return
    phoneOfCaptcha = phone.value
    captcha.value = code
    isSendingCaptcha.value = false
    stop()
  }
  const handleTyping = debounce(() => handlePhoneChange(), 800)
  watch(areaCode, () => handlePhoneChange())
  watch(captcha, handlePhoneChange) // typed after the number, it is of that one
  watch(phoneNumber, ({ length }) => length >= 8 && handleTyping())
  onScopeDispose(handleTyping.cancel)

  async function lookUp(asked: Phone, run?: LoginRun): Promise<PhoneUser> {
    found = { ...asked, ...(await lookupPhoneBroker(asked, run)) }
    return found
  }

  /** Rejects when the code is not sent. */
  async function sendCaptcha() {
    if (captchaTiming.value || isSendingCaptcha.value) return
    const asked = (phoneOfCaptcha = phone.value)
    isSendingCaptcha.value = true
    try {
      const { userType, appType } = await lookUp(asked)
      if (!isCurrent(asked)) return
      const { promptPicCaptcha } = await import('../promptPicCaptcha')
      const [captchaId, graphCaptcha] = await promptPicCaptcha({ appType })
      if (!graphCaptcha) return
      const phoneNumber = await rsaEncrypt(asked.phoneNumber)
      const answer = await tradeApi.sendPhoneCaptchaV2(
        { areaCode: asked.areaCode, phoneNumber, captchaId, graphCaptcha, type: LOGIN_CAPTCHA, userType },
        forAppType(appType),
      )
      if (!isCurrent(asked)) return
      if (!$env.isPro && answer?.captcha) captcha.value = answer.captcha
      $message(loginTexts.vCodeSendSucess)
      start()
    } finally {
      if (asked === phoneOfCaptcha) isSendingCaptcha.value = false
    }
  }

  /** The user behind the number in the form. Asks where no code was sent to it, as after a restart. */
  const findUser = async (run?: LoginRun) => (found && isCurrent(found) ? found : lookUp(phone.value, run))

  return { phone, captcha, captchaTiming, isSendingCaptcha, sendCaptcha, findUser }
}
