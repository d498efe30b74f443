import dayjs from 'dayjs'
import { openCentredWindow } from '../../core/openCentredWindow'
import { $settingsStore } from '../../core/settings'
import { KLineType } from '../../net/klineTypes'
import type { StockName } from '../../net/quoteRow'

/** A past day of a stock. */
export interface StockHistoryInfo {
  /** YYYY-MM-DD. */
  time: string
  activeType: KLineType
  /** Market and symbol. */
  stock: string
  stockInfo: StockName
}

const WINDOW = 'historyWindow'

/** Shows a past day in the window of its own; one that is open turns to the new day. Today's bar opens nothing. */
export async function showHistoryWindow(day: StockHistoryInfo) {
  if (day.activeType !== KLineType.KT_DAY || day.time === dayjs().format('YYYY-MM-DD')) return
  // A new window reads it from here: the message would come before it listens.
  $settingsStore.put('stockHistoryInfo', day)
  if (!window.shellHost) return
  const size = { width: 960, height: 572 }
  await openCentredWindow(WINDOW, '#/stockHistory', { ...size, useContentSize: true, resizable: true })
  window.callShellBridge?.windowIpc(null, { windowName: WINDOW, ipcName: 'historyChangeStock', params: day })
}
