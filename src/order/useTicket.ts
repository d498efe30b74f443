import { computed, inject, onScopeDispose, provide, ref, watch, type InjectionKey } from 'vue'
import { $bus } from '../core/bus'
import { idOf } from '../core/stockId'
import { feedOf, hasQuotes } from '../net/quoteFeeds'
import type { StockName } from '../net/quoteRow'
import type { OrderRecord } from '../net/trade/orderRecords'
import { tradeApi } from '../net/tradeApi'
import { useAnswer } from '../net/useAnswer'
import { useFullQuote } from '../quote'
import {
  ENTRUST_TYPE,
  EXCHANGE_TYPE,
  getPriceByKey,
  MARKET_TO_EXCHANGE_TYPE,
  PRICE_GEAR,
  stockIdOf,
  stockOf,
  tradeMarketOf,
  tradeSwitches,
} from '../trade'
import { followedPrice, middlePrice } from './marketPrices'
import { formOf, hasPrice, placedType, wholeLots, type Choices, type Scene } from './orderForm'
import { useMaxQuantities } from './useMaxQuantities'

/** What a host hands to the ticket. */
export interface TicketProps {
  /** The stock to trade. A new record is taken in unless the ticket has that stock already. */
  stock?: StockName
  /** The order to amend; without one the ticket places new orders. It never changes. */
  order?: OrderRecord
  /** Quantity for the stock that is taken in next, or for the position that is to be sold. */
  amount?: number | null
  /** Price for the stock on screen, or for the one that is being loaded. */
  propsPrice?: string
  /** Price with which every stock begins. */
  tradePrice?: string
  initTradeSide?: 'buy' | 'sell'
  /** Price with which an option begins, once for each value. */
  initTradePrice?: number
  /** The ticket stands in the fast-trade window, which chooses the stock. */
  isFastTrade?: boolean
}

export interface TicketEvents {
  /** The ticket has taken in a stock. */
  stockChange: [stock: StockName]
  /** `amount` is used up. */
  clearAmount: []
  /** The user has emptied the ticket. */
  resetSelectStock: []
  /** An order was placed. */
  success: []
}

export type TicketEmit = <E extends keyof TicketEvents>(event: E, ...payload: TicketEvents[E]) => void

const isPrice = (text: string | undefined): text is string => !!text && text !== '--'

