import { onScopeDispose, watch } from 'vue'
import { $bus } from '../core/session/bus'
import type { BookPick } from '../core/session/busEvents'
import { idOf } from '../core/session/stockId'
import type { StockChoice } from '../quote'
import { isCondition, isTwoWay } from '../trade'
import { isPrice } from './beginOrGoOn'
import { middlePrice } from './marketPrices'
import { wholeLots, type Choices } from './orderForm'
import type { OrderFormState } from './useOrderForm'
import type { TicketProps } from './useTicket'

/** Figures that are not typed: those with which an order begins, and those clicked in an order book. */
export function useGivenFigures(state: OrderFormState, props: TicketProps, onPick = () => {}) {
  const { held, stockId, isOption, quote, lot, form, set, referencePrice } = state

  /** With which an order begins now. */
  function pricesOfNow(): Choices {
    const price = referencePrice(held.value.isPosition ? 'bidPrice' : 'askPrice')
    const entrustPrice = isOption.value ? middlePrice(quote.value) : price
    return { entrustPrice, conditionPrice: price, stopPrice: price }
  }
  const isFilled = () => 'entrustPrice' in held.value.filled

  /** Triggers stand at the market of when their condition is chosen. In a two-way one the price is a trigger too. */
  watch(
    () => form.value.entrustProp,
    (type) => {
      if (!isCondition(type) || !isFilled()) return
      const { entrustPrice, ...triggers } = pricesOfNow()
      Object.assign(held.value.filled, triggers, isTwoWay(type) && { entrustPrice })
    },
  )

  /** With the first quote of a stock its order has a price and a quantity. */
  function fill() {
    const { trade, filled } = held.value
    const { price, amount, isPosition } = trade ?? {}
    const least = isPosition ? 0 : lot.value // of less than a lot none is sold
    held.value.filled = {
      ...pricesOfNow(),
      ...(isPrice(price) && { entrustPrice: price }),
      entrustAmount: amount
        ? Math.max(wholeLots(amount, lot.value), least)
        : (filled.entrustAmount ?? (isOption.value ? 1 : lot.value)),
    }
  }
  watch(
    () => quote.value && held.value,
    (ready) => ready && !isFilled() && fill(),
    { flush: 'sync' },
  )

  const takes = (pick: BookPick) => props.takesPick?.(pick) ?? true
  /** A price of another stock, which the user chooses by the same click. */
  let offered: { stockId: string; price: string } | undefined
  function takeOffered(stock: StockChoice['stock']) {
    if (offered && (!stock || idOf(stock) === offered.stockId)) set({ entrustPrice: offered.price })
    offered = undefined
  }
  onScopeDispose(
    $bus.$on('SET_TRADE_PRICE', (picked) => {
      if (!takes(picked)) return
      if (picked.stockId === stockId.value) {
        set({ entrustPrice: picked.price })
        onPick()
      } else {
        offered = picked
        setTimeout(() => (offered = undefined), 10)
      }
    }),
  )
  onScopeDispose(
    $bus.$on('SET_TRADE_AMOUNT', (picked) => {
      if (picked.stockId !== stockId.value || !takes(picked) || !lot.value) return
      set({ entrustAmount: Math.max(wholeLots(picked.amount, lot.value), lot.value) })
      onPick()
    }),
  )

  return { takeOffered }
}
