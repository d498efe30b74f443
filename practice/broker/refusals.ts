import type { Text } from '../../src/core/texts'
import { Refusal } from '../service'

/** What the broker refuses, and with which code. */
const refusals = {
  notLoggedIn: [300101, ['登录已失效，请重新登录', '登錄已失效，請重新登錄', 'Please log in again']],
  moreNeeded: [300125, ['请完成验证', '請完成驗證', 'Further verification needed']],
  unreadable: [300110, ['请求无法解密', '請求無法解密', 'The request cannot be decrypted']],
  wrongLogin: [300111, ['账号或密码错误', '賬號或密碼錯誤', 'Wrong account or password']],
  wrongCode: [300112, ['验证码错误', '驗證碼錯誤', 'Wrong verification code']],
  codeExpired: [
    300113,
    ['验证码已失效，请重新获取', '驗證碼已失效，請重新獲取', 'The code has expired, please get a new one'],
  ],
  changePassword: [600040, ['请修改户口密码', '請修改戶口密碼', 'Please change your account password']],
} satisfies Record<string, [number, Text]>

export function refuse(reason: keyof typeof refusals, data?: unknown): Refusal {
  const [code, text] = refusals[reason]
  return new Refusal(code, text as Text, data)
}
