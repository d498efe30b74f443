/*
 * Follows one window through three days: the stored one, one set through time, and one sent by the
 * shell. Requests stay open until the test answers them by day, so it can let an old answer arrive
 * after a newer question. A bar may appear only if it belongs to the day asked for last.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { $settingsStore } from '../../core/settings/settings'
import type { ShellHost } from '../../core/platform/shellApi'
import { quoteApi } from '../../net/calls/quoteApi'
import { useHistoryDay } from './useHistoryDay'

afterEach(() => delete window.shellHost)

it('shows the figures of the day asked for last, and of no other', async () => {
  const recordOf = (time: string) => ({
    time,
    activeType: 7,
    stock: 'hkA',
    stockInfo: { market: 'hk', symbol: 'A' },
  })
  // Replaced by the real listener as soon as useHistoryDay registers with the faked shell; calling
  // it then acts as a message from the shell.
  let send = (_: object) => {}
  window.shellHost = {
    onMessage: (_: string, listener: typeof send) => (send = listener),
  } as unknown as ShellHost
  // Must be stored before the composable runs, as followHistoryInfo reads the setting once, at its
  // start.
  $settingsStore.put('stockHistoryInfo', recordOf('2026-06-04'))

  // Keyed by the first eight digits of start, so 20260604000000000 is answered under '20260604'.
  const answers = new Map<string, (day: number) => void>()
  const ask = vi
    .spyOn(quoteApi, 'getKlineData')
    .mockImplementation(
      ({ start }) =>
        new Promise((resolve) =>
          answers.set(String(start).slice(0, 8), (day) =>
            resolve({ priceBase: 3, list: [{ latestTime: day * 1e9, close: day }] }),
          ),
        ),
    )
  // The scope is needed because useHistoryDay registers a clean-up with onScopeDispose.
  const { stockGroupData, time } = effectScope().run(useHistoryDay)!
  await flushPromises()
  answers.get('20260604')!(20260604)
  await flushPromises()
  // priceBase comes from the answer around the list; loadBar copies it into the bar.
  expect(stockGroupData.value).toMatchObject({ close: 20260604, priceBase: 3 })

  time.value = '2026-06-03'
  await flushPromises()
  // The bar of the 4th must vanish while the 3rd is still being asked for, or its figures would
  // stand under the wrong date.
  expect(stockGroupData.value).toBeUndefined()
  send({ params: recordOf('2026-06-02') })
  await flushPromises()
  // Answers the 3rd only after the 2nd has been asked for, so this bar is out of date although it
  // matches its own request.
  answers.get('20260603')!(20260603)
  // On the second nobody traded: the server sends the bar before.
  answers.get('20260602')!(20260601)
  await flushPromises()
  // One request for each of the three days; the late answer causes no further one.
  expect(ask).toHaveBeenCalledTimes(3)
  // Fails if the late bar of the 3rd gets through, or if loadBar accepts 20260601… for a request
  // that begins with 20260602.
  expect(stockGroupData.value).toBeUndefined()
})
