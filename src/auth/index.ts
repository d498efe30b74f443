export { openFastTradeWindow } from './openFastTradeWindow'
export { showOpenAccountDialog, showOpenAccountReminder } from './reminders'
export { rsaEncrypt } from './rsaEncrypt'
export { $tradePassword } from './tradePassword'
