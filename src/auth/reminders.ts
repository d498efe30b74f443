import { $bus } from '../core/bus'
import { makeI18n } from '../core/texts'
import { tradeApi } from '../net/tradeApi'
import { $alert } from '../ui/messageBox'
import { askPassword } from './askPassword'

const t = makeI18n({
  openAccount: ['开户提醒', '開戶提醒', 'Open Account'],
  noAccount: [
    '您还没有完成开户，请先完成开户后再进行交易相关操作。',
    '您還沒有完成開戶，請先完成開戶後再進行交易相關操作。',
    'You have not completed the account opening, please complete the account opening before the transaction related operations.',
  ],
  fundAccountLogin: ['资金账户登录', '資金賬戶登錄', 'Login to fund account'],
  userLogin: ['用户登录', '用戶登錄', 'User login'],
  accountPassword: ['请输入户口密码', '請輸入戶口密碼', 'Please enter your household registration password'],
})

let shown: Promise<unknown> | undefined

/** At most one reminder at a time. */
function showOnce(open: () => Promise<unknown>) {
  const forget = () => (shown = undefined)
  shown ??= open().then(forget, forget)
}

/** Tells the user that he has not opened a securities account yet. */
export function showOpenAccountReminder() {
  showOnce(() => $alert(t.noAccount, t.openAccount))
}

/** Lets the user log in to his fund account, which every trade screen needs. */
export function showOpenAccountDialog() {
  const isClient = $bus.authMode === 'client'
  showOnce(() =>
    askPassword({
      title: isClient ? t.fundAccountLogin : t.userLogin,
      placeholder: t.accountPassword,
      async submit(password) {
        if (isClient) await tradeApi.tradeLogin({ password })
        else await tradeApi.userAuthLogin({ userLoginId: $bus.loginUserId, password })
        $bus.authStatus = true
      },
    }),
  )
}
