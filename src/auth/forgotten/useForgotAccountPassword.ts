import { computed } from 'vue'
import { $env } from '../../core/environment/env'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { promptPicCaptcha } from '../promptPicCaptcha'
import { resetAccountPassword } from './resetAccountPassword'
import { resetLoginPassword, sendResetCaptcha, type UserPhone } from './resetLoginPassword'
import { forgotPasswordTexts as t } from './texts'
import { useCodeCheck } from './useCodeCheck'

const BY_ACCOUNT = 2

export interface KnownUser extends UserPhone {
  /** 2: the password of the account, else that of the phone number. */
  loginMethod?: number
  accountNumber: string
}

/** The way to a new password for a user whom the screen knows. */
export function useForgotAccountPassword(user: KnownUser) {
  const account = {
    target: () => user.accountNumber,
    missing: () => !user.accountNumber && t.enterAccount,
    async send() {
      const [captchaId, graphCaptcha] = await promptPicCaptcha()
      if (!graphCaptcha) return false
      return tradeApi.sendAccountResetPhoneCaptchaV2({
        account: user.accountNumber,
        captchaId,
        graphCaptcha,
      })
    },
    submit: (captcha: string) => resetAccountPassword({ account: user.accountNumber, captcha }),
  }

  const phone = {
    target: () => `${user.areaCode} ${user.phoneNumber}`,
    missing: () => !user.phoneNumber && t.enterPhone,
    async send() {
      const { areaCode, phoneNumber } = user
      const answer = await sendResetCaptcha(user)
      return answer && { ...answer, areaCode, phoneNumber }
    },
    submit: (captcha: string) => resetLoginPassword(user, captcha),
  }

  const way = computed(() => (user.loginMethod === BY_ACCOUNT ? account : phone))
  const check = useCodeCheck({
    target: () => way.value.target(),
    send: () => way.value.send(),
    submit: (captcha) => way.value.submit(captcha),
    connectionFailed: $env.errorTips,
  })

  const info = computed(() => {
    const { areaCode, phoneNumber } = check.contact.value
    return phoneNumber && `${t.smsSentTo}: +${areaCode} ${phoneNumber}`
  })

  function open() {
    const missing = way.value.missing()
    if (missing) return $message(missing)
    check.startAnew()
    check.visible.value = true
    void check.sendCaptcha()
  }

  return { check, info, open }
}
