import { either, listOrNone, recordOrNone, text } from '../../core/checked'
import type { GreyStock } from '../../core/settings/user'
import type { Decimal } from './assetRecords'
import { brokerHttp } from '../http/clients'
import { askAgain, sendTrade } from '../http/httpClient'

/** A company on its way to the exchange. Prices, amounts and times are for people: they are shown as they come. */
export interface NewIssue extends GreyStock {
  /** What the smallest application costs. */
  leastAmount?: Decimal | null
  /** The offer price, or the range in which it will be. */
  priceMin?: Decimal | null
  priceMax?: Decimal | null
  /** Shares in a lot. */
  handAmount?: Decimal
  /** When applications end, in cash and on credit. */
  endTime?: string | null
  financingEndTime?: string | null
  listingTime?: string | null
  /** The grey market trades it. */
  greyFlag?: number | boolean | null
}

/** What the user has applied for. Status and method come in words. */
export interface SubscriptionRecord extends GreyStock {
  statusName: string
  applyTypeName: string
  applyQuantity: number
  totalAmount: Decimal
  createTime: string
  endTime: string
  publishTime?: string | null
  listingTime?: string | null
  allottedQuantity?: Decimal | null
  refundAmount?: Decimal | null
  accountCanCancel?: number | boolean | null
}

/** Lists name their stocks by it, and every order ticket looks whether its own is in one. */
const named = { exchangeType: text, stockCode: text }

/** New listings and subscriptions to them. */
export const ipoApi = {
  /** `status`: 0 open for subscription, 1 waiting for the listing. */
  ipoList: brokerHttp.post<{ exchangeType: 'HK'; status: 0 | 1 }, NewIssue[]>('/api/ipo-list/v1', {
    check: listOrNone([], named),
  }),
  ipoRecordList: brokerHttp.post<object, SubscriptionRecord[]>('/api/iporecord-list/v1', {
    // An application is shown whatever is missing: it has been paid for.
    check: listOrNone(['applyQuantity'], {
      exchangeType: either(text, () => ''),
      stockCode: either(text, () => '--'),
    }),
  }),
  /** `actionType` 1 cancels. */
  modifyIpo: brokerHttp.post<{
    actionType: number
    applyQty: number
    exchangeType: string
    stockCode: string
  }>('/api/modify-ipo/v1', sendTrade),
  queryIpoGrey: brokerHttp.postForm<object, { greyIpoInfoDTOS?: GreyStock[] }>('/api/query-ipo-grey/v1', {
    ...askAgain,
    check: recordOrNone([], { greyIpoInfoDTOS: listOrNone([], named) }),
  }),
}
