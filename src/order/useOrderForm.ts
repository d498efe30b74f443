import { computed, ref, watch } from 'vue'
import { formatNumberComma } from '../core/numbers'
import { idOf } from '../core/session/stockId'
import { feedOf } from '../net/quotes/quoteFeeds'
import type { AnyOrderRecord } from '../net/trade/orderRecords'
import { tradeApi } from '../net/trade/tradeApi'
import { useAnswer } from '../net/asking/useAnswer'
import { currencyOf, useFullQuote } from '../quote'
import {
  EXCHANGE_TYPE,
  getPriceByKey,
  isSellOnly,
  isTwoWay,
  MARKET_TO_EXCHANGE_TYPE,
  PRICE_GEAR,
  tradeMarketOf,
  tradeSwitches,
} from '../trade'
import type { Held } from './beginOrGoOn'
import { followedPrice, middlePrice } from './marketPrices'
import { formOf, hasPrice, moneyOf, type Choices, type Scene } from './orderForm'
import { hasSessionChoice, isShortSale } from './orderRules'
import type { Draft } from './submit/draft'
import { useIsGrey } from './useIsGrey'
import { useMaxQuantities } from './useMaxQuantities'

export function useOrderForm(order: AnyOrderRecord | undefined) {
  const held = ref<Held>({ filled: {}, chosen: {} })
  const stock = computed(() => held.value.choice?.stock)
  const stockId = computed(() => (stock.value ? idOf(stock.value) : ''))
  const market = computed(() => stock.value?.market)
  const exchangeType = computed(() => MARKET_TO_EXCHANGE_TYPE[market.value ?? ''])
  const isOption = computed(() => exchangeType.value === EXCHANGE_TYPE.USOP)

  const { quote: row } = useFullQuote(() => stockId.value, { realTimeFlag: true })
  /** A stock that comes back has but its name at first: no order begins from that. */
  const quote = computed(() => (row.value?._fetch_type ? row.value : undefined))
  /** Shares of a lot, which may come as text; 0 before there is a quote. */
  const lot = computed(() => (quote.value ? Number(quote.value.trdUnit) || 1 : 0))

  const { isGrey, settleGrey } = useIsGrey(stock, quote)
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
    order,
  }))
  const form = computed(() => {
    const { filled, chosen, counting } = held.value
    return formOf(scene.value, filled, counting ? { ...chosen, entrustAmount: null } : chosen)
  })

  const maxQuantities = useMaxQuantities(
    () => {
      if (order) return { orderId: order.orderId }
      const tradeMarket = tradeMarketOf(exchangeType.value)
      return tradeMarket && { market: tradeMarket, symbol: stock.value!.symbol }
    },
    () => (hasPrice(form.value) ? form.value.entrustPrice : 0),
  )

  const { quantities } = maxQuantities

  const draft = computed<Draft>(() => ({
    ...form.value,
    currency: currencyOf(market.value) ?? '',
    money: moneyOf(form.value, quote.value),
    isGrey: isGrey.value,
    isShort: isShortSale(form.value, maxQuantities.known.value),
    hasSession: hasSessionChoice(form.value, quote.value),
    quantities: quantities.value,
  }))
  /** What the order comes to, for the user. */
  const money = computed(() => formatNumberComma(draft.value.money, { minDecimal: 2, def: '--' }))
  const isBuyRefused = computed(() => isTwoWay(form.value.entrustProp) || isSellOnly(quote.value))

  /** The price with which an order begins: that of the other side. */
  const referencePrice = (key: 'bidPrice' | 'askPrice' = 'askPrice') => getPriceByKey(quote.value, key) ?? ''

  /** Does what the user wants; the form follows. */
  function set(part: Choices) {
    const { chosen } = held.value
    Object.assign(chosen, part)
    if (!('entrustType' in part)) held.value.isSent = false
    if ('entrustPrice' in part) chosen.priceGear = PRICE_GEAR.own
    if ('entrustAmount' in part) held.value.counting = undefined
    if (!('entrustProp' in part || 'entrustProp_sub' in part)) return
    // What a type has ruled out does not come back by itself with the next one.
    const { entrustProp_sub, orderType, sessionType, entrustPrice } = form.value
    Object.assign(chosen, { entrustProp_sub, orderType, sessionType })
    if (!entrustPrice && quote.value && hasPrice(form.value)) chosen.entrustPrice = referencePrice()
  }

  /** Lets the price follow the market, or sets it to where the market is. */
  function changePriceGear(gear: number) {
    if (gear !== PRICE_GEAR.own) set({ priceGear: gear })
    else set({ entrustPrice: isOption.value ? middlePrice(quote.value) : followedPrice(gear, quote.value) })
  }
  /** Only live prices are followed, and never by a price that triggers. */
  const canFollow = computed(
    () => !!market.value && feedOf(market.value, false) === 'pushed' && !isTwoWay(form.value.entrustProp),
  )
  watch(canFollow, (can) => {
    if (!can && form.value.priceGear !== PRICE_GEAR.own) set({ entrustPrice: form.value.entrustPrice })
  })

  return {
    held,
    stock,
    stockId,
    market,
    isOption,
    quote,
    lot,
    scene,
    form,
    draft,
    money,
    settleGrey,
    maxQuantities,
    quantities,
    isBuyRefused,
    canFollow,
    referencePrice,
    set,
    changePriceGear,
  }
}

export type OrderFormState = ReturnType<typeof useOrderForm>
