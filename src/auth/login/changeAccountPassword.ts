import { askInDialog } from '../../ui/askInDialog'

/** Has the user replace a password with which the broker no longer lets him log in. Resolves when that is over. */
export async function changeAccountPassword(accountNumber: string, oldPassword: string) {
  const { default: DialogResetPassword } = await import('./DialogResetPassword.vue')
  await askInDialog(DialogResetPassword, { accountNumber, oldPassword }).catch(() => {}) // closed
}
