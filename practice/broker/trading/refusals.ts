import type { Text } from '../../../src/core/texts/texts'
import { Refusal } from '../../service'

/** Why the broker does not take an order. */
const refusals = {
  locked: [100058, ['请先解锁交易', '請先解鎖交易', 'Please unlock trading first']],
  lockedAgain: [
    409984,
    ['交易解锁已过期，请重新解锁', '交易解鎖已過期，請重新解鎖', 'Trading has locked itself again'],
  ],
  noOptions: [935024, ['未开通美股期权交易', '未開通美股期權交易', 'US options trading is not enabled']],
  /** These two go through when the same order comes again. */
  farPrice: [
    407295,
    [
      '委托价格比市价差10%以上，是否继续提交？',
      '委託價格比市價差10%以上，是否繼續提交？',
      'The price is more than 10% worse than the market. Continue?',
    ],
  ],
  largeOrder: [
    410207,
    [
      '委托金额超过50万港元，是否继续提交？',
      '委託金額超過50萬港元，是否繼續提交？',
      'The order is worth more than HKD 500,000. Continue?',
    ],
  ],

  noAccount: [409001, ['请先开立资金账户', '請先開立資金賬戶', 'Please open a fund account first']],
  unknownStock: [409002, ['没有该证券', '沒有該證券', 'There is no such security']],
  notOffered: [409003, ['不支持该订单类型', '不支援該訂單類型', 'This type of order is not available here']],
  notTradable: [409004, ['该证券不可交易', '該證券不可交易', 'This security cannot be traded']],
  badPrice: [
    409005,
    ['价格不符合最小价差', '價格不符合最小價差', 'The price is not a multiple of the tick size'],
  ],
  badQuantity: [
    409006,
    [
      '数量须为每手股数的整数倍',
      '數量須為每手股數的整數倍',
      'The quantity must be a multiple of the lot size',
    ],
  ],
  badDate: [409007, ['到期日无效', '到期日無效', 'The expiration date is not valid']],
  noMoney: [409008, ['可用资金不足', '可用資金不足', 'Insufficient funds']],
  noShares: [409009, ['可卖数量不足', '可賣數量不足', 'Not enough shares to sell']],
  noShort: [409010, ['不可沽空该证券', '不可沽空該證券', 'This security cannot be sold short']],
  notSoShort: [
    409013,
    ['平仓数量超过沽空持仓', '平倉數量超過沽空持倉', 'This is more than the short position'],
  ],
  badTrigger: [409011, ['触发价无效', '觸發價無效', 'The trigger price is not valid']],
  riskNotConfirmed: [
    409012,
    ['请先确认风险披露', '請先確認風險披露', 'Please accept the risk disclosure first'],
  ],

  badAmount: [409014, ['金额无效', '金額無效', 'The amount is not valid']],
  noExchange: [
    409015,
    ['只可在港币与其他币种之间兑换', '只可在港幣與其他幣種之間兌換', 'One of the two currencies must be HKD'],
  ],
  overExchangeLimit: [
    409016,
    ['超出当天剩余兑换额度', '超出當天剩餘兌換額度', 'This is more than can be exchanged today'],
  ],

  notOnOffer: [
    409017,
    ['该新股不在认购期内', '該新股不在認購期內', 'This issue is not open for subscription'],
  ],

  unknownOrder: [409020, ['没有该订单', '沒有該訂單', 'There is no such order']],
  orderOver: [409021, ['订单已结束', '訂單已結束', 'The order has ended already']],
  notChangeable: [409022, ['该订单不可修改', '該訂單不可修改', 'This order cannot be amended']],
  belowDealt: [
    409023,
    [
      '改单数量须大于已成交数量',
      '改單數量須大於已成交數量',
      'The quantity must be more than what has been filled',
    ],
  ],
  noExercise: [409030, ['可行权数量不足', '可行權數量不足', 'Not enough contracts to exercise']],
  badRatio: [409040, ['止盈止损比例无效', '止賺止蝕比例無效', 'The ratios are not valid']],
} satisfies Record<string, [number, Text]>

export type TradeReason = keyof typeof refusals

export const refuseTrade = (reason: TradeReason) => new Refusal(...(refusals[reason] as [number, Text]))
