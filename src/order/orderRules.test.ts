import { expect, it } from 'vitest'
import { $bus } from '../core/session/bus'
import { EXCHANGE_TYPE } from '../trade'
import { formOf, type Choices } from './orderForm'
import { isShortSale } from './orderRules'

const BUY: Choices = { entrustType: 0 }
const SELL: Choices = { entrustType: 1 }

it.each([
  ['a buy of which nobody knows yet', BUY, {}, false],
  ['a buy that closes a short position', BUY, { shortCloseQty: 100 }, true],
  ['a buy of a stock that is not held', BUY, { shortCloseQty: 0 }, false],
  ['a sale from a position', SELL, { maxSellQty: 100, shortSellQty: 500 }, false],
  ['a sale without one', SELL, { maxSellQty: 0, shortSellQty: 500 }, true],
  ['a sale of which nobody knows yet', SELL, {}, false],
])('tells short sales from plain orders: %s', (_, chosen, quantities, isShort) => {
  $bus.fucCfgData.function = { order_us_short: true, order_limit_us: true }
  expect(isShortSale(formOf({ exchangeType: EXCHANGE_TYPE.US }, {}, chosen), quantities)).toBe(isShort)
  expect(isShortSale(formOf({ exchangeType: EXCHANGE_TYPE.HK }, {}, chosen), quantities)).toBe(false)
})
