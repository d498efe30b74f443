import { $bus } from '../../core/session/bus'
import { forAppType } from '../../net/http/httpClient'
import { logOut } from '../../net/user/logOut'
import { tradeApi } from '../../net/trade/tradeApi'
import { $alert } from '../../ui/dialogs/messageBox'
import { $message } from '../../ui/dialogs/toast'
import { askNewLoginPassword } from '../askNewLoginPassword'
import type { Phone } from '../login/lookupPhoneBroker'
import { promptPicCaptcha } from '../promptPicCaptcha'
import { rsaEncrypt } from '../rsaEncrypt'
import { forgotPasswordTexts as t } from './texts'

/** What the codes are for, as the server numbers it. */
const LOGIN_PASSWORD = 102

export interface UserPhone extends Phone {
  userType: number
  /** Of the user's broker, where it is not that of the session. */
  appType?: number | string
}

const encrypt = async ({ areaCode, phoneNumber, userType }: UserPhone) => ({
  areaCode,
  phoneNumber: await rsaEncrypt(phoneNumber),
  userType,
})

/** Sends a code to a phone; not to those who read nothing in the picture. */
export async function sendResetCaptcha(phone: UserPhone) {
  const [captchaId, graphCaptcha] = await promptPicCaptcha(phone)
  if (!graphCaptcha) return false
  const user = await encrypt(phone)
  const request = { ...user, captchaId, graphCaptcha, type: LOGIN_PASSWORD }
  const answer = await tradeApi.sendPhoneCaptchaV2(request, forAppType(phone.appType ?? $bus.appType))
  return answer ?? {}
}

/** Gives a phone number a new login password, which the user types once the code is right. */
export async function resetLoginPassword(phone: UserPhone, captcha: string) {
  const user = await encrypt(phone)
  const broker = forAppType(phone.appType ?? $bus.appType)
  await tradeApi.checkCaptchaWithPhone({ ...user, captcha, type: LOGIN_PASSWORD }, broker)
  const password = await askNewLoginPassword(t.newPasswordUse)
  const reset = { ...user, phoneCaptcha: captcha, password: await rsaEncrypt(password) }
  await tradeApi.resetLoginPassword(reset, broker)

  if (!$bus.isLogin) return $message(t.resetDone)
  await $alert(t.logInAgain)
  await logOut()
}
