import { loginTexts as t } from './loginTexts'

export type LoginMethod = 'SMS' | 'PhonePwd' | 'SecuritiesAcctPwd'

export const methodNames: Record<LoginMethod, string> = {
  SMS: t.smsLogin,
  PhonePwd: t.pwdLogin,
  SecuritiesAcctPwd: t.accountLogin,
}

/** How the broker lets his customers log in, and which way a login begins with. */
export function loginMethodsOf(switches: Record<string, boolean>): {
  methods: LoginMethod[]
  first: LoginMethod
} {
  const methods: [LoginMethod, ...LoginMethod[]] = switches.account_login
    ? ['SecuritiesAcctPwd']
    : switches.account_hide_login
      ? ['SMS', 'PhonePwd']
      : ['SMS', 'PhonePwd', 'SecuritiesAcctPwd']
  const isAccountFirst = switches.account_login_first && methods.includes('SecuritiesAcctPwd')
  return { methods, first: isAccountFirst ? 'SecuritiesAcctPwd' : methods[0] }
}
