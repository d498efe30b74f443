import { makeI18n } from '../core/texts'
import { $prompt } from '../ui/messageBox'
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

/** A digit and a letter at least. */
export const isStrongPassword = (password: string) =>
  !hasOuterBlank(password) && /^(?=.*\d)(?=.*[a-z]).{8,24}$/is.test(password)

/** Has the user choose the password of his phone logins. Rejects when he declines. */
export async function askNewLoginPassword(message = ''): Promise<string> {
  const { value } = await $prompt(message, t.title, {
    inputType: 'password',
    inputPlaceholder: t.placeholder,
    confirmButtonText: t.done,
    inputValidator(typed) {
      if (!typed) return t.missing
      if (hasOuterBlank(typed)) return t.outerBlank
      return isStrongPassword(typed) || t.weak
    },
  })
  return value
}
