import { makeI18n } from '../core/texts/texts'
import { failureText } from '../net/http/httpClient'
import { tradeApi } from '../net/trade/tradeApi'
import { $confirm } from '../ui/dialogs/messageBox'
import { $message } from '../ui/dialogs/toast'

const t = makeI18n({
  question: [
    '是否确认重置户口登录密码？',
    '是否確認重置戶口登錄密碼？',
    'Are you sure to reset the household registration login password?',
  ],
  note: [
    '备注：新的户口登录密码将以邮件形式发送到您的开户邮箱中，请注意查收。',
    '備註：新的戶口登錄密碼將以郵件形式發送到您的開戶郵箱中，請註意查收。',
    'Note: The new account registration login password will be sent to your account opening email in the form of an email. Please check it carefully.',
  ],
  sent: ['邮件已发送', '郵件已發送', 'Email sent'],
})

/** Has the server mail a new account password to a user who has forgotten his, if he agrees. */
export async function mailAccountPassword() {
  try {
    await $confirm(t.note, t.question)
  } catch {
    return // declined
  }
  try {
    await tradeApi.forgetTradePassword()
    $message(t.sent)
  } catch (error) {
    $message(failureText(error))
  }
}
