import { computed, ref, type Ref } from 'vue'
import { $settingsStore } from '../../core/settings/settings'
import type { LoginResult, SecondFactor } from '../../net/trade/loginApi'
import { tradeApi } from '../../net/trade/tradeApi'
import { rsaEncrypt } from '../rsaEncrypt'
import { handleOtp } from './handleOtp'
import { challengeOf } from './loginFailure'
import type { LoginRun } from './loginRun'
import { lookupPhoneBroker } from './lookupPhoneBroker'
import { getCachedAccounts, rememberAccount, type CachedLoginAccount } from './savedAccounts'
import { selectClient } from './selectClient'
import { usePostSubmit } from './usePostSubmit'
import { useSubmit } from './useSubmit'

interface Form {
  areaCode: Ref<string>
  phoneNumber: Ref<string>
  isSaveAccount: Ref<boolean>
}

/** Login by phone number and login password. */
export function usePhonePwdLogin({ areaCode, phoneNumber, isSaveAccount }: Form) {
  const handlePostSubmit = usePostSubmit()
  const password = ref(savedPassword())
  const isDisabledSubmit = computed(() => !areaCode.value || !phoneNumber.value || !password.value)

  function savedPassword(): string {
    const saved = getCachedAccounts().find(
      (account) => account.areaCode === areaCode.value && account.phone === phoneNumber.value,
    )
    return saved?.pwd ?? ''
  }

  function handleSelectLocalAccount(account: CachedLoginAccount) {
    areaCode.value = account.areaCode
    phoneNumber.value = account.phone
    password.value = account.pwd
    isSaveAccount.value = true // whoever has logged in before him may have unticked it
  }

  async function logIn(run: LoginRun) {
    const phone = { areaCode: areaCode.value, phoneNumber: phoneNumber.value }
    const pwd = password.value
    const { userType, appType } = await lookupPhoneBroker(phone, run)
    run.appType = appType
    const ask = async (factor?: SecondFactor, user = { ...phone, userType }) => {
      const login = {
        areaCode: user.areaCode,
        phoneNumber: await rsaEncrypt(user.phoneNumber),
        password: await rsaEncrypt(pwd),
        userType: user.userType,
      }
      return tradeApi.loginPhonePwd({ ...login, ...factor }, run.request)
    }

    function remember({ nickname }: { nickname: string }) {
      $settingsStore.put('areaCode', phone.areaCode)
      $settingsStore.put('phoneNumber', phone.phoneNumber)
      const account = { areaCode: phone.areaCode, phone: phone.phoneNumber, pwd, nickname }
      rememberAccount(isSaveAccount.value, account)
    }

    let result: LoginResult
    try {
      result = await ask()
    } catch (error) {
      const challenge = challengeOf(error)
      if (challenge?.needOtpAuth && challenge.otpTypes?.length) {
        remember(challenge)
        const proved = await handleOtp(challenge, run, (factor) => ask(factor, challenge))
        return handlePostSubmit(proved.result, run, { client: proved.client })
      }
      if (!challenge?.userClientInfolist?.length) throw error
      const { clientId } = await selectClient(challenge.userClientInfolist, run)
      result = await ask({ clientId })
      remember(result)
      return handlePostSubmit(result, run, { clientSelected: true })
    }
    remember(result)
    return handlePostSubmit(result, run)
  }

  const submit = useSubmit(logIn, isDisabledSubmit, [areaCode, phoneNumber], password)
  return { password, handleSelectLocalAccount, ...submit }
}
