import type { UserClientInfo } from '../../core/user'
import { askInDialog } from '../../ui/askInDialog'

/** Has the user choose the client as which he logs in. There is no way around a choice. */
export async function selectClient(list: UserClientInfo[]): Promise<UserClientInfo> {
  const { default: SelectClientDialog } = await import('./SelectClientDialog.vue')
  return askInDialog(SelectClientDialog, { list })
}
