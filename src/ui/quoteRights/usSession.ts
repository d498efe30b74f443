import { $bus } from '../../core/session/bus'
import { $settingsStore } from '../../core/settings/settings'
import { $t } from '../../core/texts/texts'
import type { UsSession } from '../../core/session/usSession'
import { $confirm } from '../dialogs/messageBox'
import { openMyQuotes } from './openMyQuotes'

/**
 * Stores the session that the user chose for the chart of one or of five days. Extended hours need real-time
 * US quotes: without them the answer is false, and the user is offered some. `force` stores in any case. If the user
 * chooses the session of `now`, he has chosen no other: his charts go on with the market when it ends.
 */
export async function setUsPreAfterType(
  days: 1 | 5,
  session: UsSession,
  force = false,
  now?: UsSession,
): Promise<boolean> {
  if (!$bus.isUsRealTime && !force) {
    void offerUsQuotes()
    return false
  }
  const key = `preAfterSession${days}` as const
  $bus[key] = session
  if (days === 1) $bus.isUsSessionChosen = force || session !== now
  $settingsStore.put(key, session)
  return true
}

async function offerUsQuotes() {
  try {
    await $confirm(
      $t(['暂无美股实时行情', '暫無美股實時行情', 'No real-time quotes for U.S. stocks, click to get more']),
      $t(['提示', '提示', 'Tips']),
      { type: 'warning', confirmButtonText: $t(['获取', '獲取', 'Access']) },
    )
  } catch (reason) {
    console.log('setUsPreAfterType===>', reason)
    return
  }
  openMyQuotes()
}
