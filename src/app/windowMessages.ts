import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { rebindShortcuts, shortcutChange } from '../core/hotKeys/bindShortcuts'
import { isOwnLogin } from '../core/loginToken'
import { openExternal } from '../core/openExternal'
import { onChangeElsewhere } from '../core/platform'
import { $settingsStore } from '../core/settings'
import { setStockColor } from '../core/stockColor'
import { useNoticeStore } from '../core/store/notice'
import { logOut } from '../net/logOut'
import { reloadOrders } from '../trade'

interface Message {
  params?: unknown
  url?: string
}

function applyStockColor() {
  const stockColor = $settingsStore.get('stockColor')
  useNoticeStore().SET_STOCK_COLOR({ stockColor: stockColor ?? 0 })
  setStockColor(stockColor)
}

const reload = () => location.reload()
function registerKeyBord({ params }: Message) {
  const change = shortcutChange(params)
  if (change) rebindShortcuts(change)
}

const tradePasswordSet = () => void ($bus.tradePassword = true)

/** The main window is about to close. */
async function logOutAndClose() {
  await logOut({ exitProgram: true })
  window.shellHost!.closeLoggedOut()
}

/** What the shell and the other windows ask of this one, by the names that they use. */
const shellMessages = {
  stockColor: applyStockColor,
  reload,
  registerKeyBord,
  tradePasswordSet,
  orderDetailToRefresh: reloadOrders,
  logOut: logOutAndClose,
}
const pageMessages: Record<string, (message: Message) => void> = {
  roseFallColor: applyStockColor,
  reload,
  registerKeyBord,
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
    if ($bus.isLogin && !isOwnLogin()) reload()
  })
}

/** Other windows speak over the shell; in the web build they are pages that this one has opened. */
export function listenToWindows() {
  // Texts and colours are made when a page loads.
  onChangeElsewhere(['langType', 'skinType'], reload)
  if ($env.isWeb) leaveLoginOfOthers()

  if (window.shellHost) {
    for (const [name, act] of Object.entries(shellMessages)) window.shellHost.onMessage(name, act)
    return
  }
  window.addEventListener(
    'message',
    ({ origin, data }: MessageEvent<(Message & { action?: string }) | null>) => {
      if (origin === location.origin && data?.action) pageMessages[data.action]?.(data)
    },
  )
}
