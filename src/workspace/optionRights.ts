import { $bus } from '../core/bus'
import { $t, type Text } from '../core/texts'
import { NOT_TRADABLE, tradeSwitches } from '../trade'
import { $message } from '../ui/toast'

const NO_OPTIONS: Text = [
  '当前账户不支持美股期权交易',
  '當前帳戶不支持美股期權交易',
  'The current account does not support U.S. stock options trading.',
]

/** The user has asked for an order in what no ticket takes. */
export const tellNotTradable = (market: string) =>
  $message($t(market === 'usoption' ? NO_OPTIONS : NOT_TRADABLE))

const isOptionAccount = () => $bus.currentAccount?.accountType === 'U'

/** Whether an option that the user clicks goes to the other panels. He is told where it is his account that refuses. */
export function canChooseOption(): boolean {
  const { order_usoption_account } = $bus.fucCfgData.function
  const { option_account_open, option_shortselling_account_open } = tradeSwitches()
  if (order_usoption_account && !isOptionAccount()) {
    tellNotTradable('usoption')
    return false
  }
  return !!(order_usoption_account || option_account_open || option_shortselling_account_open)
}

/** Whether an option with which another screen sends the user here goes into a ticket. */
export function canTradeOption(): boolean {
  const { order_usoption_account } = $bus.fucCfgData.function
  const { option_account_open, option_shortselling_account_open } = tradeSwitches()
  return !!(
    option_account_open ||
    option_shortselling_account_open ||
    (order_usoption_account && isOptionAccount())
  )
}
