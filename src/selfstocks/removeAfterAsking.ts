import { makeI18n } from '../core/texts'
import { $confirm } from '../ui/messageBox'
import { removeSelfStock } from './selfStock'

const t = makeI18n({
  title: ['删除自选股', '刪除自選股', 'Delete Self-Selected Stocks'],
  question: [
    '确定将股票从自选股中删除吗？',
    '確定將股票從自選股中刪除嗎？',
    'Do you confirm to delete Self-Selected Stocks?',
  ],
})

/** Resolves with the user's answer: the list shows the change at once, and nobody waits for the server. */
export async function removeAfterAsking(stock: Parameters<typeof removeSelfStock>[0]) {
  const agrees = await $confirm(t.question, t.title).then(
    () => true,
    () => false,
  )
  if (agrees) void removeSelfStock(stock)
}