/** The state of a ticket, which belongs to the stock on screen: with another one nothing of it is left. */
export function createTicket(props: TicketProps, emit: TicketEmit) {
  const held = ref<{ stock?: StockName; filled: Choices; chosen: Choices }>({ filled: {}, chosen: {} })

  const stock = computed(() => held.value.stock)
  const stockId = computed(() => (stock.value ? idOf(stock.value) : ''))
  const market = computed(() => stock.value?.market)
  const exchangeType = computed(() => MARKET_TO_EXCHANGE_TYPE[market.value ?? ''])
  const isOption = computed(() => exchangeType.value === EXCHANGE_TYPE.USOP)
  const { quote } = useFullQuote(() => stockId.value, { realTimeFlag: true })
  /** Shares of a lot; 0 before there is a quote. */
  const lot = computed(() => (quote.value ? quote.value.trdUnit || 1 : 0))

  const isGrey = computed(() =>
    $bus.greyList.some(
      ({ stockCode, exchangeType }) => exchangeType.toLowerCase() + stockCode === stockId.value,
    ),
  )
  const { answer: isNightStock } = useAnswer(
    () => (market.value === 'us' && tradeSwitches().order_nighttrading_us ? stock.value!.symbol : undefined),
    async (symbol) => {
      const { list } = await tradeApi.stockListBasicInfo({ market: 'US', codes: [symbol] })
      return !!list[0]?.supportNightSession
    },
  )

  const scene = computed<Scene>(() => ({
    stock: stock.value,
    quote: quote.value,
    exchangeType: exchangeType.value,
    isGrey: isGrey.value,
    isNightStock: isNightStock.value,
    order: props.order,
  }))
  const form = computed(() => formOf(scene.value, held.value.filled, held.value.chosen))

  const { quantities, renew: renewQuantities } = useMaxQuantities(
    () => {
      if (props.order) return { orderId: props.order.orderId }
      const tradeMarket = tradeMarketOf(exchangeType.value)
      return tradeMarket && { market: tradeMarket, symbol: stock.value!.symbol }
    },
    () => (placedType(form.value) === 'MKT' ? 0 : form.value.entrustPrice),
  )

  /** The position that the user wants to sell. */
  const position = ref<string>()
  /** The price that an order begins with. */
  const referencePrice = () => getPriceByKey(quote.value, position.value ? 'bidPrice' : 'askPrice') ?? ''

  /** Does what the user wants; the form follows. */
  function set(part: Choices) {
    const { chosen } = held.value
    Object.assign(chosen, part)
    if ('entrustPrice' in part) chosen.priceGear = PRICE_GEAR.own
    if (!('entrustProp' in part || 'entrustProp_sub' in part)) return
    // What a type has ruled out does not come back by itself with the next one.
    const { entrustProp_sub, orderType, sessionType, entrustPrice } = form.value
    Object.assign(chosen, { entrustProp_sub, orderType, sessionType })
    if (!entrustPrice && hasPrice(form.value)) chosen.entrustPrice = referencePrice()
  }

  /** Lets the price follow the market, or sets it to where the market is. */
  function changePriceGear(gear: number) {
    if (gear !== PRICE_GEAR.own) set({ priceGear: gear })
    else set({ entrustPrice: isOption.value ? middlePrice(quote.value) : followedPrice(gear, quote.value) })
  }
  /** Only live prices are followed. */
  const canFollow = computed(
    () => !!market.value && hasQuotes(market.value) && feedOf(market.value, false) === 'pushed',
  )
  watch(canFollow, (can) => {
    if (!can && form.value.priceGear !== PRICE_GEAR.own) set({ entrustPrice: form.value.entrustPrice })
  })

  /** Begins an order for a stock. */
  function take(next: StockName) {
    if (position.value && position.value !== idOf(next)) {
      position.value = undefined
      if (props.amount) emit('clearAmount')
    }
    held.value = { stock: next, filled: {}, chosen: sideToBegin() }
    emit('stockChange', next)
  }
  const sideToBegin = (): Choices =>
    props.initTradeSide
      ? { entrustType: props.initTradeSide === 'buy' ? ENTRUST_TYPE.BUY : ENTRUST_TYPE.SELL }
      : {}

  function reset() {
    if (props.isFastTrade) return renewQuantities()
    held.value = { filled: {}, chosen: {} }
    emit('resetSelectStock')
  }

  let isInitPriceUsed = false
  watch(
    () => props.initTradePrice,
    () => (isInitPriceUsed = false),
  )
  let waitingPrice: string | undefined

  /** The first quote of a stock fills in what the user has not. */
  function fill() {
    const price = referencePrice()
    const filled: Choices = { entrustPrice: price, conditionPrice: price, stopPrice: price }
    if (isOption.value) {
      const isGiven = props.initTradePrice !== undefined && !isInitPriceUsed
      filled.entrustPrice = isGiven ? String(props.initTradePrice) : middlePrice(quote.value)
      isInitPriceUsed = true
    }
    const handed = [props.tradePrice, waitingPrice].find(isPrice)
    waitingPrice = undefined
    if (handed) filled.entrustPrice = handed

    filled.entrustAmount = isOption.value ? 1 : lot.value
    if (props.amount && (!position.value || position.value === stockId.value)) {
      filled.entrustAmount = wholeLots(props.amount, lot.value)
      emit('clearAmount')
    }
    held.value.filled = filled
  }
  const isFilled = () => 'entrustAmount' in held.value.filled

  if (props.order) {
    const { symbolName, entrustPrice, entrustQty } = props.order
    const filled = { entrustPrice: String(entrustPrice), entrustAmount: entrustQty }
    held.value = { stock: { ...stockOf(props.order), name: symbolName }, filled, chosen: {} }
  } else {
    watch(
      () => quote.value && held.value,
      (ready) => ready && !isFilled() && fill(),
      { flush: 'sync' },
    )
    watch(
      () => props.stock,
      (next) => next?.symbol && idOf(next) !== stockId.value && take(next),
      { immediate: true },
    )
    watch(
      () => props.propsPrice,
      (price) => {
        if (!isPrice(price)) return
        if (isFilled()) set({ entrustPrice: price })
        else waitingPrice = price
      },
      { immediate: true },
    )
    watch([() => props.amount, position], ([amount, id]) => {
      if (!amount || id !== stockId.value || !isFilled()) return
      set({ entrustAmount: wholeLots(amount, lot.value) })
      emit('clearAmount')
    })
  }

  const sell = (one: StockName) => void (position.value = stockIdOf(one))
  $bus.$on('hold-stock-trade', sell)
  onScopeDispose(() => $bus.$off('hold-stock-trade', sell))

  const ticket = {
    props,
    stock,
    stockId,
    market,
    isOption,
    quote,
    lot,
    scene,
    form,
    quantities,
    renewQuantities,
    canFollow,
    set,
    changePriceGear,
    take,
    reset,
  }
  provide(KEY, ticket)
  return ticket
}

export type Ticket = ReturnType<typeof createTicket>

const KEY: InjectionKey<Ticket> = Symbol('ticket')

/** The ticket in which a row stands. */
export function useTicket(): Ticket {
  return inject(KEY)!
}
