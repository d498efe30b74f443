import type { Text } from '../core/texts/texts'

export const OUTER_BLANK: Text = [
  '密码不能以空格开头或结尾',
  '密碼不能以空格開頭或結尾',
  'The password cannot begin or end with a blank',
]

/** The logins cut such blanks off: nobody would get in with this as his new password. */
export const hasOuterBlank = (password: string) => password !== password.trim()
