import { onScopeDispose, watch, type Ref } from 'vue'
import { $bus } from '../core/session/bus'
import type { BookPick } from '../core/session/busEvents'
import { idOf } from '../core/session/stockId'
import type { StockChoice } from '../quote'
import { ENTRUST_TYPE, isCondition, isTwoWay } from '../trade'
import { middlePrice } from './marketPrices'
import { wholeLots, type Choices } from './orderForm'
import type { Held, OrderFormState } from './useOrderForm'
import type { TicketProps } from './useTicket'

/** Not "--", nor nought. */
const isPrice = (text: string | undefined): text is string => Number(text) > 0

const sideOf = ({ side }: StockChoice['trade'] = {}): Choices =>
  side ? { entrustType: side === 'buy' ? ENTRUST_TYPE.BUY : ENTRUST_TYPE.SELL } : {}

/** Begins an order with each choice of a stock, and takes in the figures that come from elsewhere for it. */
export function useHandOver(
  state: OrderFormState,
  props: TicketProps,
  newest: Readonly<Ref<StockChoice | undefined>>,
  onPick = () => {},
) {
  const { held, stockId, isOption, quote, lot, form, set, referencePrice } = state

  /** A price of another stock, which he chooses by the same click. */
  let offered: { stockId: string; price: string } | undefined

  const begin = (choice: StockChoice): Held => ({
    choice,
    filled: {},
    chosen: { entrustType: form.value.entrustType, ...sideOf(choice.trade) },
    isPosition: choice.trade?.isPosition,
    before: stockId.value ? { ...held.value, before: undefined, counting: undefined } : held.value,
  })
  /** The order that has made way for a search, unless the user has begun to fill in the next one. */
  function orderBefore() {
    const { chosen, before } = held.value
    const isTouched = Object.keys(chosen).some((name) => name !== 'entrustType')
    return stockId.value || isTouched ? undefined : before
  }

  function take(choice: StockChoice | undefined) {
    if (!choice) return // a ticket that is linked to no other panel any more
    const { text, stock, trade } = choice
    const isUnderWay = choice.id === held.value.choice?.id
    let before = orderBefore()
    // No order begins with what nobody can trade. Who has not searched it only looks at it, and the order stays.
    if (stock?.isTradable === false) {
      const none = { ...choice, stock: undefined, isMissing: true }
      if (text) take(none)
      else if (isUnderWay) held.value = before ?? begin(none)
      return
    }
    const id = stock ? idOf(stock) : ''

    /** He has turned to its stock on screen. Who searches it wants a new order. */
    const isOf = ({ choice }: Held) => !text && !!id && !!choice?.stock && idOf(choice.stock) === id
    while (before && !before.choice?.stock) before = before.before
    const order = before && isOf(before) ? before : held.value
    const isStill = choice.isBrought && order === held.value
    if (order === held.value && isUnderWay) order.choice = { ...choice, trade: order.choice!.trade }
    else if (text && !stockId.value)
      held.value = { ...held.value, choice, filled: {}, chosen: unsaid(held.value.chosen) }
    else if (!isOf(order) || (order.isSent && !isStill) || trade?.side || trade?.isPosition)
      held.value = begin(choice)
    else if (trade || order === before) held.value = goOn(order, choice)
    else order.choice = { ...choice, trade: order.choice!.trade }

    if (offered && (!id || id === offered.stockId)) set({ entrustPrice: offered.price })
    offered = undefined
  }

  /**
   * He has typed these for a code before it was found, if at all. Nobody can tell whether the next one is a better one or
   * another stock: neither they nor those of now go out before he has typed them again.
   */
  const unsaid = (chosen: Choices): Choices => ({
    ...chosen,
    ...('entrustPrice' in chosen && { entrustPrice: '' }),
    ...('entrustAmount' in chosen && { entrustAmount: null }),
  })

  /** Figures that the user has set himself stay, unless he names others. Prices of the ticket are those of now. */
  function goOn(
    { filled: { entrustAmount }, chosen, isPosition, counting, isSent }: Held,
    choice: StockChoice,
  ): Held {
    const { price, amount, ...trade } = choice.trade ?? {}
    const kept: Choices = { ...chosen, ...sideOf(trade) }
    if (isPrice(price)) for (const name of ['entrustPrice', 'priceGear'] as const) delete kept[name]
    if (amount || kept.entrustAmount === null) delete kept.entrustAmount
    if (kept.entrustPrice === '') delete kept.entrustPrice
    return {
      choice,
      chosen: kept,
      filled: { entrustAmount },
      isPosition,
      counting: amount ? undefined : counting,
      isSent,
    }
  }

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
    const { choice, filled } = held.value
    const { price, amount, isPosition } = choice?.trade ?? {}
    const least = isPosition ? 0 : lot.value // who holds less than a lot must not sell one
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
  if (!props.order) watch(newest, take, { immediate: true, flush: 'sync' })

  const takes = (pick: BookPick) => props.takesPick?.(pick) ?? true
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
}
