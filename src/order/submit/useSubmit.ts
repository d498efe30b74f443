import { h, ref } from 'vue'
import { useRoute } from 'vue-router'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { postToHostPage } from '../../core/platform/hostPage'
import { QUICK } from '../../core/timing'
import { playBeep } from '../../core/environment/playBeep'
import { $t, makeI18n } from '../../core/texts/texts'
import { configApi } from '../../net/calls/configApi'
import { failureText } from '../../net/http/httpClient'
import { tradeApi } from '../../net/trade/tradeApi'
import { choiceTexts, typedCode } from '../../quote'
import {
  carryOut,
  CONDITION_UNKNOWN,
  ENTRUST_TYPE,
  isCondition,
  REQUIRED_FIELDS,
  REQUIRED_FIELDS_WITH_PRICE,
  tellOrderAmended,
  reloadOrders,
  unLock,
  type EntrustType,
} from '../../trade'
import { $confirm } from '../../ui/dialogs/messageBox'
import { $message } from '../../ui/dialogs/toast'
import { whileShown } from '../../ui/whileShown'
import ConfirmList from '../confirm/ConfirmList.vue'
import { confirmationOf } from '../confirm/confirmLines'
import { openOrderConfirm } from '../confirm/openOrderConfirm'
import { hasPrice, placedType, type Choices } from '../orderForm'
import { triggersOf } from '../orderRules'
import { ticketTexts } from '../texts'
import type { Ticket } from '../useTicket'
import { acceptsGreyMarket, discloseNightRisk } from './disclosures'
import { requestOf, type Draft } from './draft'
import { showRefusal } from './refusals'

const t = makeI18n({
  notTradable: ['暂不支持交易', '暫不支持交易', 'Transaction not supported'],
  noPrice: ['价格不能为0', '價格不能為0', 'The price cannot be 0'],
  noQuantity: ['数量不能为0', '數量不能為0', 'The quantity cannot be 0'],
  noType: ['请选择订单类型', '請選擇訂單類型', 'Please select the order type'],
  missing: [
    (field: string) => `请输入${field}后,再次进行交易`,
    (field: string) => `請輸入${field}後,再次進行交易`,
    (field: string) => `Please enter ${field},to trade Again`,
  ],
  confirmBuy: ['确定买入', '確認買入', 'Confirm Buy'],
  confirmSell: ['确定卖出', '確認賣出', 'Confirm Sell'],
  consent: ['温馨提示', '溫馨提示', 'Remark'],
  submitAnyway: ['继续提交', '繼續提交', 'Continue'],
  placed: ['提交成功', '提交成功', 'Submission Successful'],
  amended: ['修改成功', '修改成功', 'Edited successfully'],
  notPlaced: [
    '委托未提交，请重新下单',
    '委託未提交，請重新下單',
    'The order was not placed. Please place it again',
  ],
  busy: [
    '上一笔委托仍在提交，本次未提交',
    '上一筆委託仍在提交，本次未提交',
    'The order before is still being placed. This one was not placed',
  ],
  twice: ['重复操作，未再次提交', '重複操作，未再次提交', 'Pressed twice. No second order was placed'],
})

/** The host page shows for so long that an amendment has succeeded. */
const CLOSE_DELAY = 2000

/**
 * What the broker had to say of orders that the user gave up for it, in whichever ticket. He takes the same one once
 * more for consent.
 */
const declined = new Map<string, string>()

/**
 * From the press of a button to what the broker says. What the ticket shows at the press is what is confirmed and
 * sent, whatever happens to the form meanwhile. Until that has come to its end, further presses place nothing.
 * `search`: whether the user is typing a code in this ticket, and how he leaves it for the next field.
 */
