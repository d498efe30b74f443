import { computed, reactive, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { $env } from '../../core/env'
import { $settingsStore } from '../../core/settings'
import { failureText, type ApiError } from '../../net/httpClient'
import { tradeApi } from '../../net/tradeApi'
import { $message } from '../../ui/toast'
import { rsaEncrypt } from '../rsaEncrypt'
import { finishLogin } from './finishLogin'
import { loginTexts } from './loginTexts'
import { getCachedAccounts, saveCachedAccount } from './savedAccounts'
import { storeLogin } from './storeLogin'

/** This edition keeps no account passwords. */
const remembersPassword = $env.brokerCode !== 'kelb'

/** Login by the number of a securities account and its password. */
export function useSecuritiesAcctLogin() {
  const router = useRouter()
  const formModel = reactive(readLastLogin())
  const isSaveAccount = ref(!!$settingsStore.get('REMEMBER-ACCT'))
  const errorMsg = ref('')
  const isPendingSubmit = ref(false)
  const isDisabledSubmit = computed(() => !formModel.accountNumber || !formModel.password)
  watch(isSaveAccount, (isSave) => $settingsStore.put('REMEMBER-ACCT', isSave))

  async function handleSubmit() {
    if (isDisabledSubmit.value || isPendingSubmit.value) return
    isPendingSubmit.value = true
    try {
      const { accountNumber, password } = formModel
      const result = await tradeApi.loginSecurityAccount({
        account: accountNumber,
        password: await rsaEncrypt(password),
      })
      storeLogin(result)
      rememberLogin(accountNumber, password, result.nickname)
      $message({ type: 'success', message: loginTexts.loginSucess })
      await finishLogin(router)
    } catch (error) {
      showFailure(error as ApiError)
    } finally {
      isPendingSubmit.value = false
    }
  }

  function rememberLogin(accountNumber: string, password: string, nickname: string) {
    $settingsStore.put('accountNumber', accountNumber)
    $settingsStore.put('isSg', false)
    $settingsStore.put('isOrdinaryUser', true)
    if (isSaveAccount.value)
      saveCachedAccount({ accountNumber, pwd: remembersPassword ? password : '', nickname }, false)
  }

  function showFailure(error: ApiError) {
    if (error.statusCode && error.statusCode >= 500) return $message(loginTexts.connectionFailed)
    errorMsg.value = error.msg ?? ''
    $message(failureText(error))
  }

  return { formModel, isSaveAccount, errorMsg, isPendingSubmit, isDisabledSubmit, handleSubmit }
}

function readLastLogin() {
  const accountNumber = $settingsStore.get<string>('accountNumber') ?? ''
  const saved = getCachedAccounts(false).find((account) => account.accountNumber === accountNumber)
  return { accountNumber, password: (remembersPassword && saved?.pwd) || '' }
}
