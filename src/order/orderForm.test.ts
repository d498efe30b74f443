import { beforeEach, expect, it } from 'vitest'
import { $bus } from '../core/session/bus'
import { scaled } from '../core/price'
import type { QuoteRow } from '../net/records/quoteRow'
import { EXCHANGE_TYPE, PRICE_GEAR } from '../trade'
import { formOf, moneyOf, nextQuantity, type Choices, type Scene } from './orderForm'

const { HK, US, SH, USOP } = EXCHANGE_TYPE

beforeEach(() => {
  $bus.accountStatusInfoList = [{ fundAccount: '1', accountType: 'M' }]
  $bus.fundAccount = '1'
  $bus.fucCfgData.function = {
    order_limit_hk: true,
    order_normal_limit_hk: true,
    order_market_hk: true,
    order_market_us: true,
    order_limit_us: true,
    order_time_gtc_hk: true,
    order_time_gtc_us: true,
    condition_hkmkt: true,
    condition_usmkt: true,
    condition_gtdorder: true,
    hs_condition_rises_to_trigger_price: true,
    ayers_condition_twoway_limit_order: true,
  }
})

const aQuote = (part: Partial<QuoteRow> = {}): QuoteRow => ({
  market: 'us',
  symbol: 'TEST',
  priceBase: 3,
  latestPrice: scaled(12_000),
  ...part,
})

it.each<[string, Scene, Choices, Partial<ReturnType<typeof formOf>>]>([
  ['begins with the usual type', { exchangeType: HK }, {}, { entrustProp: 'ELMT', orderType: 'DAY' }],
  ['has one type on the grey market', { exchangeType: HK, isGrey: true }, {}, { entrustProp: 'LMT' }],
  ['needs no switch for options', { exchangeType: USOP }, { entrustProp: 'MKT' }, { entrustProp: 'MKT' }],
  ['has no type where none is offered', { exchangeType: SH }, {}, { entrustProp: undefined }],
  ['drops what is not offered', { exchangeType: US }, { entrustProp: 'ELMT' }, { entrustProp: 'LMT' }],
  [
    'is for a day at market',
    { exchangeType: HK },
    { entrustProp: 'MKT', orderType: 'GTC' },
    { orderType: 'DAY' },
  ],
  [
    'waits with a type that can',
    { exchangeType: HK },
    { entrustProp: 40, entrustProp_sub: 'MKT' },
    { entrustProp_sub: 'ELMT' },
  ],
  [
    'waits until a date, not until cancelled',
    { exchangeType: US },
    { entrustProp: 33, orderType: 'GTC' },
    { orderType: 'DAY', sessionType: 'N' },
  ],
  ['may trade in extended hours', { exchangeType: US }, {}, { sessionType: 'AB' }],
  [
    'may not once they end',
    { exchangeType: US, quote: aQuote({ msInfo: { status: 32 } }) },
    {},
    { sessionType: 'N' },
  ],
])('%s', (_, scene, chosen, part) => {
  expect(formOf(scene, {}, chosen)).toMatchObject(part)
})

it('follows the market until the user has a price of his own', () => {
  const quote = aQuote({ showLevel: 1001, msInfo: { status: 31 }, sQuote: { latestPrice: scaled(11_500) } })
  const priceOf = (chosen: Choices, scene: Partial<Scene> = {}) =>
    formOf({ exchangeType: US, quote, ...scene }, { entrustPrice: '10' }, chosen).entrustPrice
  expect(priceOf({})).toBe('11.500')
  expect(priceOf({ entrustPrice: '' })).toBe('')
  expect(priceOf({ entrustProp: 33 }), 'a trigger').toBe('10')
  expect(priceOf({ entrustPrice: '9.8' })).toBe('9.8')
  expect(priceOf({ entrustPrice: '9.8', priceGear: PRICE_GEAR.market })).toBe('11.50')
  expect(priceOf({ priceGear: PRICE_GEAR.bid }, { quote: aQuote({ bidPrice: scaled(11_990) }) })).toBe(
    '11.99',
  )
  expect(priceOf({}, { quote: aQuote() })).toBe('10')
})

it.each([
  [HK, '0.012', 1000, undefined, '12.00'],
  [US, '0.5433', 3, undefined, '1.6299'],
  [USOP, '1.25', 3, undefined, '375.00'],
  [USOP, '1.25', 3, aQuote({ multiplier: 10 }), '37.50'],
  [HK, '1.1', 30, undefined, '33.00'],
  [HK, '', 100, undefined, ''],
])('counts money in decimals: %s, %s × %i', (exchangeType, entrustPrice, entrustAmount, quote, money) => {
  expect(moneyOf(formOf({ exchangeType }, {}, { entrustPrice, entrustAmount }), quote)).toBe(money)
})

it.each([
  [null, 'plus', 100],
  [100, 'plus', 200],
  [150, 'plus', 200],
  [250, 'minus', 200],
  [200, 'minus', 100],
  [100, 'minus', 100],
  [50, 'minus', 100],
  [9_999_999_999, 'plus', 9_999_999_999],
] as const)('goes by whole lots: %s %s is %i', (quantity, direction, next) => {
  expect(nextQuantity(quantity, 100, direction)).toBe(next)
})
