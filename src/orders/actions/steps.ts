import { Decimal } from 'decimal.js'
import { makeI18n } from '../../core/texts/texts'
import type { QuoteRow } from '../../net/records/quoteRow'
import type { OrderRecord } from '../../net/trade/orderRecords'

const t = makeI18n({
  priceTooLow: ['改单价格已达最低', '改單價格已達最低', 'The price is as low as it can be'],
  quantityTooLow: [
    '改单数量不能小于等于成交数量',
    '改單數量不能小於等於成交數量',
    'The number of modified orders cannot be less than or equal to the transaction quantity',
  ],
})

export type Direction = 'minus' | 'plus'

type Amendment = { entrustPrice: number; entrustQty: number } | { fault: string }

/** Price steps where the quote names none, and of options, whose quote names that of its own price. */
function usualStep({ market, entrustPrice }: OrderRecord, direction: Direction): number {
  const isOption = market === 'OP'
  const [border, below, above] = isOption ? [3, 0.01, 0.05] : [1, 0.0001, 0.01]
  const isAbove = entrustPrice > border || (entrustPrice === border && direction === 'plus')
  return isAbove ? above : below
}

/** `qtyUnit` of a quote counts ten-thousandths. */
export function amendPrice(
  order: OrderRecord,
  direction: Direction,
  { qtyUnit }: Pick<QuoteRow, 'qtyUnit'>,
): Amendment {
  const step =
    qtyUnit && order.market !== 'OP'
      ? new Decimal(qtyUnit).div(10_000)
      : new Decimal(usualStep(order, direction))
  const price = new Decimal(order.entrustPrice)[direction](step)
  if (price.lt(step)) return { fault: t.priceTooLow }
  return { entrustPrice: price.toNumber(), entrustQty: order.entrustQty }
}

export function amendQuantity(
  order: OrderRecord,
  direction: Direction,
  { trdUnit }: Pick<QuoteRow, 'trdUnit'>,
): Amendment {
  const quantity = new Decimal(order.entrustQty)[direction](trdUnit || 1)
  if (quantity.lte(order.businessQty || 0)) return { fault: t.quantityTooLow }
  return { entrustPrice: order.entrustPrice, entrustQty: quantity.toNumber() }
}
