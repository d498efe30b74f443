import { expect, it } from 'vitest'
import { scaled } from '../../core/price'
import type { QuoteRow } from '../../net/records/quoteRow'
import type { PositionRecord } from '../../net/trade/assetRecords'
import { totalOf, worthOf } from './worth'

const aPosition = (part: Partial<PositionRecord> = {}) =>
  ({
    market: 'HK',
    symbol: 'TEST',
    currency: 'HKD',
    currentAmount: '100',
    preAmount: '100',
    multiplier: '1',
    costPrice: '8',
    marketValue: '950.10',
    preMarketValue: '900',
    clearProfit: '0',
    holdingBalance: '150.10',
    holdingBalancePercent: '0.1876',
    todayDeltaIn: '0',
    todayDeltaOut: '0',
    todayProfitVar: '1',
    holdProfitVar: '0',
    ...part,
  }) as PositionRecord

/** `session` is the state of the market: 31 before New York opens, 4 while it trades. */
const aQuote = (latest: number, previous = 9000, session = 4, extended?: number): QuoteRow => ({
  market: 'hk',
  symbol: 'TEST',
  priceBase: 3,
  latestPrice: scaled(latest),
  preClose: scaled(previous),
  msInfo: { status: session },
  sQuote: extended === undefined ? undefined : { latestPrice: scaled(extended) },
})

const today = { todayDeltaIn: '500', preAmount: '50' }
it.each([
  ['a live price', {}, aQuote(10_000), 'hk', '1000 100 0.1111 200 0.25'],
  ['the broker’s value without a quote', {}, undefined, 'hk', '950.1 50.1 0.0557 150.1 0.1876'],
  ['the same with a quote that has no price', {}, aQuote(0), 'hk', '950.1 50.1 0.0557 150.1 0.1876'],
  [
    'what the broker leaves out because there is none',
    { clearProfit: undefined, todayDeltaIn: undefined, todayDeltaOut: undefined, holdingBalance: undefined },
    aQuote(10_000),
    'hk',
    '1000 100 0.1111 200 0.25',
  ],
  ['shares bought today', today, aQuote(10_000), 'hk', '1000 50 0.0526 200 0.25'],
  [
    'a short position',
    { currentAmount: '-100', preAmount: '-100' },
    aQuote(7000),
    'hk',
    '-700 200 0.2222 100 0.125',
  ],
  ['a price before New York opens', {}, aQuote(10_000, 9000, 31, 11_000), 'us', '1100 100 0.1 300 0.375'],
  [
    'a left-over price of extended hours',
    {},
    aQuote(10_000, 9000, 4, 11_000),
    'us',
    '1000 100 0.1111 200 0.25',
  ],
  ['contracts', { multiplier: '100' }, aQuote(10_000), 'usoption', '100000 10000 0.1111 20000 0.25'],
  ['a fund', {}, undefined, 'fund', '950.1 NaN NaN 150.1 0.1876'],
  ['a position that cost nothing', { costPrice: '0' }, aQuote(10_000), 'hk', '1000 100 0.1111 1000 NaN'],
  [
    'a day that the broker works out',
    { todayProfitDBShow: true, todayProfitDB: '12.34', todayProfitPercent: '0.05' },
    aQuote(10_000),
    'hk',
    '1000 12.34 0.05 200 0.25',
  ],
  [
    'cents without a rest',
    { costPrice: '0.1', currentAmount: '3' },
    aQuote(300),
    'hk',
    '0.9 -899.1 -0.999 0.6 2',
  ],
])('works out %s', (_, part, quote, market, expected) => {
  const { value, today, todayRate, profit, profitRate } = worthOf(aPosition(part), market, quote)
  const shown = [value, today, todayRate, profit, profitRate].map((one) => one.toDecimalPlaces(4))
  expect(shown.join(' ')).toBe(expected)
})

it('adds currencies at their rates; one without a rate stands by itself', () => {
  const positions = [aPosition(), aPosition({ currency: 'USD' }), aPosition({ currency: 'USD' })]
  const total = (rates: Record<string, string>) =>
    [...totalOf(positions, (one) => worthOf(one, 'hk').value, 'HKD', rates)].join(' ')
  expect(total({ USDHKD: '7.8' })).toBe('HKD,15771.66')
  expect(total({})).toBe('HKD,950.1 USD,1900.2')
})
