import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { $t, type Text } from '../core/texts'
import { tradeApi } from '../net/tradeApi'
import { $hideLoading, $showLoading } from '../ui/loading'
import { askPassword } from './askPassword'

const TRADE_PASSWORD: Text = ['请输入交易密码', '請輸入交易密碼', 'Please enter the transaction password']

/** Resolves when trading is unlocked. Rejects when the user gives up or the server cannot be asked. */
export async function $tradePassword() {
  if ($env.isQuelvar ? $bus.zvSettingSecreFree : $env.brokerCode === 'norbe' || (await isUnlocked())) return
  await askPassword({
    title: $t(TRADE_PASSWORD),
    placeholder: $t(TRADE_PASSWORD),
    submit: (password) =>
      $bus.setting_2FA
        ? tradeApi.appTradeLogin2fa({ appTraderPwd: password })
        : tradeApi.tradeLogin({ password }),
  })
}

async function isUnlocked() {
  $showLoading({ target: '#app' })
  try {
    const { status } = await tradeApi.getTradeStatus()
    return status === 1
  } finally {
    $hideLoading()
  }
}
