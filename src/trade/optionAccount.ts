import { $bus } from '../core/session/bus'
import type { Text } from '../core/texts/texts'

export const NO_OPTIONS: Text = [
  '当前账户不支持美股期权交易',
  '當前帳戶不支持美股期權交易',
  'The current account does not support U.S. stock options trading.',
]

/** Where the broker has accounts for options alone, no other takes such orders. */
export const lacksOptionAccount = () =>
  !!$bus.fucCfgData.function.order_usoption_account && $bus.currentAccount?.accountType !== 'U'

/** Any of them says that the broker trades US options. */
const SWITCHES = ['option_account_open', 'option_shortselling_account_open', 'order_usoption_account']
export const tradesOptions = () => SWITCHES.some((name) => $bus.fucCfgData.function[name])
