/*
 * Chooses two past days in turn, then plays both sides of the channel that tells an open window to
 * change its day. The storing done by openStockHistory has to come before followHistoryInfo,
 * because the stored record is what the follower shows first.
 */
import { expect, it, vi } from 'vitest'
import { KLineType } from '../../net/records/klineTypes'
import { followHistoryInfo, openStockHistory } from './historyInfo'

it('shows every day that is chosen in the one window of the browser', async () => {
  const openWindow = vi.spyOn(window, 'open').mockReturnValue(null)
  const stockInfo = { market: 'hk', symbol: '00700' }
  const choose = (time: string) =>
    openStockHistory({ time, activeType: KLineType.KT_DAY, stock: 'hk00700', stockInfo })
  // Both days must lie before the current date, or isOver makes openStockHistory return before it
  // stores or opens anything.
  await choose('2026-06-02')
  await choose('2026-06-03')
  // The browser reuses a window of the same name, so equal names here mean that the second day
  // opens no second window.
  expect(openWindow.mock.calls.map(([, name]) => name)).toEqual(['historyWindow', 'historyWindow'])

  const shown: string[] = []
  followHistoryInfo(({ time }) => shown.push(time))
  // A BroadcastChannel does not hear what it posts itself, so the message has to come from another
  // channel of the same name.
  const opener = new BroadcastChannel('historyChangeStock') // of the window with the chart
  opener.postMessage({ time: '2026-06-04' })
  // The first entry is the stored record, overwritten by the second choice, which is why
  // 2026-06-02 is missing. The message arrives asynchronously, hence the wait.
  await vi.waitFor(() => expect(shown).toEqual(['2026-06-03', '2026-06-04']))
  opener.close()
})
