import { onScopeDispose, ref, watch } from 'vue'
import { $bus } from '../core/bus'
import type { BusEvents } from '../core/busEvents'
import { idOf } from '../core/stockId'
import type { StockName } from '../net/quoteRow'
import { ENTRUST_TYPE, exactPrice, isCondition, isTwoWay, stockIdOf, writePrice } from '../trade'
import { middlePrice } from './marketPrices'
import { wholeLots, type Choices } from './orderForm'
import { hears } from './orderRules'
import type { OrderFormState } from './useOrderForm'
import type { TicketEmit, TicketProps } from './useTicket'

/** Not "--", nor nought. */
const isPrice = (text: string | undefined): text is string => Number(text) > 0

const sideOf = (side: 'buy' | 'sell') => (side === 'buy' ? ENTRUST_TYPE.BUY : ENTRUST_TYPE.SELL)

/** Takes in stocks, and what hosts and other panels hand over for them: prices, quantities, a position to sell. */
export function useHandOver(state: OrderFormState, props: TicketProps, emit: TicketEmit) {
  const { held, stockId, isOption, quote, lot, set, referencePrice } = state

  /** The position that is to be sold. All tickets hear of it: the one that is to sell it gets its quantity too. */
  const position = ref<string>()
  let announced: string | undefined
  const notePosition = () => void (props.amount && (position.value = announced))
  watch(() => props.amount, notePosition, { flush: 'sync' })
  /** Came before its stock was loaded, and is for no other. */
  let waitingPrice: { stockId: string; price: string } | undefined
  const keepPrice = (id: string, price: string | undefined) =>
    void (waitingPrice = isPrice(price) ? { stockId: id, price } : undefined)
  const isFilled = () => 'entrustAmount' in held.value.filled

  const initialSide = (): Choices => (props.initTradeSide ? { entrustType: sideOf(props.initTradeSide) } : {})

  /** Begins an order in a stock. */
  function take(stock: StockName) {
    if (position.value && position.value !== idOf(stock)) {
      position.value = undefined
      if (props.amount) emit('clearAmount') // it was for the position
    }
    if (waitingPrice?.stockId !== idOf(stock)) waitingPrice = undefined
    held.value = { stock, filled: {}, chosen: initialSide() }
    emit('stockChange', stock)
  }

  function reset() {
    if (props.isFastTrade) return state.maxQuantities.renew()
    held.value = { filled: {}, chosen: {} }
    emit('resetSelectStock')
  }

  /** With which an order begins now. */
  function pricesOfNow(): Choices {
    const price = referencePrice(position.value ? 'bidPrice' : 'askPrice')
    const entrustPrice = isOption.value ? middlePrice(quote.value) : price
    return { entrustPrice, conditionPrice: price, stopPrice: price }
  }

  /** The user wants to trade the ticket's stock once more, maybe hours later. Prices that he has set himself stay. */
  function renewPrices() {
    if (quote.value && isFilled()) Object.assign(held.value.filled, pricesOfNow())
  }

  /** Triggers stand at the market of when their condition is chosen. In a two-way one the price is a trigger too. */
  watch(
    () => state.form.value.entrustProp,
    (type) => {
      if (!isCondition(type) || !isFilled()) return
      const { entrustPrice, ...triggers } = pricesOfNow()
      Object.assign(held.value.filled, triggers, isTwoWay(type) && { entrustPrice })
    },
  )

  /** With the first quote of a stock its order has a price and a quantity. */
  function fill() {
    const filled = pricesOfNow()
    if (waitingPrice?.stockId === stockId.value) {
      filled.entrustPrice = waitingPrice.price
      waitingPrice = undefined // by the next order it has grown old
    }

    filled.entrustAmount = isOption.value ? 1 : lot.value
    if (props.amount && (!position.value || position.value === stockId.value)) {
      filled.entrustAmount = wholeLots(props.amount, lot.value)
      emit('clearAmount')
    }
    held.value.filled = filled
  }

  watch(
    () => quote.value && held.value,
    (ready) => ready && !isFilled() && fill(),
    { flush: 'sync' },
  )
  if (props.stock) keepPrice(idOf(props.stock), props.initTradePrice)
  watch(
    () => (props.order ? undefined : props.stock),
    (stock) => stock?.symbol && idOf(stock) !== stockId.value && take(stock),
    { immediate: true },
  )
  watch(
    () => props.propsPrice,
    (price) => {
      if (!isPrice(price)) return
      if (isFilled()) set({ entrustPrice: price })
      else keepPrice(stockId.value, price)
    },
    { immediate: true },
  )
  watch([() => props.amount, position], ([amount, id]) => {
    if (!amount || id !== stockId.value || !isFilled()) return
    set({ entrustAmount: wholeLots(amount, lot.value) })
    emit('clearAmount')
  })

  const isMine = ({ stockId: id, groupOrder }: { stockId: string; groupOrder?: number }) =>
    id === stockId.value && hears(props.customerPageGroupOrder, groupOrder)
  const handlers: Partial<{ [E in keyof BusEvents]: (payload: BusEvents[E]) => void }> = {
    SET_TRADE_PRICE(picked) {
      if (!isMine(picked) || !quote.value) return // only its quote tells what the number stands for
      const price = exactPrice(picked.price, quote.value.priceBase)
      if (price) set({ entrustPrice: writePrice(price, quote.value.market) })
    },
    SET_TRADE_AMOUNT(picked) {
      if (isMine(picked) && lot.value)
        set({ entrustAmount: Math.max(wholeLots(picked.amount, lot.value), lot.value) })
    },
    'option-trade'({ stockId: id, tradeSide, price }) {
      // Its host hands over another option together with the side.
      if (id !== stockId.value) return keepPrice(id, price)
      renewPrices()
      set({ entrustType: sideOf(tradeSide), ...(isPrice(price) && { entrustPrice: price }) })
    },
    'hold-stock-trade'(held) {
      announced = stockIdOf(held)
      notePosition()
    },
  }
  for (const [event, handler] of Object.entries(handlers)) {
    $bus.$on(event as keyof BusEvents, handler as () => void)
    onScopeDispose(() => $bus.$off(event as keyof BusEvents, handler as () => void))
  }

  return { take, reset, renewPrices }
}
