import { shallowRef } from 'vue'
import type { StockName } from '../core/session/stockId'
import type { Text } from '../core/texts/texts'
import { isIndex, type QuoteRow } from '../net/records/quoteRow'

/**
 * What the user has chosen last: each time he chooses is a choice of its own, also that of the stock on screen. From
 * then on he deals with no other stock, also while this one is still being searched.
 *
 * On the desk `useWorkspace` hands it from the panel in which it was made to those that follow. `TicketPanel` finds out
 * whether its stock can be traded, and the ticket begins an order with it or goes on with one (`beginOrGoOn`).
 */
export interface StockChoice {
  /** The same from the search to the stock, and of no other choice. */
  id: number
  /** What he has typed to find it. Without it he has chosen from what is on screen. */
  text?: string
  /** None yet: it is being searched. */
  stock?: StockName & {
    name?: string
    /** No index. Undefined where the chooser doesn't know. */
    isTradable?: boolean
  }
  /** Nothing was found. */
  isMissing?: boolean
  /** It has come with the layout, with a link, or with a click into a panel that shows it: he has not named it. */
  isBrought?: boolean
  /** He wants to trade it, and may have said how. */
  trade?: {
    side?: 'buy' | 'sell'
    price?: string
    amount?: number
    /** A position that is to be sold. */
    isPosition?: boolean
  }
}

let choices = 0
export const newChoice = <Part extends Omit<StockChoice, 'id'>>(part: Part) => ({ ...part, id: ++choices })

/** The stock of a list or a quote as a choice has it. */
export const chosenStock = ({ market, symbol, name, type1 }: Partial<QuoteRow> & StockName) => ({
  ...{ market, symbol, name },
  isTradable: type1 === undefined ? undefined : !isIndex({ type1 }),
})

export const isSearched = (choice: StockChoice | undefined) => !!choice && !choice.stock && !choice.isMissing

/** What stands in the search field that has the keyboard, on any screen. Until it is chosen no ticket orders anything. */
export const typedCode = shallowRef('')

/** Why nothing is ordered meanwhile. */
export const choiceTexts = {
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
  unclear: ['请从列表中选择股票', '請從列表中選擇股票', 'Please choose the stock from the list'],
} satisfies Record<string, Text>
