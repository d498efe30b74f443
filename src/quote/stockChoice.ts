import type { Text } from '../core/texts'

/**
 * How far the choice of another stock is: typed, but not made yet; made, and still being searched; or it came to
 * nothing. As long as there is one, what stands on screen is not what the user wants to trade.
 */
export type StockChoice = 'typed' | 'searched' | 'missing'

/** For who wants to trade meanwhile. */
export const choiceTexts: Record<StockChoice, Text> = {
  typed: [
    '请输入股票代码后,再次进行交易',
    '請輸入股票代碼後,再次進行交易',
    'Please enter a stock code,to trade Again',
  ],
  searched: [
    '正在载入所选股票，请稍候',
    '正在載入所選股票，請稍候',
    'The stock that you have chosen is being loaded. Please wait',
  ],
  missing: [
    '没有找到该股票，请重新选择',
    '沒有找到該股票，請重新選擇',
    'This stock was not found. Please choose again',
  ],
}
