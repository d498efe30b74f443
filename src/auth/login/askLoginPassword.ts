import { h } from 'vue'
import { $t, type Text } from '../../core/texts/texts'
import { tradeApi } from '../../net/trade/tradeApi'
import { $prompt } from '../../ui/dialogs/messageBox'
import ForgotPhonePassword from '../forgotten/ForgotPhonePassword.vue'
import { rsaEncrypt } from '../rsaEncrypt'
import './askLoginPassword.css'
import { showFailure } from './loginFailure'
import type { LoginRun } from './loginRun'
import type { Phone } from './lookupPhoneBroker'

const NEW_DEVICE: Text = [
  '新设备登录，请输入密码',
  '新設備登錄，請輸入密碼',
  'New device registration, please enter the password',
]

/** Has a user whom the server does not know on this machine give his password. Rejects when he declines. */
export async function askLoginPassword(phone: Phone, run: LoginRun) {
  const message = h('div', [h('p', $t(NEW_DEVICE)), h(ForgotPhonePassword, phone)])
  await $prompt(message, '', {
    customClass: 'el-message-box-ex el-message-box__title-empty message-box-new-device',
    inputType: 'password',
    async beforeClose(action, box, close) {
      if (action !== 'confirm') return close()
      if (!box.inputValue || box.confirmButtonLoading) return
      box.confirmButtonLoading = true
      run.takeAnswer()
      try {
        await tradeApi.verifyLoginPassword({ password: await rsaEncrypt(box.inputValue) }, run.request)
        close()
      } catch (error) {
        if (box.action === 'confirm') showFailure(error) // else given up meanwhile
      } finally {
        box.confirmButtonLoading = false
      }
    },
  })
}
