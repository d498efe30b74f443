import { $t } from '../core/texts/texts'
import { lacksOptionAccount, NO_OPTIONS, NOT_TRADABLE, tradesOptions, tradeSwitches } from '../trade'
import { $message } from '../ui/dialogs/toast'

/** The user has asked for an order in what no ticket takes. */
export const tellNotTradable = (market: string) =>
  $message($t(market === 'usoption' ? NO_OPTIONS : NOT_TRADABLE))

/** Whether an option that the user clicks goes to the other panels. He is told where it is his account that refuses. */
export function canChooseOption(): boolean {
  if (!lacksOptionAccount()) return tradesOptions()
  tellNotTradable('usoption')
  return false
}

/** Whether an option with which another screen sends the user here goes into a ticket. */
export function canTradeOption(): boolean {
  const { option_account_open, option_shortselling_account_open } = tradeSwitches()
  const needsNoAccount = !!(option_account_open || option_shortselling_account_open)
  return needsNoAccount || (tradesOptions() && !lacksOptionAccount())
}
