import { makeI18n } from '../../core/texts/texts'

export const forgotPasswordTexts = makeI18n({
  forgotPassword: ['忘记密码', '忘記密碼', 'Forgot password'],
  phoneVerification: ['手机验证', '手機驗證', 'Phone verification'],
  phoneConfirmation: ['手机号验证', '手機號驗證', 'Phone number confirmation'],
  emailVerification: ['邮箱验证', '郵箱驗證', 'Email verification'],
  smsSentTo: ['短信验证码发送至', '短信驗證碼發送至', 'SMS verification code sent to'],
  codeSentTo: ['验证码发送至', '驗證碼發送至', 'Captcha sent to'],
  sendCode: ['发送验证码', '發送驗證碼', 'Send captcha'],
  confirm: ['确定', '確定', 'OK'],

  phoneUnavailable: ['手机号不可用', '手機號不可用', 'Phone number not available'],
  askService: [
    '如果手机号不能正常使用，请联系客服验证',
    '如果手機號不能正常使用，請聯系客服驗證',
    'If the phone number is not functioning properly, please contact customer support for verification.',
  ],
  contactService: ['联系客服', '聯系客服', 'Contact Customer Support'],
  serviceContact: ['客服联系方式', '客服聯繫方式', 'Customer Service Contact'],

  enterPhone: ['请输入手机号', '請輸入手機號', 'Input phone number'],
  enterAccount: ['请输入账号', '請輸入賬號', 'Input account number'],
  enterCode: ['请输入验证码', '請輸入驗證碼', 'Input captcha'],
  unknownPhone: ['手机号未注册', '手機號未註冊', 'Phone number not registered'],
  noVerification: ['验证方式未开启', '驗證方式未啟用', 'Verification method not enabled'],
  connectionFailed: [
    '连接失败，请稍后重试',
    '連接失敗，請稍後重試',
    'Connection failed. Please try again later.',
  ],

  newPasswordUse: [
    '下次可用手机号+登录密码登录',
    '下次可用手機號+登錄密碼登錄',
    'Next time, you can log in with your phone number and login password',
  ],
  logInAgain: [
    '手机号登录密码重置成功，请重新登录',
    '手機號登錄密碼重置成功，請重新登錄',
    'Your password for phone login has been reset. Please log in again.',
  ],
  resetDone: ['密码重置成功', '密碼重置成功', 'Password reset successfully'],
  identified: ['身份验证成功', '身份驗證成功', 'Authentication successful'],
  mailSent: [
    '重置密码邮件已发送至账户绑定邮箱，请查收。',
    '重置密碼郵件已發送至賬戶綁定郵箱，請查收。',
    'The reset password email has been sent to the email address associated with your account. Please check your inbox.',
  ],
})
