import { h } from 'vue'
import { useSelfStockStore } from '../core/session/selfStock'
import { $t } from '../core/texts/texts'
import { $confirm } from '../ui/dialogs/messageBox'
import { findGroup, isUserGroup } from './groups'
import RemovalQuestion from './RemovalQuestion.vue'
import { removeSelfStock } from './selfStock'

/** Resolves with the user's answer: the list shows the change at once, and nobody waits for the server. */
export async function removeAfterAsking({ market, symbol, gid = 0 }: Parameters<typeof removeSelfStock>[0]) {
  const group = isUserGroup(gid) ? findGroup(useSelfStockStore().selfData, gid) : undefined
  const question = h(RemovalQuestion, { market, symbol, groupName: group?.gname })
  const title = $t(['删除自选股', '刪除自選股', 'Delete Self-Selected Stocks'])
  const agrees = await $confirm(question, title).then(
    () => true,
    () => false,
  )
  if (agrees) void removeSelfStock({ market, symbol, gid })
}
