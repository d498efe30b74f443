import type { ElMessageBoxOptions } from 'element-plus'
import { h } from 'vue'
import { $bus } from '../core/bus'
import { $prompt } from '../ui/messageBox'
import { loginTexts } from './login/loginTexts'
import './promptPicCaptcha.css'

/**
 * Has the user read a picture, as the server asks before it sends an SMS. Gives the picture's id and
 * what was typed, which may be nothing. Rejects when the user declines.
 */
export async function promptPicCaptcha(options?: ElMessageBoxOptions): Promise<[id: string, typed: string]> {
  const captchaId = `captcha${Date.now() + Math.ceil(Math.random() * 100)}`
  const address = `${$bus.jyBrokerHost}/lumo-desk/api/user/get-pic-captcha/v1?captchaId=${captchaId}`
  const drawAgain = ({ target }: MouseEvent) => {
    ;(target as HTMLImageElement).src = `${address}&v=${Math.random()}`
  }

  const { value } = await $prompt(h('img', { src: address, alt: '', onClick: drawAgain }), '', {
    customClass: 'verification-prompt el-message-box-ex white kq-skin-white',
    confirmButtonText: loginTexts.confirm,
    cancelButtonText: loginTexts.cancle,
    ...options,
  })
  return [captchaId, value]
}
