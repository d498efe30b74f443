import { computed, ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../../ui/dialogs/toast'
import { maskEmail, maskPhoneNumber } from '../login/masks'
import { forgotPasswordTexts as t } from './texts'
import { useCodeCheck, type Contact } from './useCodeCheck'

/** The ways in which the owner of an account proves himself. */
const channels = {
  SMS: {
    title: t.phoneVerification,
    captchaType: 1,
    send: tradeApi.sendAccountResetPhoneCaptcha,
    describe: ({ areaCode, phoneNumber }: Contact) =>
      phoneNumber && `+${areaCode} ${maskPhoneNumber(phoneNumber)}`,
    other: 'Email',
  },
  Email: {
    title: t.emailVerification,
    captchaType: 2,
    send: tradeApi.sendAccountResetEmailCaptcha,
    describe: ({ email }: Contact) => email && maskEmail(email),
    other: 'SMS',
  },
} as const

/** Where the codes for an account went: known at once when its dialog opens again. */
const contactCache = new Map<string, Contact>()

/** The way to a new password for a securities account. */
export function useForgotSecuritiesPassword(props: { accountNumber: string }) {
  const verifyBy = ref<keyof typeof channels>('SMS')
  const channel = computed(() => channels[verifyBy.value])

  const canVerifyBySMS = computed(() => $bus.fucCfgData.function.setting_login2fa_sms_verification)
  const canVerifyByEmail = computed(() => $bus.fucCfgData.function.setting_login2fa_mail_verification)
  /** The title of the other way, where there is one. */
  const toggleVerifyName = computed(
    () => canVerifyBySMS.value && canVerifyByEmail.value && channels[channel.value.other].title,
  )

  const check = useCodeCheck({
    target: () => `${verifyBy.value} ${props.accountNumber}`,
    async send() {
      const account = props.accountNumber
      const answer = await channel.value.send({ account })
      contactCache.set(account, { ...contactCache.get(account), ...answer })
      return answer
    },
    async submit(captcha) {
      const { resetAccountPassword } = await import('./resetAccountPassword')
      const { captchaType } = channel.value
      await resetAccountPassword({ account: props.accountNumber, captcha, captchaType })
    },
  })

  const sendInfo = computed(() => {
    const to = channel.value.describe(check.contact.value)
    return to && `${t.codeSentTo}: ${to}`
  })

  function openDialog() {
    if (!canVerifyBySMS.value && !canVerifyByEmail.value) return $message(t.noVerification)
    if (!props.accountNumber) return $message(t.enterAccount)
    verifyBy.value = canVerifyBySMS.value ? 'SMS' : 'Email'
    check.startAnew({ ...contactCache.get(props.accountNumber) })
    check.visible.value = true
    void check.sendCaptcha()
  }

  function toggleVerifyBy() {
    verifyBy.value = channel.value.other
    check.startAnew(check.contact.value)
    void check.sendCaptcha()
  }

  return { check, verifyBy, channel, toggleVerifyName, sendInfo, openDialog, toggleVerifyBy }
}
