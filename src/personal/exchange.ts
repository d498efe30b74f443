import { Decimal } from 'decimal.js'
import { isEmpty, type NumberLike } from '../core/numbers'
import { makeI18n } from '../core/texts/texts'
import type { ExchangeTerms } from '../net/trade/transferApi'
import { CashMoneyType } from './money'

const t = makeI18n({
  tooSmall: [
    '请输入大于等于1的金额',
    '請輸入大於等於1的金額',
    'Please enter an amount greater than or equal to 1',
  ],
  tooMuch: ['已超出可兑换最大金额', '已超出可兌換最大金額', 'Exceeded the Max. exchangeable amount'],
  least: ['最小兑换金额', '最小兌換金額', 'Min. exchange amount '],
  abnormal: [
    '证券账户状态异常，无法完成操作，如有疑问，请联系客服',
    '證券賬戶狀態異常，無法完成操作，如有疑問，請聯系客服',
    'Your securities account is abnormal, we cannot process your request. Please contact CS if you have any enquiries.',
  ],
  suspended: [
    '抱歉，现在暂停处理换汇业务，如有疑问，请联系客服',
    '抱歉，現在暫停處理換匯業務，如有疑問，請聯系客服',
    'Sorry, we are temporarily suspending the exchange service. If you have any questions, please contact CS!',
  ],
  notToday: [
    '当前为非可换日，不便之处敬请谅解',
    '當前為非可換日，不便之處敬請諒解',
    'Service is currently unavailable, sorry for any inconvenience caused.',
  ],
  settling: [
    '清算中，当前时间段不可操作！',
    '清算中，當前時間段不可操作！',
    'Settlement in progress, cannot process',
  ],
  noRate: ['暂无汇率，请刷新后再试', '暫無匯率，請刷新後再試', 'There is no rate now. Refresh and try again'],
  quota: [
    (left: NumberLike) => `您当天剩余兑换额度为${left}，请重新输入`,
    (left: NumberLike) => `您當天剩余兌換額度為${left}，請重新輸入`,
    (left: NumberLike) => `You can exchange ${left} more only today, Enter again`,
  ],
  noQuota: [
    '您当天剩余兑换额度为0，请改天再试',
    '您當天剩余兌換額度為0，請改天再試',
    'You can exchange no more today, Enter again',
  ],
})

export type Pair = readonly [source: string, target: string]

export const pairOf = ({ sourceCurrency, targetCurrency }: ExchangeTerms): Pair => [
  sourceCurrency,
  targetCurrency,
]

/** One side is always Hong Kong dollars. */
export function pairWith(currency: string, side: 'source' | 'target'): Pair {
  const other = currency === CashMoneyType.hkd ? CashMoneyType.usd : CashMoneyType.hkd
  return side === 'source' ? [currency, other] : [other, currency]
}

/** What is missing or damaged is not a number: nothing is above or below it. */
const numberOf = (value: NumberLike) => new Decimal(isEmpty(value) ? NaN : Number(value))

/** What an amount would bring, with fractions of a cent cut off. */
export function planExchangeAmount(amount: string, terms: Partial<ExchangeTerms> = {}): Decimal {
  const gain = numberOf(amount).times(numberOf(terms.targetAmount)).div(numberOf(terms.sourceAmount))
  return gain.isFinite() ? gain.toDecimalPlaces(2, Decimal.ROUND_DOWN) : new Decimal(0)
}

/** So much of the one currency for so much of the other; nothing where the broker names no rate. */
export function rateOf(terms: Partial<ExchangeTerms> = {}): [source: string, target: string] | undefined {
  const amounts = [numberOf(terms.sourceAmount), numberOf(terms.targetAmount)] as const
  if (amounts.every((amount) => amount.gt(0))) return [amounts[0].toFixed(4), amounts[1].toFixed(4)]
}

const ABNORMAL = 1

/** Why an amount can't be exchanged; nothing when it can. */
export function refusalOf(text: string, terms: Partial<ExchangeTerms> = {}): string | undefined {
  if (!/^\d+(\.\d+)?$/.test(text) || new Decimal(text).lt(1)) return t.tooSmall
  const amount = new Decimal(text)
  if (amount.gt(numberOf(terms.withdrawBalance))) return t.tooMuch
  if (amount.lt(numberOf(terms.minApplyAmount))) return t.least + String(terms.minApplyAmount)
  if ([terms.accountStatus, terms.userStatus].some((status) => Number(status) === ABNORMAL)) return t.abnormal
  if (!terms.canApplyExchangeFlag) return t.suspended
  if (!terms.canApplyExchangeDateFlag) return t.notToday
  if (!terms.canTradeInHK || !terms.canTradeInUS) return t.settling
  if (!rateOf(terms)) return t.noRate
  if (!amount.gt(numberOf(terms.canApplyAmount))) return undefined
  return Number(terms.canApplyAmount) > 0 ? t.quota(terms.canApplyAmount) : t.noQuota
}

/** Somebody at the broker has to agree. */
export const needsReview = (amount: string, { approveAmount }: ExchangeTerms) =>
  numberOf(amount).gte(numberOf(approveAmount))

const textOf = (balance: Decimal) => (balance.isNaN() ? '--' : balance.toFixed(2))

/** What stays of the one currency, and what there is then of the other; "--" where nobody says. */
export function balancesAfter(amount: string, terms: ExchangeTerms): [source: string, target: string] {
  const { withdrawBalance, withdrawBalanceList, targetCurrency } = terms
  const held = withdrawBalanceList?.find(({ moneyType }) => String(moneyType) === targetCurrency)
  /** A currency that is not in the list is one of which the user has nothing. */
  const before = withdrawBalanceList && !held ? 0 : held?.withdrawBalance
  const left = numberOf(withdrawBalance).minus(amount)
  const gained = numberOf(before).plus(planExchangeAmount(amount, terms))
  return [textOf(left), textOf(gained)]
}
