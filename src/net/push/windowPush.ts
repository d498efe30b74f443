import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { handleNotice } from './notices'
import { PushHub } from './pushHub'
import { openPushSocket } from './pushSocket'

/** The push connection of this window, for the user who is logged in. */
export const windowPush = new PushHub({
  openSocket: (beatTime) => {
    const usesTestQuotes = $env.isUat && $bus.fucCfgData.function.stock_quote_uat
    return openPushSocket((usesTestQuotes ? $env.hostTable.sit : $env).socketHost, beatTime)
  },
  session: () => ({
    uuid: $bus.uuid,
    appType: Number($bus.appType),
    langType: Number($env.langType),
    machineId: $env.machineId,
    userQuotaInfo: $bus.userQuotaInfo,
  }),
  async onRefused() {
    const { initUserInfoByToken } = await import('../user/userInfo')
    await initUserInfoByToken() // a new token begins a new connection
  },
  onNotice: handleNotice,
  onClosed: (closed) => {
    $bus.socketClosed = closed
  },
})

$bus.$on('userQuotaInfoChange', (token) => {
  if (windowPush.isUsed) windowPush.connection.renewToken(token)
})

// Timers of a hidden window are slow, and a computer that slept has lost its connections.
document.addEventListener('visibilitychange', () => {
  if (!document.hidden && windowPush.isUsed && !windowPush.connection.isOpen) windowPush.connection.connect()
})
