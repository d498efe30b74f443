import { $bus } from '../core/bus'
import { closeSmallPage } from '../core/closeSmallPage'
import { $env } from '../core/env'
import { isOwnLogin } from '../core/loginToken'
import { openExternal } from '../core/openExternal'
import { onChangeElsewhere } from '../core/platform'
import { $settingsStore } from '../core/settings'
import { setStockColor } from '../core/stockColor'
import { useNoticeStore } from '../core/store/notice'
import { logOut } from '../net/logOut'
import { areTradesUnderWay } from '../net/tradesUnderWay'
import { beginAnew } from '../ui/beginAnew'
import { mayLeaveAccount } from '../ui/leaveAccount'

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
