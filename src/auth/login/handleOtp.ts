import type { UserClientInfo } from '../../core/settings/user'
import type { LoginResult, OtpChallenge, SecondFactor } from '../../net/trade/loginApi'
import { askInDialog } from '../../ui/dialogs/askInDialog'
import type { LoginRun } from './loginRun'
import { selectClient } from './selectClient'

/** The login that was challenged, once more with what it lacked. */
export type RepeatLogin = (factor: SecondFactor) => Promise<LoginResult>

/** Has the user answer a challenge, as one of his clients. Rejects with "close" when he leaves it. */
export async function handleOtp(data: OtpChallenge, run: LoginRun, logIn: RepeatLogin) {
  const client = await clientOf(data.userClientInfolist, run)
  const { default: DialogOtp } = await import('./DialogOtp.vue')
  const result = await askInDialog<LoginResult>(DialogOtp, { data, client, run, logIn })
  return { result, client }
}

const clientOf = async (list: UserClientInfo[] | null, run: LoginRun): Promise<UserClientInfo | undefined> =>
  list && list.length > 1 ? selectClient(list, run) : list?.[0]
