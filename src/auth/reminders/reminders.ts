import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { $alert, $confirm } from '../../ui/dialogs/messageBox'
import { askInDialog } from '../../ui/dialogs/askInDialog'
import { $message } from '../../ui/dialogs/toast'
import FundAccountLoginForm from './FundAccountLoginForm.vue'
import { t } from './texts'

let shown: Promise<unknown> | undefined

/** At most one reminder at a time. */
function showOnce(open: () => Promise<unknown>) {
  const forget = () => (shown = undefined)
  shown ??= open().then(forget, forget)
}

/** Tells the user that he has not opened a securities account yet, or that nobody could be asked about it. */
export function showOpenAccountReminder() {
  if (!$bus.isUserConfirmed) return $message($env.errorTips)
  showOnce(() =>
    $alert(t.noAccount, t.openAccount, {
      draggable: true,
      showConfirmButton: false,
      showClose: true,
      closeOnPressEscape: true,
    }),
  )
}

/** Lets the user log in to his fund account, which every trade screen needs. */
export function showOpenAccountDialog() {
  showOnce(async () => {
    await $confirm(t.noLogin, t.logInFirst, {
      draggable: true,
      cancelButtonText: t.later,
      confirmButtonText: t.logInNow,
    })
    await askInDialog(FundAccountLoginForm, {})
  })
}
