import { makeI18n } from '../../core/texts/texts'

const digits = (count: number | undefined, [open, close]: [string, string]) =>
  count ? `${open}${count}${close}` : ''

export const loginTexts = makeI18n({
  smsLogin: ['验证码登录', '驗證碼登錄', 'SMS login'],
  pwdLogin: ['密码登录', '密碼登錄', 'PWD login'],
  accountLogin: ['证券账号登录', '證券賬戶登錄', 'Securities ID'],

  areaCode: ['国家或地区代码', '國家或地區代碼', 'Country or region code'],
  phonePlaceHolder: ['请输入手机号', '請輸入手機號碼', 'Input phone number'],
  accountNoPlaceholder: [
    (count?: number) => `请输入证券账号${digits(count, ['（', '个数字）'])}`,
    (count?: number) => `請輸入證券賬號${digits(count, ['（', '個數字）'])}`,
    (count?: number) => `Enter account no. ${digits(count, ['(', ' numbers)'])}`,
  ],
  vCodePlaceHolder: ['请输入验证码', '請輸入驗證碼', 'Verification code'],
  tipsPlaceHolder: [
    '8-24位数字/字母/符号组合',
    '8-24位數字/字母/符號組合',
    '8-24 number/letter/symbol combination',
  ],
  getVCode: ['获取验证码', '獲取驗證碼', 'Send code'],
  vCodeSendSucess: ['验证码发送成功', '驗證碼發送成功', 'Verification code sent'],
  rememberAccount: ['记住账户', '記住賬戶', 'Remember account'],
  login: ['登录', '登入', 'Login'],
  loginSucess: ['登录成功', '登錄成功', 'Login succeeded'],
  confirm: ['确认', '確認', 'Confirm'],
  cancle: ['取消', '取消', 'Cancel'],
  sessionEnded: ['登录已失效，请重新登录', '登錄已失效，請重新登錄', 'Please log in again'],
  connectionFailed: [
    '连接失败，请稍后重试',
    '連接失敗，請稍後重試',
    'Connection failed. Please try again later.',
  ],
})
