import { makeI18n } from '../core/texts/texts'
import { $prompt } from '../ui/dialogs/messageBox'
import { hasOuterBlank, OUTER_BLANK } from './outerBlank'

const t = makeI18n({
  title: ['请设置登录密码', '請設置登錄密碼', 'Please set a login password'],
  placeholder: ['8-24位数字/字母组合', '8-24位數字/字母組合', '8-24 digit number/letter combination'],
  done: ['完成设置', '完成設置', 'Complete'],
  missing: ['请输入新密码', '請輸入新密碼', 'Please enter a new password'],
  outerBlank: OUTER_BLANK,
  weak: [
    '必须为8-24位，且同时包含数字和字母',
    '必須為8-24位，且同時包含數字和字母',
    'Must be 8-24 digits and contain both numbers and letters',
  ],
})

/** Why the server would not take it as the password of phone logins, or nobody would get in with it. */
export function newPasswordFault(password: string): string | undefined {
  if (!password) return t.missing
  if (hasOuterBlank(password)) return t.outerBlank
  return /^(?=.*\d)(?=.*[a-z]).{8,24}$/is.test(password) ? undefined : t.weak
}

/** Has the user choose the password of his phone logins. Rejects when he declines. */
export async function askNewLoginPassword(message = ''): Promise<string> {
  const { value } = await $prompt(message, t.title, {
    inputType: 'password',
    inputPlaceholder: t.placeholder,
    confirmButtonText: t.done,
    inputValidator: (typed) => newPasswordFault(typed) ?? true,
  })
  return value
}
