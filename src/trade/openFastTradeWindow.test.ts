import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { $settingsStore } from '../core/settings/settings'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { canFastTrade, openFastTradeWindow, openOptionFastTrade } from './openFastTradeWindow'

vi.mock('./tradeLock', () => ({ unLock: async () => {} }))

const aStock = (part: Partial<QuoteRow> = {}) =>
  ({
    market: 'hk',
    symbol: '00700',
    type1: 1,
    scmType: 0,
    latestPrice: 388200,
    priceBase: 3,
    ...part,
  }) as QuoteRow

const open = vi.spyOn(window, 'open').mockReturnValue(null)
const quoteDetail = vi.spyOn(quoteApi, 'quoteDetail')
const handedOver = () => [$settingsStore.get('fastTradeStock'), $settingsStore.get('fastTradePrice')]

beforeEach(() => {
  open.mockClear()
  $bus.openedAccount = true
})

it.each([
  [aStock(), true],
  [aStock({ type1: 6 }), false],
  [aStock({ otcTradingType: 0 }), false],
  [aStock({ market: 'sh' }), false],
  [aStock({ market: 'sh', scmType: 2 }), true],
  [aStock({ market: 'sz', scmType: 4 }), false],
])('knows what can be traded: %o %s', (stock, expected) => expect(canFastTrade(stock)).toBe(expected))

it('hands its stock over, and none when there is no quote', async () => {
  quoteDetail.mockResolvedValueOnce({ list: [aStock()] })
  await openFastTradeWindow('hk', '00700')
  expect(handedOver()).toEqual([aStock(), '388.200'])
  expect(open.mock.lastCall![0], 'another window leaves it its stock').toMatch(
    /\?stock=hk00700#\/tradeDialog$/,
  )
  vi.useFakeTimers({ now: Date.now() + 120_000 })
  expect(handedOver(), 'its price grows old').toEqual([aStock(), undefined])
  vi.useRealTimers()

  quoteDetail.mockRejectedValueOnce({ msg: '' })
  await openFastTradeWindow('hk', '00005')
  expect(handedOver()).toEqual([undefined, undefined])
  expect(open).toHaveBeenCalledTimes(2)
})

it('opens for an option only with its quote, without its last price, and else leaves what was handed over', async () => {
  const option = aStock({ market: 'usoption', symbol: 'AAPL270101C120000' })
  quoteDetail.mockResolvedValueOnce({ list: [option] })
  await openOptionFastTrade('usoptionAAPL270101C120000')
  quoteDetail.mockRejectedValueOnce({ msg: '' })
  await openOptionFastTrade('usoptionAAPL270101P120000')
  quoteDetail.mockResolvedValueOnce({ list: [{ market: 'usoption' } as QuoteRow] })
  await openOptionFastTrade('usoptionAAPL270101P120000')
  expect(handedOver()).toEqual([option, undefined])
  expect(open).toHaveBeenCalledOnce()
})

it.each([
  ['stock', () => openFastTradeWindow('hk', '00700')],
  ['option', () => openOptionFastTrade('usoptionAAPL270101C120000')],
])('opens only for the last of several quick calls, be the first for a %s', async (_, openFirst) => {
  let answerFirst = (_: { list: QuoteRow[] }) => {}
  quoteDetail
    .mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
    .mockResolvedValueOnce({ list: [aStock({ symbol: '00005' })] })
  const first = openFirst()
  await openFastTradeWindow('hk', '00005')
  answerFirst({ list: [aStock()] })
  await first
  expect(open).toHaveBeenCalledOnce()
  expect(handedOver()[0]).toMatchObject({ symbol: '00005' })
})
