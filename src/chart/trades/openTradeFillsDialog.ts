import { showOver } from '../../ui/dialogs/showOver'
import type { TradeMark } from '../model/tradeMarks'
import TradeFillsDialog from './TradeFillsDialog.vue'

/** Lists the user's trades within one bar. */
export function openTradeFillsDialog(mark: TradeMark) {
  const remove = showOver(TradeFillsDialog, { mark, onClosed: () => remove() })
}
