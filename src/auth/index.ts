export { canFastTrade, openFastTradeWindow } from './openFastTradeWindow'
export { showOpenAccountDialog, showOpenAccountReminder } from './reminders/reminders'
export { rsaEncrypt } from './rsaEncrypt'
export { $tradePassword } from './tradePassword/tradePassword'
