import { $env } from '../../core/environment/env'
import { makeI18n, type Text } from '../../core/texts/texts'

/** In one edition the login password is the one that unlocks trading. */
const named = (trade: Text, login: Text) => ($env.edition.hasNoTradePassword ? login : trade)

export const t = makeI18n({
  enterTradePassword: ['请输入交易密码', '請輸入交易密碼', 'Please enter the transaction password'],
  enterAccountPassword: [
    '请输入户口密码',
    '請輸入戶口密碼',
    'Please enter your household registration password',
  ],
  enterOldPassword: named(
    ['请验证原交易密码', '請驗證原交易密碼', 'Verify current transaction password'],
    ['请验证原登入密码', '請驗證原登入密碼', 'Verify current login password'],
  ),
  wrongPassword: named(
    ['交易密码错误', '交易密碼錯誤', 'Wrong transaction password'],
    ['登入密码错误', '登入密碼錯誤', 'Wrong login password'],
  ),
  use: [
    '股票交易、资金出入时使用的密码',
    '股票交易、資金出入時使用的密碼',
    'Password for trading and funding',
  ],
  sixDigits: ['(六位数字)', '(六位數字)', '(6 digits)'],
  submit: ['提交', '提交', 'Submit'],
  forgot: ['忘记密码?', '忘記密碼?', 'Forgot Password?'],
  checkEveryTime: [
    '每次委托校验交易密码',
    '每次委托校驗交易密碼',
    'Each time the transaction password is entrusted for verification',
  ],
  verified: ['验证成功', '驗證成功', 'Verified Successfully'],

  identityTitle: ['请验证身份', '請驗證身份', 'Please Verify your identity'],
  idNumber: ['请输入开户时预留的证件号', '請輸入開戶時預留的證件號', 'Please enter the id number'],
  withoutParentheses: [
    '（证件号去掉括号）',
    '（證件號去掉括號）',
    '(Remove the parentheses from the ID number)',
  ],
  enter: ['请输入', '請輸入', 'Please enter'],
  wrongIdNumber: ['输入错误，请重新输入', '輸入錯誤，請重新輸入', 'Input error, please re-enter'],
  next: ['下一步', '下一步', 'Next'],

  verifyThe: ['请验证', '請驗證', 'Please verify the '],
  smsCode: ['短信验证码', '短信驗證碼', 'SMS verification code'],
  sentTo: ['已发送至', '已發送至', ' sent to '],
  sendAgain: ['重新发送', '重新發送', 'Resend'],
  seconds: ['秒', '秒', 'S'],
  noCode: ['收不到验证码?', '收不到驗證碼?', 'Cannot receive verification code?'],
  notSent: ['发送失败', '發送失敗', 'Send failed'],
  callService: ['请拨打客服电话', '請撥打客服電話', 'Contact Online CS'],
  servicePhone: ['客服电话', '客服電話', 'CS'],

  set: ['请设置', '請設定', 'Set your new '],
  reset: ['请重置', '請重置', 'Please reset the '],
  confirmThe: ['请确认', '請確認', 'Please confirm the '],
  password: named(
    ['交易密码', '交易密碼', 'transaction password'],
    ['登入密码', '登入密碼', 'login password'],
  ),
  noPassword: [
    '您尚未设置交易密码, 请先设置交易密码!',
    '您尚未設定交易密碼, 請先設定交易密碼!',
    'You have not set your transaction password. Please set it for further action!',
  ],
  confirm: ['确认', '確認', 'Confirm '],
  different: [
    '两次输入密码不一致，请重新输入',
    '兩次輸入的密碼不相同，請重新輸入',
    'Passwords are not matched. Please re-enter your password.',
  ],
  setDone: named(
    ['设置交易密码成功', '設定交易密碼成功', 'Set transaction password successfully'],
    ['设置登入密码成功', '設定登入密碼成功', 'Set login password successfully'],
  ),
  updateDone: named(
    ['交易密码修改成功', '交易密碼修改成功', 'Update transaction password successfully'],
    ['登入密码修改成功', '登入密碼修改成功', 'Update login password successfully'],
  ),
  resetDone: named(
    ['交易密码重置成功', '交易密碼重置成功', 'Reset transaction password successfully'],
    ['登入密码重置成功', '登入密碼重置成功', 'Reset login password successfully'],
  ),
})
