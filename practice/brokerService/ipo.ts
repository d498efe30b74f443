/*
 * Lists new issues, shows a customer's subscriptions and lets him cancel them. The stage of an
 * issue is never stored: it follows from comparing the market's clock with the issue's closing,
 * allotment and listing times. Subscriptions come from the customer's book and are listed in
 * reverse, on a copy, so the book keeps its order. Cancelling goes through act, which hands the
 * book to cancelSubscription. The record builders at the end turn both kinds of data into what the
 * client reads, in its language.
 */
import type { NewIssue as IssueRecord, SubscriptionRecord } from '../../src/net/trade/ipoApi'
import type { Text } from '../../src/core/texts/texts'
import type { Broker } from '../broker/broker'
import { priceOf } from '../broker/trading/prices'
import { refuseTrade } from '../broker/trading/refusals'
import { isOpen, type Subscription } from '../broker/trading/subscription'
import { canCancel, cancelSubscription, refundOf, subscriptionCost } from '../broker/trading/subscriptions'
import type { PracticeMarket } from '../market/market'
import type { NewIssue } from '../market/newIssues'
import { languageOf, textIn, type Service } from '../service'
import { fromBook, unlocked } from './trade/desk'
import { timeText } from './trade/orderRecords'

/**
 * The status with which a client asks for offers still open. Any other value asks for those that
 * have closed.
 */
const OPEN = 0

/** Companies on their way to the exchange. */
export const ipo = (broker: Broker, market: PracticeMarket): Service => ({
  'POST /api/ipo-list/v1': ({ params, headers }): IssueRecord[] => {
    // Read once, so that the filter and the records judge each issue by the same moment.
    const now = market.now()
    // The comparison now < closes is evaluated first, so the filter keeps issues whose being open
    // equals what was asked. With status 0 these are the ones before closing, with status 1 those
    // from closing until listing. Listed issues are in neither.
    return market.newIssues
      .filter(({ closes, listed }) => now < listed && (Number(params.status) === OPEN) === now < closes)
      .map((issue) => issueRecord(issue, now, languageOf(headers)))
  },

  /** The grey market trades what Hong Kong lists next. */
  'POST /api/query-ipo-grey/v1': ({ headers }) => ({
    greyIpoInfoDTOS: market.newIssues
      .filter((issue) => isOnGreyMarket(issue, market.now()))
      .map(({ share }) => nameOf(share, languageOf(headers))),
  }),

  'POST /api/iporecord-list/v1': fromBook(broker, ({ book, language }): SubscriptionRecord[] =>
    book.subscriptions.toReversed().map((subscription) => ({
      ...subscriptionRecord(subscription, language),
      accountCanCancel: canCancel(book, subscription),
    })),
  ),

  'POST /api/modify-ipo/v1': unlocked(broker, ({ act }, { params }) => {
    // The issue is looked up before the action is judged, so an unknown symbol is refused as such
    // whatever the action.
    const issue = findIssue(market, params.stockCode)
    // Compared strictly with a number, so the text "1" is refused too. Cancelling is the only
    // change on offer.
    if (params.actionType !== CANCEL) throw refuseTrade('notOffered')
    act((book) => cancelSubscription(book, issue))
  }),
})

/**
 * Declared below its use, which works because the route reads it only when a request comes in,
 * after the module has loaded.
 */
const CANCEL = 1

export function findIssue(market: PracticeMarket, symbol: unknown): NewIssue {
  // A share that exists but is no new issue is refused exactly like an unknown symbol.
  const issue = market.find('hk', String(symbol))?.issue
  if (!issue) throw refuseTrade('unknownStock')
  return issue
}

/** From the day on which its grey trading begins. */
const isOnGreyMarket = ({ allotted, listed }: NewIssue, now: number) => allotted <= now && now < listed

const nameOf = ({ symbol, name }: NewIssue['share'], language: number) => ({
  exchangeType: 'HK',
  stockCode: symbol,
  stockName: textIn(name, language),
})

/** With as many digits as it has, but no fewer than two. */
function moneyText(price: number, { share }: NewIssue) {
  // A price of 12.5 reads 12.50, while 0.385 keeps its three digits, because cutting to two would
  // change the price.
  const money = priceOf(price, share)
  return money.toFixed(Math.max(2, money.decimalPlaces()))
}

function issueRecord(issue: NewIssue, now: number, language: number): IssueRecord {
  const { share, lowest, highest, price, closes, allotted, listed } = issue
  // Until allotment the record shows the price range; from then on the final price stands in
  // priceMax and priceMin is null. Before allotment, priceMin is null as well if the issue has no
  // lower bound. The least amount is the cost of a single lot.
  const isPriced = allotted <= now
  return {
    ...nameOf(share, language),
    leastAmount: subscriptionCost(issue, share.lot).toNumber(),
    priceMin: isPriced || lowest === undefined ? null : moneyText(lowest, issue),
    priceMax: moneyText(isPriced ? price : highest, issue),
    handAmount: share.lot,
    endTime: timeText(closes),
    financingEndTime: null,
    listingTime: timeText(listed).slice(0, 10),
    greyFlag: isOnGreyMarket(issue, now) ? 1 : 0,
  }
}

const words = {
  cash: ['现金认购', '現金認購', 'Cash'],
  applied: ['已申购', '已申購', 'Applied'],
  cancelled: ['已撤销', '已撤銷', 'Cancelled'],
  allotted: ['已中签', '已中簽', 'Allotted'],
  notAllotted: ['未中签', '未中簽', 'Not allotted'],
} satisfies Record<string, Text>

/**
 * Cancelled is tested first, so it wins over any allotment. An undefined allotment means
 * undecided, whereas 0 means that the draw gave nothing, so the two must not be merged.
 */
const statusOf = ({ isCancelled, allotted }: Subscription): keyof typeof words =>
  isCancelled ? 'cancelled' : allotted === undefined ? 'applied' : allotted ? 'allotted' : 'notAllotted'

function subscriptionRecord(subscription: Subscription, language: number): SubscriptionRecord {
  // An allotment of 0 stays 0 in the record, and only an undecided one becomes null. The refund is
  // null while the subscription is open, since refundOf has nothing final to tell before that.
  const { issue, quantity, amount, placedAt, allotted } = subscription
  return {
    ...nameOf(issue.share, language),
    statusName: textIn(words[statusOf(subscription)], language),
    applyTypeName: textIn(words.cash, language),
    applyQuantity: quantity,
    totalAmount: amount.toFixed(2),
    createTime: timeText(placedAt),
    endTime: timeText(issue.closes),
    publishTime: timeText(issue.allotted),
    listingTime: timeText(issue.listed),
    allottedQuantity: allotted ?? null,
    refundAmount: isOpen(subscription) ? null : refundOf(subscription).toFixed(2),
  }
}
