import { $bus } from '../core/session/bus'
import { closeSmallPage } from '../core/windows/closeSmallPage'
import { $env } from '../core/environment/env'
import { isOwnLogin } from '../core/session/loginToken'
import { openExternal } from '../core/windows/openExternal'
import { onChangeElsewhere } from '../core/platform/platform'
import { $settingsStore } from '../core/settings/settings'
import { setStockColor } from '../core/session/stockColor'
import { useNoticeStore } from '../core/session/notice'
import { logOut } from '../net/user/logOut'
import { areTradesUnderWay } from '../net/http/tradesUnderWay'
import { beginAnew } from '../ui/window/beginAnew'
import { mayLeaveAccount } from '../ui/window/leaveAccount'

function applyStockColor() {
  const stockColor = $settingsStore.get('stockColor')
  useNoticeStore().SET_STOCK_COLOR({ stockColor: stockColor ?? 0 })
  setStockColor(stockColor)
}

const reload = () => location.reload()
const tradePasswordSet = () => void ($bus.tradePassword = true)

/** The main window is about to close, and all others with it. */
async function close(endLogin = async () => {}) {
  if (await areTradesUnderWay()) window.shellHost!.keepOpen()
  if (!(await mayLeaveAccount())) return
  await endLogin()
  window.shellHost!.closeAgreed()
}

/** What the shell and the other windows ask of this one, by the names that they use. */
const shellMessages = {
  reload,
  tradePasswordSet,
  async orderDetailToRefresh() {
    const { reloadOrders } = await import('../trade')
    reloadOrders()
  },
  leave: () => close(),
  logOut: () => close(() => logOut({ exitProgram: true })),
}
const pageMessages: Record<string, (message: { url?: string }) => void> = {
  reload,
  tradePasswordSet,
  openWindow({ url = '' }) {
    if (/^https?:/i.test(url)) openExternal(url)
  },
}

/**
 * When a user logs out or another logs in, the shell closes his windows. A browser leaves his pages open, and they
 * would act for the next user.
 */
function leaveLoginOfOthers() {
  onChangeElsewhere(['login', 'secret-auth'], () => {
    if ($bus.isLogin && !isOwnLogin() && !closeSmallPage()) beginAnew()
  })
}

/** Other windows speak over the shell; in the web build they are pages that this one has opened. */
export function listenToWindows() {
  // Texts and colours are made when a page loads.
  onChangeElsewhere(['langType', 'skinType'], reload)
  onChangeElsewhere(['stockColor'], applyStockColor)
  if ($env.isWeb) leaveLoginOfOthers()

  if (window.shellHost) {
    for (const [name, act] of Object.entries(shellMessages)) window.shellHost.onMessage(name, act)
    return
  }
  window.addEventListener(
    'message',
    ({ origin, data }: MessageEvent<{ action?: string; url?: string } | null>) => {
      if (origin === location.origin && data?.action) pageMessages[data.action]?.(data)
    },
  )
}
