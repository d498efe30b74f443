import { expect, it, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import { $bus } from '../core/session/bus'
import type { QuoteRow } from '../net/records/quoteRow'
import { tradeApi } from '../net/trade/tradeApi'
import { useIsGrey } from './useIsGrey'

const share = { market: 'hk', symbol: '03660' }
const onGrey = { greyIpoInfoDTOS: [{ exchangeType: 'HK', stockCode: '03660', stockName: '' }] }
const quoted = (greyFlag: number) => ({ ...share, greyFlag }) as QuoteRow

it('follows a new share from the grey market to the exchange and back, also after a failed answer', async () => {
  vi.useFakeTimers()
  const ask = vi.spyOn(tradeApi, 'queryIpoGrey').mockResolvedValue(onGrey)
  const quote = shallowRef(quoted(1))
  const scope = effectScope()
  const { isGrey, settleGrey } = scope.run(() => useIsGrey(shallowRef(share), quote))!
  await vi.advanceTimersByTimeAsync(0)
  expect(isGrey.value).toBe(true)

  ask.mockResolvedValue({ greyIpoInfoDTOS: [] })
  quote.value = quoted(0)
  await vi.advanceTimersByTimeAsync(0)
  expect(isGrey.value, 'the quote is the first to tell').toBe(false)

  ask.mockRejectedValue({ msg: '' })
  quote.value = quoted(1)
  await vi.advanceTimersByTimeAsync(3_000)
  ask.mockResolvedValue(onGrey)
  await vi.advanceTimersByTimeAsync(5_000)
  expect(isGrey.value).toBe(true)

  ask.mockResolvedValue({ greyIpoInfoDTOS: [] })
  await vi.advanceTimersByTimeAsync(5_000)
  expect(isGrey.value, 'whatever the quote says').toBe(false)

  ask.mockResolvedValue(onGrey)
  await settleGrey()
  expect(isGrey.value, 'an order goes by the list of now').toBe(true)
  ask.mockReturnValue(new Promise(() => {}))
  const inTime = settleGrey()
  await vi.advanceTimersByTimeAsync(1_500)
  expect(await inTime, 'and waits for no lost answer').toBe(true)

  scope.stop()
  $bus.greyList = []
  const { length } = ask.mock.calls
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ask).toHaveBeenCalledTimes(length)
  vi.useRealTimers()
})
