import { listOrNone, record, recordOrNone, text, textLike, type Check } from '../../core/checked'
import { clientsOfUser, type UserClientInfo } from '../../core/settings/user'
import { brokerHttp } from '../http/clients'
import { sendOnce } from '../http/httpClient'

/** How phones are named to the server. */
export interface Phone {
  /** Dialling code without "+". */
  areaCode: string
  /** Encrypted. */
  phoneNumber: string
}

export interface UserPhone extends Phone {
  userType: number
}

/** The picture that proves a person, and what that person read in it. */
export interface PictureCaptcha {
  captchaId: string
  graphCaptcha: string
}

export interface LoginResult {
  token: string
  uuid: number | string
  /** In place of `uuid`, which is beyond the precision of numbers. */
  uuidStr?: string
  nickname: string
  clientId: string
  userClientInfolist: UserClientInfo[]
  extendStatusBit: number
}

/** An answer without a token authorises nothing: whoever went on with it would find himself logged out. */
export const withToken = record({ token: textLike(/./) })
const loginResult = record(
  { token: textLike(/./) },
  { clientId: text, userClientInfolist: clientsOfUser },
) as Check<LoginResult>

export type OtpType = 'SMS' | 'EMAIL' | 'TOKEN' | 'OLD_TOKEN' | 'EMBEDDED_OLD_TOKEN'

/** The `data` of a login refused for want of a second factor, or of the choice of a client. */
export interface OtpChallenge extends UserPhone {
  needOtpAuth: boolean
  otpTypes: OtpType[]
  userClientInfolist: UserClientInfo[] | null
  token: string
  nickname: string
}

export const otpChallenge = recordOrNone<OtpChallenge>(['userType'], { userClientInfolist: clientsOfUser }, [
  'areaCode',
  'phoneNumber',
])

/** What answers an `OtpChallenge`. */
export interface SecondFactor {
  clientId?: string
  otpType?: OtpType
  otpCode?: string
  email?: string
}

export interface CaptchaLogin extends UserPhone {
  captcha: string
  captchaType: number
  source: number
  record_dev_id: string
  record_origin_dev_id: string
}

/** In the test environments the answer carries the code that was sent. */
type SentCaptcha = { captcha?: string } | null

/** Where a code went. */
const contact = { check: recordOrNone<Phone & { email: string }>([], {}, ['areaCode', 'phoneNumber']) }

/** Logging in, and the codes and passwords around it. Passwords travel encrypted. */
export const loginApi = {
  captchaLogin: brokerHttp.post<CaptchaLogin, LoginResult>('/api/user/captcha/login/v1', {
    ...sendOnce,
    check: loginResult,
  }),
  passwordLogin: brokerHttp.post<UserPhone & { password: string; clientId?: string }, LoginResult>(
    '/api/user/password/login/v2',
    { ...sendOnce, check: loginResult },
  ),
  loginPhonePwd: brokerHttp.post<UserPhone & SecondFactor & { password: string }, LoginResult>(
    '/api/user/login-phone-pwd/v1',
    { ...sendOnce, check: loginResult },
  ),
  loginSecurityAccount: brokerHttp.post<
    SecondFactor & { account: string; password: string; userType?: number },
    LoginResult
  >('/api/user/login-security-account/v1', { ...sendOnce, check: loginResult }),
  securityAccountLogin: brokerHttp.post('/api/user/security-account/login/v1', sendOnce),
  securityAccountLoginV2: brokerHttp.post('/api/user/security-account/login/v2', sendOnce),
  loginToken: brokerHttp.post('/api/user/loginToken/v1', sendOnce),
  /** The broker with which a phone number is registered, and as which types of user. */
  newCheckPhone: brokerHttp.getForm<
    Phone,
    { brokerId: number | string; list: { userType: number; isNewDevice?: boolean }[] }
  >('/api/user/new-check-phone/v1', {
    check: record({ brokerId: (broker) => text(broker) ?? '', list: listOrNone(['userType']) }),
  }),
  getSessionKey: brokerHttp.post<object, { clientId: string; sessionKey: string }>(
    '/api/user/get-session-key/v1',
    { check: record({ clientId: text, sessionKey: textLike(/./) }) },
  ),
  /** A key, good for one use, that hands the login to a web page. */
  getTokenKey: brokerHttp.getForm<object, string>('/api/user/get-token-key/v1', { check: textLike(/./) }),
  refreshToken: brokerHttp.postForm<object, { token: string }>('/api/user/refreshToken/v1', {
    check: withToken,
  }),
  switchClientId: brokerHttp.post<UserClientInfo, LoginResult>('/api/user/switchClientId/v1', {
    check: loginResult,
  }),
  logout: brokerHttp.getForm('/api/user/logout/v1'),

  sendPhoneCaptcha: brokerHttp.post<UserPhone & { type: number; source?: number }, SentCaptcha>(
    '/api/user/send-phone-captcha/v1',
    sendOnce,
  ),
  sendPhoneCaptchaV2: brokerHttp.post<UserPhone & PictureCaptcha & { type: number }, SentCaptcha>(
    '/api/user/send-phone-captcha/v2',
    sendOnce,
  ),
  tokenSendPhoneCaptcha: brokerHttp.getForm<{ type: number }, SentCaptcha>(
    '/api/user/token-send-phone-captcha/v1',
    sendOnce,
  ),
  sendSelectEmailCaptcha: brokerHttp.post<{ clientId: string; email: string; type: number }, SentCaptcha>(
    '/api/user/send-selectEmail-captcha/v1',
    sendOnce,
  ),
  checkCaptchaWithPhone: brokerHttp.getForm<UserPhone & { captcha: string; type: number }>(
    '/api/user/check-captcha-with-phone/v1',
    sendOnce,
  ),
  checkPhoneCaptcha: brokerHttp.getForm<{ captcha: string; type: number }>(
    '/api/user/check-phone-captcha/v1',
    sendOnce,
  ),

  setLoginPassword: brokerHttp.post<{ password: string; phoneCaptcha: string }>(
    '/api/user/set-login-password/v1',
    sendOnce,
  ),
  resetLoginPassword: brokerHttp.post<UserPhone & { password: string; phoneCaptcha: string }>(
    '/api/user/reset-login-password/v1',
    sendOnce,
  ),
  updateLoginPassword: brokerHttp.post<{ oldPassword: string; password: string }>(
    '/api/user/update-login-password/v1',
    sendOnce,
  ),
  verifyLoginPassword: brokerHttp.post<{ password: string }>('/api/user/verify-login-password/v1', sendOnce),

  /** `captchaType`: 1 by SMS, 2 by e-mail. */
  accountPasswordReset: brokerHttp.post<{ account: string; captcha: string; captchaType?: number }>(
    '/api/user/account-password-reset/v1',
    sendOnce,
  ),
  sendAccountResetEmailCaptcha: brokerHttp.post<{ account: string }, { email: string }>(
    '/api/user/send-account-reset-email-captcha/v1',
    { ...sendOnce, ...contact },
  ),
  sendAccountResetPhoneCaptcha: brokerHttp.post<{ account: string }, Phone>(
    '/api/user/send-account-reset-phone-captcha/v1',
    { ...sendOnce, ...contact },
  ),
  sendAccountResetPhoneCaptchaV2: brokerHttp.post<{ account: string } & PictureCaptcha, Phone>(
    '/api/user/send-account-reset-phone-captcha/v2',
    { ...sendOnce, ...contact },
  ),
}
