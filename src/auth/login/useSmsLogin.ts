import { computed, type Ref } from 'vue'
import { $env } from '../../core/environment/env'
import { platform } from '../../core/platform/platform'
import { $settingsStore } from '../../core/settings/settings'
import { tradeApi } from '../../net/trade/tradeApi'
import { rsaEncrypt } from '../rsaEncrypt'
import type { LoginRun } from './loginRun'
import { loginTexts } from './loginTexts'
import { LOGIN_CAPTCHA, useLoginCaptcha } from './useLoginCaptcha'
import { usePostSubmit } from './usePostSubmit'
import { useSubmit } from './useSubmit'

/** This program, among those that users log in with. */
const SOURCE = 3
/** Bit of `extendStatusBit`. */
const HAS_LOGIN_PASSWORD = 1

/** Login by a code that comes by SMS. */
export function useSmsLogin(form: Record<'areaCode' | 'phoneNumber', Ref<string>>) {
  const handlePostSubmit = usePostSubmit()
  const { phone, captcha, sendCaptcha, findUser, ...sending } = useLoginCaptcha(form)
  const isDisabledSubmit = computed(() => !phone.value.areaCode || !phone.value.phoneNumber || !captcha.value)
  const { state, handleSubmit, fail } = useSubmit(logIn, isDisabledSubmit, [phone])

  async function handleGetCaptcha() {
    state.errorMsg = phone.value.phoneNumber ? '' : loginTexts.phonePlaceHolder
    if (!state.errorMsg) await sendCaptcha().catch(fail)
  }

  async function logIn(run: LoginRun) {
    const { areaCode, phoneNumber } = phone.value
    const code = captcha.value
    const { userType, isNewDevice, appType } = await findUser(run)
    run.appType = appType
    const login = {
      areaCode,
      phoneNumber: await rsaEncrypt(phoneNumber),
      captcha: code,
      userType,
      captchaType: LOGIN_CAPTCHA,
      source: SOURCE,
      record_dev_id: $env.machineId,
      record_origin_dev_id: platform.shell?.osMachineId ?? 'web',
    }
    const result = await tradeApi.captchaLogin(login, run.request)

    // On a new device a code is not enough: the user must know the password, too. The token authorises the question.
    run.token = result.token
    if (isNewDevice) {
      const { askLoginPassword } = await import('./askLoginPassword')
      await askLoginPassword({ areaCode, phoneNumber }, run)
    }
    if (!(result.extendStatusBit & HAS_LOGIN_PASSWORD)) {
      const { askNewLoginPassword } = await import('../askNewLoginPassword')
      const password = await askNewLoginPassword()
      run.takeAnswer()
      const proof = { password: await rsaEncrypt(password), phoneCaptcha: code }
      await tradeApi.setLoginPassword(proof, run.request)
    }

    $settingsStore.put('areaCode', areaCode)
    $settingsStore.put('phoneNumber', phoneNumber)
    await handlePostSubmit(result, run)
  }

  return { state, captcha, ...sending, handleGetCaptcha, handleSubmit }
}
