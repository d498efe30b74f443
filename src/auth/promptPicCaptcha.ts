import { h } from 'vue'
import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { $prompt } from '../ui/dialogs/messageBox'
import { loginTexts } from './login/loginTexts'
import './promptPicCaptcha.css'

/**
 * Has the user read a picture, as the server asks before it sends an SMS: that of the user's broker, or of the one
 * with this application type. Gives the picture's id and what was typed, which may be nothing. Rejects when the user
 * declines.
 */
export async function promptPicCaptcha({ appType = $bus.appType } = {}): Promise<
  [id: string, typed: string]
> {
  const captchaId = `captcha${Date.now() + Math.ceil(Math.random() * 100)}`
  const address = `${$env.brokerHostsOf(appType).jyBrokerHost}/lumo-desk/api/user/get-pic-captcha/v1?captchaId=${captchaId}`
  const drawAgain = ({ target }: MouseEvent) => {
    ;(target as HTMLImageElement).src = `${address}&v=${Math.random()}`
  }

  const { value } = await $prompt(h('img', { src: address, alt: '', onClick: drawAgain }), '', {
    customClass: 'verification-prompt el-message-box-ex white kq-skin-white',
    confirmButtonText: loginTexts.confirm,
    cancelButtonText: loginTexts.cancle,
  })
  return [captchaId, value]
}
