import { computed, reactive, toRefs, type Ref } from 'vue'
import { $env } from '../../core/environment/env'
import { $settingsStore } from '../../core/settings/settings'
import type { LoginResult, SecondFactor } from '../../net/trade/loginApi'
import { tradeApi } from '../../net/trade/tradeApi'
import { rsaEncrypt } from '../rsaEncrypt'
import { handleOtp } from './handleOtp'
import { challengeOf, hasCode, LoginErrorCode } from './loginFailure'
import type { LoginRun } from './loginRun'
import { getCachedAccounts, rememberAccount, type CachedLoginAccount } from './savedAccounts'
import { usePostSubmit } from './usePostSubmit'
import { useSubmit } from './useSubmit'

/** Login by the number of a securities account and its password. */
export function useSecuritiesAcctLogin(isSaveAccount: Ref<boolean>) {
  const handlePostSubmit = usePostSubmit()
  const formModel = reactive({ accountNumber: '', password: '' })
  const isDisabledSubmit = computed(() => !formModel.accountNumber || !formModel.password)
  autoFillForm()

  function autoFillForm() {
    const accountNumber = $settingsStore.get('accountNumber')
    if (!accountNumber) return
    formModel.accountNumber = accountNumber
    const saved = getCachedAccounts(false).find((account) => account.accountNumber === accountNumber)
    if (saved) fillIn(saved)
  }

  function fillIn({ accountNumber, pwd }: CachedLoginAccount) {
    formModel.accountNumber = accountNumber
    if (!$env.edition.keepsNoAccountPasswords) formModel.password = pwd
  }

  function handleSelectLocalAccount(account: CachedLoginAccount) {
    fillIn(account)
    isSaveAccount.value = true // whoever has logged in before him may have unticked it
  }

  async function submit(run: LoginRun) {
    const { accountNumber, password } = formModel
    try {
      await logIn(run, accountNumber, password)
    } catch (error) {
      if (!hasCode(error, LoginErrorCode.NeedChangePassword)) throw error
      const { changeAccountPassword } = await import('./changeAccountPassword')
      if (await changeAccountPassword(accountNumber, password)) formModel.password = ''
    }
  }

  async function logIn(run: LoginRun, account: string, password: string) {
    const ask = async (factor?: SecondFactor & { userType: number }) =>
      tradeApi.loginSecurityAccount({ account, password: await rsaEncrypt(password), ...factor }, run.request)

    function remember({ nickname }: { nickname: string }) {
      $settingsStore.put('accountNumber', account)
      const pwd = $env.edition.keepsNoAccountPasswords ? '' : password
      const saved = { by: 'accountNumber', accountNumber: account, pwd, nickname } as const
      rememberAccount(isSaveAccount.value, saved)
    }

    let result: LoginResult
    try {
      result = await ask()
    } catch (error) {
      const challenge = challengeOf(error)
      if (!challenge?.otpTypes?.length) throw error
      const { token, userType } = challenge
      run.token = token
      remember(challenge)
      const proved = await handleOtp(challenge, run, (factor) => ask({ userType, ...factor }))
      return handlePostSubmit(proved.result, run, { client: proved.client })
    }
    remember(result)
    return handlePostSubmit(result, run)
  }

  const { accountNumber, password } = toRefs(formModel)
  return {
    formModel,
    handleSelectLocalAccount,
    ...useSubmit(submit, isDisabledSubmit, [accountNumber], password),
  }
}
