import { tradeApi } from '../../net/trade/tradeApi'
import { $alert } from '../../ui/dialogs/messageBox'
import { forgotPasswordTexts as t } from './texts'

/** Has the server mail the way to a new password to the owner of a securities account, once the code is right. */
export async function resetAccountPassword(request: Parameters<typeof tradeApi.accountPasswordReset>[0]) {
  await tradeApi.accountPasswordReset(request)
  await $alert(t.mailSent, t.identified)
}
