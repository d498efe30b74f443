/** How the broker calls the states and types of orders. */
import type { Text } from '../../../src/core/texts/texts'
import type { ConditionType } from '../../broker/trading/condition'
import type { OrderType } from '../../broker/trading/order'

/**
 * The keys are the numbers that statusOf returns. Its callers look a name up without a fallback,
 * so a new status there needs an entry here. Each text holds simplified Chinese, traditional
 * Chinese and English, in that order.
 */
export const orderStatusNames: Record<number, Text> = {
  1: ['待开市', '待開市', 'Waiting for the market'],
  10: ['等待成交', '等待成交', 'Working'],
  20: ['部分成交', '部分成交', 'Partly filled'],
  28: ['部分成交已撤单', '部分成交已撤單', 'Partly filled, cancelled'],
  29: ['全部成交', '全部成交', 'Filled'],
  30: ['已撤单', '已撤單', 'Cancelled'],
  31: ['下单失败', '下單失敗', 'Failed'],
  33: ['已失效', '已失效', 'Expired'],
}

/**
 * Keyed by what conditionStatusOf returns. The brackets around -1 are needed because a bare
 * negative number cannot be a property key.
 */
export const conditionStatusNames: Record<number, Text> = {
  [-1]: ['触发后下单失败', '觸發後下單失敗', 'Triggered, order failed'],
  0: ['已触发', '已觸發', 'Triggered'],
  2: ['待触发', '待觸發', 'Waiting'],
  3: ['已触发，等待成交', '已觸發，等待成交', 'Triggered, working'],
  6: ['已撤单', '已撤單', 'Cancelled'],
  7: ['已失效', '已失效', 'Expired'],
}

export const orderTypeNames: Record<OrderType, Text> = {
  ELMT: ['增强限价单', '增強限價單', 'Enhanced Limit Order'],
  LMT: ['限价单', '限價單', 'Limit order'],
  SP: ['特别限价单', '特別限價單', 'Special Limit Order'],
  MKT: ['市价单', '市價單', 'Market order'],
  AL: ['竞价限价单', '競價限價單', 'At-auction Limit Order'],
  AM: ['竞价市价单', '競價市價單', 'At-auction Market order'],
}

const rises: Text = ['当现价上升到达', '當現價上升到達', 'Up trigger']
const falls: Text = ['当现价下降到达', '當現價下降到達', 'Down trigger']
const stop: Text = ['止损/追价', '止蝕/追價', 'Stop limit']
const twoWay: Text = ['双向限价盘', '雙向限價盤', 'One cancels the other']

/**
 * Codes 30 to 33 and 40 to 43 share the same four texts, so that 31 and 41 both read as "Down
 * trigger".
 */
export const conditionTypeNames: Record<ConditionType, Text> = {
  ...{ 30: rises, 31: falls, 32: stop, 33: twoWay },
  ...{ 40: rises, 41: falls, 42: stop, 43: twoWay },
}
