/*
 * Checks that the broker's figures for each position match what a client works out from the live
 * quote. Every case buys shares at one fixed moment, moves the clock to the moment under test, and
 * then fetches assets and quotes while time stands still. The server reads the same faked Date, so
 * both answers rest on the same prices. The purchases add up from case to case, because the server
 * is started only once.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { Sent } from '../../../src/core/price'
import type { QuoteRow } from '../../../src/net/records/quoteRow'
import type { AssetDetailRecord } from '../../../src/net/trade/assetRecords'
import { createDevice, encrypted, startPractice } from '../../testClient'

let practice: Awaited<ReturnType<typeof startPractice>>
beforeAll(async () => {
  // Prices go on while an answer is made: here time stands still.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2026-07-08T14:00Z') })
  // Started after the clock is faked, so that it begins at that moment. Only Date is replaced;
  // real timers are left to the server and its requests.
  practice = await startPractice()
})
afterAll(async () => {
  await practice.close()
  vi.useRealTimers()
})

/**
 * From the market codes of positions to those of quotes. Positions in a market not named here are
 * left out of the comparison.
 */
const quoteMarkets: Record<string, string> = { HK: 'hk', US: 'us', HGT: 'sh', SGT: 'sz', OP: 'usoption' }
/**
 * In these states the price comes from sQuote, if there is one, and not from latestPrice.
 */
const EXTENDED = [31, 32]

/** What clients make of a position and its live quote. */
function workOut(position: NonNullable<AssetDetailRecord['holdInfoList']>[0], quote: Sent<QuoteRow>) {
  const number = (name: keyof typeof position) => Number(position[name])
  const { latestPrice, preClose, priceBase, sQuote, msInfo } = quote
  const status = msInfo!.status
  const now = EXTENDED.includes(status) && sQuote ? sQuote.latestPrice! : latestPrice!
  // The day's profit is measured from the last close, which in state 31 is still latestPrice and
  // otherwise preClose.
  const before = status === 31 ? latestPrice! : preClose!
  // Quotes carry whole numbers: 12345 with a priceBase of 2 is 123.45.
  const valueAt = (price: number, quantity: number) =>
    (price / 10 ** priceBase!) * quantity * number('multiplier')
  const value = valueAt(now, number('currentAmount'))
  const cost = number('costPrice') * number('currentAmount') * number('multiplier')
  // For today, 10 shares held from before at 100 and 5 bought for 510, now at 104, give 1560 -
  // 1000 - 510 = 50: 40 on the old shares and 10 on the new. The rate divides by the absolute
  // cost, so that a negative cost does not turn its sign, and is 0 without a cost.
  return {
    value,
    today: value - valueAt(before, number('preAmount')) + number('todayDeltaOut') - number('todayDeltaIn'),
    all: value - cost + number('clearProfit'),
    rate: cost ? (value - cost) / Math.abs(cost) : 0,
  }
}

it.each([
  ['before New York opens', '2026-07-09T12:00Z'],
  ['while it trades', '2026-07-08T15:00Z'],
  ['after its close', '2026-07-08T21:00Z'],
  ['in Hong Kong’s morning', '2026-07-09T02:00Z'],
  ['at a weekend', '2026-07-11T12:00Z'],
])('tells the same value and profits as live quotes %s', async (_when, time) => {
  for (const account of ['800001', '800021', '800022', '800023']) {
    const device = createDevice(practice.port)
    await device.post('/lumo-desk/api/user/login-security-account/v1', {
      account,
      password: encrypted('practice1'),
    })
    const { data: user } = await device.get('/lumo-desk/api/user/get-current-user/v1', {
      activateToken: true,
    })
    // Bought today or yesterday, as New York counts its days.
    vi.setSystemTime('2026-07-08T14:00Z')
    // It is 10:00 in New York, so the market order can fill. The side is left out and defaults to
    // a purchase.
    await device.post('/practice/orders', {
      account,
      market: 'US',
      symbol: 'PLTR',
      entrustProp: 'MKT',
      entrustQty: 10,
    })

    vi.setSystemTime(time)
    const { data: assets } = await device.post('/lumo-desk/api/query-asset-detail/v1', { currency: 'HKD' })
    const positions = (assets as AssetDetailRecord).holdInfoList!.filter(({ market }) => quoteMarkets[market])
    // Quotes are matched to positions by their place in the list, so both must keep the same
    // order.
    const ids = positions.map(({ market, symbol }) => ({ market: quoteMarkets[market], symbol }))
    const { data } = await device.post(
      '/quotes-dataservice-app/api/v3/detail',
      { ids, level: 4 },
      { 'X-QuotesToken': user.userQuotaInfo },
    )
    const quotes = data.list as Sent<QuoteRow>[]
    // Without this, an account with no positions would pass without a single comparison.
    expect(positions.length).toBeGreaterThan(3)
    positions.forEach((position, i) => {
      const { value, today, all, rate } = workOut(position, quotes[i]!)
      expect(value, position.symbol).toBeCloseTo(Number(position.marketValue), 1)
      expect(today, position.symbol).toBeCloseTo(Number(position.todayProfitDB), 1)
      expect(all, position.symbol).toBeCloseTo(Number(position.holdingBalance), 1)
      // The cost price beside the price tells the same profit.
      expect(rate, position.symbol).toBeCloseTo(Number(position.holdingBalancePercent), 3)
    })
  }
})
