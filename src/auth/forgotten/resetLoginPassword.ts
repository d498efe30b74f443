import type { ElMessageBoxOptions } from 'element-plus'
import { $bus } from '../../core/bus'
import { logOut } from '../../net/logOut'
import { tradeApi } from '../../net/tradeApi'
import { $alert } from '../../ui/messageBox'
import { $message } from '../../ui/toast'
import { askNewLoginPassword } from '../askNewLoginPassword'
import type { Phone } from '../login/lookupPhoneBroker'
import { promptPicCaptcha } from '../promptPicCaptcha'
import { rsaEncrypt } from '../rsaEncrypt'
import { forgotPasswordTexts as t } from './texts'

/** What the codes are for, as the server numbers it. */
const LOGIN_PASSWORD = 102

export interface UserPhone extends Phone {
  userType: number
}

const encrypt = async ({ areaCode, phoneNumber, userType }: UserPhone) => ({
  areaCode,
  phoneNumber: await rsaEncrypt(phoneNumber),
  userType,
})

/** Sends a code to a phone; not to those who read nothing in the picture. */
export async function sendResetCaptcha(phone: UserPhone) {
  const [captchaId, graphCaptcha] = await promptPicCaptcha()
  if (!graphCaptcha) return false
  const user = await encrypt(phone)
  const answer = await tradeApi.sendPhoneCaptchaV2({ ...user, captchaId, graphCaptcha, type: LOGIN_PASSWORD })
  return answer ?? {}
}

/** Gives a phone number a new login password, which the user types once the code is right. */
export async function resetLoginPassword(
  phone: UserPhone,
  captcha: string,
  promptOptions?: ElMessageBoxOptions,
) {
  const user = await encrypt(phone)
  await tradeApi.checkCaptchaWithPhone({ ...user, captcha, type: LOGIN_PASSWORD })
  const password = await askNewLoginPassword(t.newPasswordUse, promptOptions)
  await tradeApi.resetLoginPassword({ ...user, phoneCaptcha: captcha, password: await rsaEncrypt(password) })

  if (!$bus.isLogin) return $message(t.resetDone)
  await $alert(t.logInAgain)
  await logOut()
}
