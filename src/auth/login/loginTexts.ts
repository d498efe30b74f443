import { makeI18n } from '../../core/texts'

const digits = (count: number | undefined, [open, close]: [string, string]) =>
  count ? `${open}${count}${close}` : ''

export const loginTexts = makeI18n({
  accountLogin: ['证券账号登录', '證券賬戶登錄', 'Securities ID'],
  accountNoPlaceholder: [
    (count?: number) => `请输入证券账号${digits(count, ['（', '个数字）'])}`,
    (count?: number) => `請輸入證券賬號${digits(count, ['（', '個數字）'])}`,
    (count?: number) => `Enter account no. ${digits(count, ['(', ' numbers)'])}`,
  ],
  tipsPlaceHolder: [
    '8-24位数字/字母/符号组合',
    '8-24位數字/字母/符號組合',
    '8-24 number/letter/symbol combination',
  ],
  rememberAccount: ['记住账户', '記住賬戶', 'Remember account'],
  login: ['登录', '登入', 'Login'],
  loginSucess: ['登录成功', '登錄成功', 'Login succeeded'],
  confirm: ['确认', '確認', 'Confirm'],
  cancle: ['取消', '取消', 'Cancel'],
  connectionFailed: [
    '连接失败，请稍后重试',
    '連接失敗，請稍後重試',
    'Connection failed. Please try again later.',
  ],
})
