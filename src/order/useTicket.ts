import { computed, inject, onScopeDispose, provide, watch, type InjectionKey, type Ref } from 'vue'
import type { BookPick } from '../core/session/busEvents'
import type { AnyOrderRecord } from '../net/trade/orderRecords'
import { $t, type Text } from '../core/texts/texts'
import { PATIENCE, waitAtMost } from '../core/timing'
import { choiceTexts, isSearched, newChoice, typedCode, type StockChoice } from '../quote'
import { stockOf } from '../trade'
import { $message } from '../ui/dialogs/toast'
import { beginOrGoOn } from './beginOrGoOn'
import { wholeLots } from './orderForm'
import { isShortSale } from './orderRules'
import type { Draft } from './submit/draft'
import { useGivenFigures } from './useGivenFigures'
import type { Tradable } from './useMaxQuantities'
import { useOrderForm } from './useOrderForm'

/** What a host hands to the ticket, beside the choice of its stock. */
export interface TicketProps {
  /** The order to amend, as it stands now; without one the ticket places new orders. It never becomes another. */
  order?: AnyOrderRecord
  /** The ticket stands in the fast-trade window, which chooses the stock. */
  isFastTrade?: boolean
  /** Whether it is this ticket that takes what was clicked in an order book. */
  takesPick?: (pick: BookPick) => boolean
}

const LESS_THAN_A_LOT: Text = [
  '选择的委托数量不足一手，请重新选择',
  '選擇的委託數量不足一手，請重新選擇',
  'Quantity of shares is less than one board lot,please select again',
]

const UNKNOWN: Text = [
  '暂时查不到可交易数量，请稍后再试',
  '暫時查不到可交易數量，請稍後再試',
  'How much you can trade is not known at the moment, please try again later',
]

/** The state of a ticket, for the ticket itself; its rows take it from `useTicket`. `choice`: see `StockTrade`. */
export function createTicket(props: TicketProps, choice: Ref<StockChoice | undefined>, onPick?: () => void) {
  const state = useOrderForm(props.order)
  const { held, form, lot, set } = state
  const { isCurrent, bringUpToDate } = state.maxQuantities
  const { takeOffered } = useGivenFigures(state, props, onPick)

  function take(made: StockChoice | undefined) {
    if (!made) return // a ticket that is linked to no other panel any more
    held.value = beginOrGoOn(made, held.value)
    if (made.stock?.isTradable !== false) takeOffered(made.stock)
  }
  if (!props.order) watch(choice, take, { immediate: true, flush: 'sync' })
  else held.value.choice = newChoice({ stock: { ...stockOf(props.order), name: props.order.symbolName } })
  function reset() {
    if (props.isFastTrade) return state.maxQuantities.renew()
    choice.value = undefined
    held.value = { filled: {}, chosen: {} }
  }

  // It may be amended elsewhere: what the user leaves as it is must not be taken back.
  watch(
    () => props.order,
    (order) => {
      if (!order) return
      const { entrustPrice, entrustQty } = order
      held.value.filled = { entrustPrice: String(entrustPrice ?? ''), entrustAmount: entrustQty }
    },
    { immediate: true },
  )

  /** Takes a quantity in whole lots. Tells whether that comes to any. */
  function pickQuantity(quantity: number, tooLittle = LESS_THAN_A_LOT): boolean {
    if (!lot.value && state.stock.value && !props.order) {
      // The order begins with it, once its lot is known.
      delete held.value.chosen.entrustAmount
      held.value.trade = { ...held.value.trade, amount: quantity, isPosition: false }
    }
    if (!lot.value) return false
    const entrustAmount = wholeLots(quantity, lot.value)
    if (entrustAmount >= lot.value) set({ entrustAmount })
    else $message($t(tooLittle))
    return entrustAmount >= lot.value
  }

  /**
   * Takes a part of what the account can trade now; `figure` may depend on what the broker says. A quantity that the
   * user enters before that is known goes before it, and another stock has nothing to do with it: then the answer is
   * undefined, else whether it comes to any.
   */
  async function pickPart(figure: () => Tradable, ratio = 1, tooLittle?: Text): Promise<boolean | undefined> {
    held.value.counting = undefined
    if (!lot.value) {
      if (state.stock.value) $message($t(UNKNOWN)) // without a quote there is no price at which it would be
      return false
    }
    const pick = () => pickQuantity((state.quantities.value[figure()] ?? 0) * ratio, tooLittle)
    if (isCurrent(figure())) return pick()

    const isWanted = () => held.value.counting === counting
    const counting = waitAtMost(PATIENCE, bringUpToDate(figure, isWanted)).then(
      (isKnown): boolean | undefined => {
        if (!isWanted()) return undefined
        held.value.counting = undefined
        if (isKnown) return pick()
        $message($t(UNKNOWN))
        return false
      },
    )
    held.value.counting = counting
    return counting
  }
  onScopeDispose(() => void (held.value.counting = undefined))

  /** The order of a press, with whether it sells short or buys back: trades that the ticket has yet to learn of decide. */
  async function settleShortSale(order: Draft): Promise<Draft> {
    const { known } = state.maxQuantities
    const { shortSellQty, shortCloseQty } = known.value
    if (!shortSellQty && !shortCloseQty) return order
    const isWanted = () => form.value.stockCode === order.stockCode
    const isKnown = await waitAtMost(
      PATIENCE,
      bringUpToDate(() => 'maxSellQty', isWanted),
    )
    return isKnown ? { ...order, isShort: isShortSale(order, known.value) } : order
  }

  const isLoading = computed(() => isSearched(held.value.choice))
  /** A press on + or − is for a figure that has not come yet. */
  function sayUnready() {
    if (isSettled() && !lot.value && form.value.stockCode) $message($t(choiceTexts.searched))
  }
  /** Whether the ticket has the stock that the user has chosen last. If not, nothing is ordered, and he is told why. */
  function isSettled() {
    const { typed, searched, missing } = choiceTexts
    const reason =
      (typedCode.value && typed) || (isLoading.value && searched) || (held.value.choice?.isMissing && missing)
    if (reason) $message($t(reason))
    return !reason
  }

  const actions = { reset, pickQuantity, pickPart, settleShortSale, isSettled, sayUnready }
  const ticket = { ...state, props, choice, isLoading, ...actions }
  provide(KEY, ticket)
  return ticket
}

export type Ticket = ReturnType<typeof createTicket>

const KEY: InjectionKey<Ticket> = Symbol('ticket')

/** The ticket in which a row stands. */
export const useTicket = (): Ticket => inject(KEY)!
