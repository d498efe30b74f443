import { $env } from '../../core/environment/env'
import { makeI18n } from '../../core/texts/texts'
import { forAppType, type ApiError } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { rsaEncrypt } from '../rsaEncrypt'
import type { LoginRun } from './loginRun'

const t = makeI18n({
  question: [
    '您的账号已关联机构户，请选择机构户或个人户进行登录。',
    '您的帳號已關聯機構戶，請選擇機構戶或個人戶進行登入。',
    'Your account is linked to an organization account. Please choose to log in with either the organization or personal account.',
  ],
  title: ['提示', '提示', 'Notice'],
  personal: ['个人户', '個人戶', 'Personal account'],
  institution: ['机构户', '機構戶', 'Organization account'],
})

enum UserType {
  personal = 0,
  institution = 1,
}

export interface PhoneUser {
  /** Of the broker whose customer this is. All calls for him go there. */
  appType: number | string
  userType: number
  /** The server has not seen this user on this machine yet. */
  isNewDevice?: boolean
}

export interface Phone {
  /** Dialling code without "+". */
  areaCode: string
  phoneNumber: string
}

/**
 * Finds out whose customer a phone number is. A number that belongs to a person and to an institution is a question
 * to the user. An unknown number gives `unregisteredValue` as its type.
 */
export async function lookupPhoneBroker(
  { areaCode, phoneNumber, unregisteredValue = UserType.personal }: Phone & { unregisteredValue?: number },
  run?: LoginRun,
): Promise<PhoneUser> {
  const { brokerId, list } = await tradeApi.newCheckPhone(
    { areaCode, phoneNumber: await rsaEncrypt(phoneNumber) },
    { ...run?.request, ...forAppType($env.appType) }, // only the broker of this build knows
  )
  const appType = parseInt(String(brokerId)) || $env.appType
  const [first, ...others] = list ?? []
  if (!first) return { appType, userType: unregisteredValue, isNewDevice: false }
  if (!others.length) return { appType, ...first }
  const userType = await askUserType()
  run?.takeAnswer()
  const user = list?.find((one) => one.userType === userType)
  if (!user) throw {} satisfies ApiError
  return { appType, ...user }
}

async function askUserType(): Promise<UserType> {
  const { $confirm } = await import('../../ui/dialogs/messageBox')
  return $confirm(t.question, t.title, {
    customClass: 'el-message-box-ex w-350',
    confirmButtonText: t.personal,
    confirmButtonClass: 'btn-reset-default',
    cancelButtonText: t.institution,
  }).then(
    () => UserType.personal,
    () => UserType.institution,
  )
}
