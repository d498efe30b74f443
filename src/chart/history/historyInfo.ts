import { openChannel } from '../../core/windows/betweenWindows'
import { $env } from '../../core/environment/env'
import { openCentredWindow, openPageWindow } from '../../core/windows/openCentredWindow'
import { $settingsStore } from '../../core/settings/settings'
import { KLineType } from '../../net/records/klineTypes'
import type { StockName } from '../../net/records/quoteRow'
import { isOver } from './tradingDays'

/** A day of a stock that is over, as the window for past days shows it. */
export interface HistoryInfo {
  /** YYYY-MM-DD */
  time: string
  /** Period of the chart in which the day was chosen. */
  activeType: KLineType
  /** Market and symbol. */
  stock: string
  stockInfo: StockName
}

export const HISTORY_WINDOW = 'historyWindow'
const SETTING = 'stockHistoryInfo'
const MESSAGE = 'historyChangeStock'
/** In the web build the window hears the message by this. */
const pages = openChannel(MESSAGE)

/** Shows the day of a daily bar in the one window that there is for it. Today's, and any other bar, open nothing. */
export async function openStockHistory(historyInfo: HistoryInfo) {
  if (historyInfo.activeType !== KLineType.KT_DAY || !isOver(historyInfo.time)) return
  const size = { width: 960, height: 572 }
  // A new window begins with the setting; one that is open already hears the message.
  $settingsStore.put(SETTING, historyInfo)
  if ($env.isWeb) {
    openPageWindow('#/stockHistory', size.width, size.height, HISTORY_WINDOW)
    return pages.postMessage(historyInfo)
  }
  await openCentredWindow(HISTORY_WINDOW, '#/stockHistory', {
    ...size,
    center: true,
    useContentSize: true,
    resizable: true,
  })
  const message = { windowName: HISTORY_WINDOW, ipcName: MESSAGE, params: historyInfo }
  window.callShellBridge?.windowIpc(null, message)
}

/** Hears of the day that the window begins with, and of each that is chosen later. Returns the end of it. */
export function followHistoryInfo(show: (historyInfo: HistoryInfo) => void) {
  const stored = $settingsStore.get(SETTING)
  if (stored) show(stored)
  pages.onmessage = ({ data }) => show(data)
  return window.shellHost?.onMessage(MESSAGE, ({ params }) => show(params as HistoryInfo))
}
