/*
 * Opens the dialog for a new group unless the list is full, and saves the name that it confirms as
 * a change to the watch list.
 */
import { useSelfStockStore } from '../core/session/selfStock'
import { $t } from '../core/texts/texts'
import { showOver } from '../ui/dialogs/showOver'
import { $message } from '../ui/dialogs/toast'
import AddGroupDialog from './AddGroupDialog.vue'
import { addGroup } from './changes'
import { setSelfStock, tellFailedSave } from './selfStock'

const MOST_GROUPS = 12

/** Lets the user name a new group. */
export function openAddGroupDialog() {
  // System groups count too: with groups 0 to 3 present, eight of the user's fit.
  if (useSelfStockStore().selfData.group.length >= MOST_GROUPS)
    return $message($t(['分组数量已最大', '分組數量已最大', 'The number of groups has reached the maximum.']))
  const remove = showOver(AddGroupDialog, {
    onConfirm: (name: string) => {
      // An empty name changes nothing.
      if (name) setSelfStock(addGroup(name)).catch(tellFailedSave)
    },
    onClosed: () => remove(),
  })
}
