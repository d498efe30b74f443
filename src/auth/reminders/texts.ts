import { makeI18n } from '../../core/texts/texts'

export const t = makeI18n({
  openAccount: ['开户提醒', '開戶提醒', 'Open Account'],
  noAccount: [
    '您还没有完成开户，请先完成开户后再进行交易相关操作。',
    '您還沒有完成開戶，請先完成開戶後再進行交易相關操作。',
    'You have not completed the account opening, please complete the account opening before the transaction related operations.',
  ],

  logInFirst: ['登录账户提醒', '登錄賬戶提醒', 'Login account reminder'],
  noLogin: [
    '您还未首次登录过资金账户，请先登入资金账户再进行交易相关操作。',
    '您還未首次登錄過資金賬戶，請先登入資金賬戶再進行交易相關操作。',
    'You have not logged into your fund account for the first time. Please log in to your fund account before proceeding with any transaction related operations.',
  ],
  later: ['稍后再试', '稍後再試', 'Try again later'],
  logInNow: ['立即登录', '立即登錄', 'Log in now'],

  fundAccountLogin: ['资金账户登录', '資金賬戶登錄', 'Login to fund account'],
  userLogin: ['用户登录', '用戶登錄', 'User login'],
  fundAccount: ['请输入资金账号', '請輸入資金賬號', 'Please enter your fund account number'],
  accountPassword: ['请输入户口密码', '請輸入戶口密碼', 'Please enter your household registration password'],
  trouble: ['登录遇到问题？', '登錄遇到問題？', 'Encountering login issues?'],
  forgot: ['忘记密码？', '忘記密碼？', 'Forgot Password?'],
  logIn: ['登录', '登錄', 'Login'],
  loggedIn: ['登录成功', '登錄成功', 'Login succeeded'],
  whichPassword: [
    '请使用您开立账户邮件内的户口密码',
    '請使用您開立賬戶郵件內的戶口密碼',
    'Please use the account password provided in the email you opened your account with',
  ],
  gotIt: ['我知道了', '我知道了', 'OK'],
  askService: [
    '请联系券商客服重置密码',
    '請聯系券商客服重置密碼',
    'Please contact the customer service of the securities firm to reset your password',
  ],
})
