/*
 * Maps each named reason to a numeric code and a text in three languages, and wraps them in a
 * `Refusal`. Callers choose the reason by name, so code and wording stay together in one table.
 * Some reasons share their wording and differ only in the code, which is then all that tells them
 * apart.
 */
import type { Text } from '../../src/core/texts/texts'
import { Refusal } from '../service'

/** What the broker refuses, and with which code. */
const refusals = {
  notLoggedIn: [300101, ['登录已失效，请重新登录', '登錄已失效，請重新登錄', 'Please log in again']],
  hostLoginEnded: [330101, ['登录已失效，请重新登录', '登錄已失效，請重新登錄', 'Please log in again']],
  moreNeeded: [300125, ['请完成验证', '請完成驗證', 'Further verification needed']],
  unreadable: [300110, ['请求无法解密', '請求無法解密', 'The request cannot be decrypted']],

  wrongLogin: [300111, ['账号或密码错误', '賬號或密碼錯誤', 'Wrong account or password']],
  unknownPhone: [300112, ['手机号未注册', '手機號未註冊', 'Phone number not registered']],
  unknownAccount: [300113, ['账号不存在', '賬號不存在', 'There is no such account']],
  wrongPassword: [300114, ['密码错误', '密碼錯誤', 'Wrong password']],
  weakPassword: [
    300115,
    [
      '密码必须为8-24位，且同时包含数字和字母',
      '密碼必須為8-24位，且同時包含數字和字母',
      'The password must have 8-24 characters with both digits and letters',
    ],
  ],
  changePassword: [600040, ['请修改户口密码', '請修改戶口密碼', 'Please change your account password']],

  wrongPictureCode: [300116, ['图形验证码错误', '圖形驗證碼錯誤', 'Wrong characters from the picture']],
  wrongCode: [300117, ['验证码错误', '驗證碼錯誤', 'Wrong verification code']],
  codeExpired: [
    300118,
    [
      '验证码已失效，请重新获取',
      '驗證碼已失效，請重新獲取',
      'The verification code has expired, please get a new one',
    ],
  ],

  wrongTradePassword: [301001, ['交易密码错误', '交易密碼錯誤', 'Wrong transaction password']],
  tradePasswordLocked: [
    301002,
    [
      '交易密码错误次数过多，已被锁定，请重置交易密码',
      '交易密碼錯誤次數過多，已被鎖定，請重置交易密碼',
      'Locked after too many wrong transaction passwords. Please reset your transaction password.',
    ],
  ],
  wrongAccountPassword: [301003, ['户口密码错误', '戶口密碼錯誤', 'Wrong account password']],
  shortPassword: [301005, ['密码至少为6位', '密碼至少為6位', 'The password must have 6 characters or more']],
  notSixDigits: [
    301004,
    ['交易密码必须为六位数字', '交易密碼必須為六位數字', 'The transaction password must have six digits'],
  ],
  wrongIdNumber: [3010305, ['证件号错误', '證件號錯誤', 'Wrong id number']],

  unknownService: [300404, ['没有该项信息', '沒有該項信息', 'There is no such information']],
} satisfies Record<string, [number, Text]>

/**
 * The table uses `satisfies` instead of a type annotation, so its keys stay literal and a misspelt
 * reason does not compile.
 */
export type Reason = keyof typeof refusals

/**
 * Builds the refusal without throwing it: callers write `throw refuse(...)`, which also lets the
 * compiler see that the code after it is not reached. `data` is handed on untouched for refusals
 * that must carry more than a code and a text.
 */
export function refuse(reason: Reason, data?: unknown): Refusal {
  const [code, text] = refusals[reason]
  return new Refusal(code, text as Text, data)
}
