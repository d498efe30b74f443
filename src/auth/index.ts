export { default as ForgotAccountPassword } from './forgotten/ForgotAccountPassword.vue'
export { showOpenAccountDialog, showOpenAccountReminder } from './reminders/reminders'
export { rsaEncrypt } from './rsaEncrypt'
export { $tradePassword } from './tradePassword/tradePassword'