export function useSubmit(
  ticket: Ticket,
  onPlaced: () => void,
  search: { isHere: () => boolean; leave: () => Promise<void> },
) {
  const { held, stockId, form, quote, draft, isSettled, isBuyRefused, set } = ticket
  const route = useRoute()
  const isBusy = ref(false)

  const unlessBusy = <Args extends unknown[]>(step: (...args: Args) => Promise<unknown>) =>
    async function (...args: Args) {
      // What is said of the order before must not pass for the fate of this one.
      if (isBusy.value) return $message({ message: t.busy, type: 'warning' })
      isBusy.value = true
      try {
        await step(...args)
      } catch (error) {
        console.warn('order', error) // the user gave up, or was told why
      } finally {
        isBusy.value = false
      }
    }

  /** `fill` works the quantity out first, and tells whether there is any. */
  const place = unlessBusy(async (side: EntrustType, fill?: () => Promise<boolean | undefined>) => {
    if (search.isHere() && hasTypedCode()) return chooseTypedCode()
    if (!isSettled()) return
    if (isRepeated(side)) return $message(t.twice)

    fill ??= awaitedQuantity()
    if (fill && !stockId.value) return $message(t.missing(REQUIRED_FIELDS[0].cn))
    if (fill && !(await settleQuantity(fill))) return
    if (isLocked()) return unLock()
    await lookUp(ticket.settleGrey)
    if (form.value.entrustProp === 'LMT-NIGHT' && !$bus.ignoreNightConfirm) return discloseNightRisk()
    const fault = findFault(side)
    if (fault) return $message(fault)

    set({ entrustType: side })
    const order = await lookUp(() => ticket.settleShortSale(draft.value))
    if (order.isGrey && !(await mayTradeGrey())) return
    if (!$env.isQuelvar) learnConsentRules()
    await ask(order)
    const outcome = await send(order)
    if (outcome.result === 'refused') return showRefusal(outcome.code, outcome.message)
    if (outcome.result !== 'accepted') return
    $message(t.placed)
    reloadOrders()
    onPlaced()
    playBeep('settings_beep_order')
  })

  /** A code is not chosen yet. One that was not found before does not count. */
  function hasTypedCode() {
    const { choice } = held.value
    return !!typedCode.value && !(choice?.isMissing && choice.text === typedCode.value)
  }
  /** As a click into the next field does. Nothing is ordered before the user has seen what that would be. */
  async function chooseTypedCode() {
    await search.leave()
    if (isSettled()) $message(t.notPlaced)
  }

  let last = { side: ENTRUST_TYPE.BUY as EntrustType, at: -Infinity }
  /** The same order again, so soon that the finger has pressed twice. */
  const isRepeated = (side: EntrustType) =>
    !!held.value.isSent && side === last.side && performance.now() - last.at < QUICK

  let isLeft = false
  whileShown(
    () => (isLeft = false),
    () => (isLeft = true),
  )
  /**
   * If the user changes the order on screen, or leaves it, before all is looked up for it, it is not placed, and he is
   * told so. `own`: what the look-up itself may set.
   */
  function rememberOrder(own: Choices = {}) {
    const order = () => {
      const { filled, chosen } = held.value
      return JSON.stringify([isLeft, held.value.choice?.id, filled, { ...chosen, ...own }])
    }
    const before = order()
    return function checkOrder() {
      if (order() === before) return
      $message(t.notPlaced)
      throw new Error('changed')
    }
  }
  async function lookUp<Found>(find: () => Promise<Found>, own?: Choices): Promise<Found> {
    const checkOrder = rememberOrder(own)
    const found = await find()
    checkOrder()
    return found
  }

  /** An order waits for the quantity that is being worked out. */
  function awaitedQuantity() {
    const { counting } = held.value
    return counting && (() => counting)
  }
  /** Tells whether there is any. If the user types another one meanwhile, the order is not placed. */
  async function settleQuantity(fill: () => Promise<boolean | undefined>) {
    const hasAny = await lookUp(fill, { entrustAmount: null })
    if (hasAny === undefined) $message(t.notPlaced)
    return hasAny
  }

  /** What the order lacks, for the user. */
  function findFault(side: EntrustType): string | undefined {
    if (side === ENTRUST_TYPE.BUY && isBuyRefused.value) return t.notTradable
    const order = form.value
    const { stockCode, exchangeType, entrustPrice, entrustAmount } = order
    if (!stockCode) return t.missing(REQUIRED_FIELDS[0].cn)
    if (exchangeType === undefined) return t.notTradable
    const isUnfilled = isMissing(entrustAmount) || (hasPrice(order) && isMissing(entrustPrice))
    if (!quote.value && isUnfilled) return $t(choiceTexts.searched)
    const trigger = triggersOf(order).find(({ name }) => isMissing(order[name]))
    if (trigger) return t.missing(trigger.label)
    if (hasPrice(order) && isMissing(entrustPrice)) return t.noPrice
    if (isMissing(entrustAmount)) return t.noQuantity
    if (!placedType(order)) return t.noType
    if (order.orderType === 'GTD' && !order.validDate) return t.missing(ticketTexts.expiryDate)
  }

  /** Ends the order if the user does not confirm it. */
  async function ask(order: Draft, updateOrder?: boolean) {
    const isBuy = order.entrustType === ENTRUST_TYPE.BUY
    await openOrderConfirm({
      key: 'submitOrderConfirm',
      confirmation: confirmationOf(order),
      isBuy,
      updateOrder,
      checkOrder: rememberOrder(),
      confirmButtonText: isBuy ? t.confirmBuy : t.confirmSell,
    })
    if ($env.isQuelvar && !$bus.zvSettingSecreFree) await unLock()
  }

  async function send(order: Draft) {
    const { request, send } = requestOf(order)
    const wish = JSON.stringify(request)
    const askConsent = async (message: string) => {
      declined.set(wish, message)
      await askAbout(order, message)
      last.at = performance.now()
      declined.delete(wish)
    }
    const doubt = declined.get(wish)
    if (doubt) await askConsent(doubt)

    last = { side: order.entrustType, at: performance.now() }
    const isOnScreen = () => form.value.stockCode === order.stockCode
    if (isOnScreen()) held.value.isSent = true
    const unknown = isCondition(order.entrustProp) ? CONDITION_UNKNOWN : undefined
    const outcome = await carryOut(send, { askConsent, unknown })
    const isOver = outcome.result !== 'refused' && outcome.result !== 'given up'
    if (!isOver && isOnScreen()) held.value.isSent = false // the user goes on with it
    return outcome
  }

  const amend = unlessBusy(async () => {
    const { orderId } = ticket.props.order!
    const fill = awaitedQuantity()
    if (fill && !(await settleQuantity(fill))) return
    const order = draft.value
    const fields = hasPrice(order) ? REQUIRED_FIELDS_WITH_PRICE : REQUIRED_FIELDS
    const missing = fields.find(({ name }) => name !== 'stockCode' && isMissing(order[name]))
    if (missing) return $message(t.missing(missing.cn))

    if ($env.isQuelvar) await ask(order, true)
    else if ($bus.tradeLocked) await unLock()

    const entrustPrice = hasPrice(order) ? order.entrustPrice : 0
    const request = { entrustPrice, entrustQty: order.entrustAmount!, orderId }
    const outcome = await carryOut(() => tradeApi.stockOrderReplace(request))
    if (outcome.result === 'refused') $message(outcome.message)
    if (outcome.result !== 'accepted') return
    tellOrderAmended(orderId)
    $message(t.amended)
    if ($env.isQuelvar && route?.name === 'updateOrder')
      setTimeout(() => postToHostPage({ action: 'closeFrame' }), CLOSE_DELAY)
  })

  return { isBusy, place, amend }
}

export type Submit = ReturnType<typeof useSubmit>

const isMissing = (figure: string | number | null) => !(Number(figure) > 0)

/** The hosted edition unlocks with each order. */
export const isLocked = () => $bus.tradeLocked && !$env.isQuelvar

const mayTradeGrey = () => acceptsGreyMarket().catch((error) => void $message(failureText(error)))

/**
 * The broker's question, with the order that it is about: the ticket may show another one by then. No button has the
 * focus: a key that is meant for that one must not agree to anything.
 */
const askAbout = (order: Draft, message: string) =>
  $confirm(h(ConfirmList, { ...confirmationOf(order), title: message, tips: undefined }), t.consent, {
    confirmButtonText: t.submitAnyway,
    autofocus: false,
  })

/** Whether orders will want the user's consent to be identified. No order waits for it. */
function learnConsentRules() {
  configApi.getAppGrayConfig().then(
    (reply) => ($bus.needBcanCodeBit = reply?.grayConfigRegisterFlag),
    (error) => console.log('getAppGrayConfig==>', failureText(error)),
  )
}
