import { ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { postToHostPage } from '../../core/platform/hostPage'
import { failureText, type ApiError } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { rsaEncrypt } from '../rsaEncrypt'

const LOCKED = 301002

/** Edition quelvar: whether orders go on to ask for the password. Kept until the window closes. */
export const checkPwdEveryTime = ref(true)

/** Unlocks trading with the current password. The same call checks the password before a change. */
export function useUnlock(isUpdatePassword: boolean, next: (password: string) => void) {
  const password = ref('')
  const msg = ref('')
  const isLock = ref(false)
  const isPending = ref(false)

  async function onFinish() {
    const entered = password.value
    isPending.value = true
    try {
      await unlock(entered)
    } catch (error) {
      if ($bus.setting_2FA) password.value = ''
      msg.value = failureText(error)
      isLock.value = !isUpdatePassword && (error as ApiError).code === LOCKED
      return
    } finally {
      isPending.value = false
    }
    next(entered)
    if (!isUpdatePassword && $env.isQuelvar && !checkPwdEveryTime.value) void stopAsking()
  }

  return { password, msg, isLock, isPending, onFinish }
}

async function unlock(password: string) {
  const encrypted = await rsaEncrypt(password)
  return $bus.setting_2FA
    ? tradeApi.appTradeLogin2fa({ appTraderPwd: encrypted })
    : tradeApi.tradeLogin({ password: encrypted })
}

/** From now on this user trades without a password. */
async function stopAsking() {
  try {
    await tradeApi.zvNeedTradePwdUpdate({ secreFree: true })
    $bus.zvSettingSecreFree = true
    postToHostPage({ action: 'syncTradeConf', payload: { tradeId: $bus.zvTradeId } })
  } catch (error) {
    console.error('---------->zvNeedTradePwdUpdate', error)
  }
}
