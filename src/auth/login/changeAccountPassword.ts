import { makeI18n } from '../../core/texts/texts'
import { askInDialog } from '../../ui/dialogs/askInDialog'
import { $alert } from '../../ui/dialogs/messageBox'

const t = makeI18n({
  changed: ['修改成功，请重新登录', '修改成功，請重新登錄', 'Change successful, please log in again'],
  logInAgain: ['重新登录', '重新登入', 'Re login'],
})

/**
 * Has the user replace a password with which the broker no longer lets him log in. Tells whether he did, once he has
 * read that he is to log in again.
 */
export async function changeAccountPassword(accountNumber: string, oldPassword: string): Promise<boolean> {
  const { default: DialogResetPassword } = await import('./DialogResetPassword.vue')
  try {
    await askInDialog(DialogResetPassword, { accountNumber, oldPassword })
  } catch {
    return false // closed
  }
  await $alert(t.changed, '', { confirmButtonText: t.logInAgain }).catch(() => {})
  return true
}
