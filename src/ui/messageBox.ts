import { ElMessageBox, type ElMessageBoxOptions } from 'element-plus'
import './messageBox.css'

type Message = ElMessageBoxOptions['message']

/** A box is left by its buttons alone: a stray click or key must not answer a question about money. */
const withDefaults = (title: unknown, options?: ElMessageBoxOptions): ElMessageBoxOptions => ({
  customClass: title ? 'el-message-box-ex' : 'el-message-box-ex el-message-box__title-empty',
  closeOnClickModal: false,
  closeOnPressEscape: false,
  closeOnHashChange: false,
  center: true,
  showClose: false,
  ...options,
})

export const $alert = (message: Message, title = '', options?: ElMessageBoxOptions) =>
  ElMessageBox.alert(message, title, withDefaults(title, options))

/** Rejects with "cancel" when the user declines, which is no failure. */
export const $confirm = (message: Message, title = '', options?: ElMessageBoxOptions) =>
  ElMessageBox.confirm(message, title, withDefaults(title, options))

/** Resolves with {`value`}; rejects as `$confirm` does. */
export const $prompt = (message: Message, title = '', options?: ElMessageBoxOptions) =>
  ElMessageBox.prompt(message, title, withDefaults(title, options))
