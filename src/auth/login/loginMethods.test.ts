import { expect, it } from 'vitest'
import { loginMethodsOf } from './loginMethods'

const all = ['SMS', 'PhonePwd', 'SecuritiesAcctPwd']

it.each([
  [[], all, 'SMS'],
  [['account_login_first'], all, 'SecuritiesAcctPwd'],
  [['account_hide_login', 'account_login_first'], ['SMS', 'PhonePwd'], 'SMS'],
  [['account_login', 'account_hide_login'], ['SecuritiesAcctPwd'], 'SecuritiesAcctPwd'],
])('with %j on, offers %j and begins with %s', (on, methods, first) => {
  expect(loginMethodsOf(Object.fromEntries(on.map((name) => [name, true])))).toEqual({ methods, first })
})
