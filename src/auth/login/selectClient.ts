import type { UserClientInfo } from '../../core/settings/user'
import { askInDialog } from '../../ui/dialogs/askInDialog'
import type { LoginRun } from './loginRun'

/** Has the user choose the client as which he logs in. There is no way around a choice. */
export async function selectClient(list: UserClientInfo[], run: LoginRun): Promise<UserClientInfo> {
  const { default: SelectClientDialog } = await import('./SelectClientDialog.vue')
  const client = await askInDialog<UserClientInfo>(SelectClientDialog, { list })
  run.takeAnswer()
  return client
}
