import { makeI18n } from '../../core/texts/texts'
import { logOut } from '../../net/user/logOut'
import { areTradesUnderWay, isTradeUnderWayHere } from '../../net/http/tradesUnderWay'
import { $showLoading } from '../dialogs/loading'

const t = makeI18n({
  question: [
    '有交易指令正在提交，现在离开将看不到结果。确定离开？',
    '有交易指令正在提交，現在離開將看不到結果。確定離開？',
    'An order or transfer is being sent. If you leave now, you will not see its result. Leave anyway?',
  ],
  leave: ['离开', '離開', 'Leave'],
})

/**
 * For all that ends or reloads the windows of this login: while one of them still waits for the answer to a trade, the
 * user is asked first.
 */
export const mayLeaveAccount = async () => !(await areTradesUnderWay()) || askToLeave()

/** The same where this window alone closes. */
export const mayLeaveWindow = async () => !isTradeUnderWayHere() || askToLeave()

let question: Promise<boolean> | undefined

function askToLeave(): Promise<boolean> {
  question ??= import('../dialogs/messageBox')
    .then(({ $confirm }) => $confirm(t.question, '', { confirmButtonText: t.leave, autofocus: false }))
    .then(
      () => true,
      () => false,
    )
    .finally(() => (question = undefined))
  return question
}

export async function leaveByLogout() {
  if (!(await mayLeaveAccount())) return
  $showLoading()
  await logOut()
}
