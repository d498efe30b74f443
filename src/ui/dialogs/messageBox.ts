import { ElMessageBox, type ElMessageBoxOptions } from 'element-plus'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import './messageBox.css'

type Message = ElMessageBoxOptions['message']

/** The login window is light under every skin. */
const looks = () => ($bus.isLogin || $env.isQuelvar ? '' : ' white kq-skin-white')

/** A box is left by its buttons alone: a stray click or key must not answer a question about money. */
const withDefaults = (title: unknown, options?: ElMessageBoxOptions): ElMessageBoxOptions => ({
  closeOnClickModal: false,
  closeOnPressEscape: false,
  closeOnHashChange: false,
  center: true,
  showClose: false,
  ...options,
  customClass:
    (options?.customClass ?? `el-message-box-ex${title ? '' : ' el-message-box__title-empty'}`) + looks(),
})

export const $alert = (message: Message, title = '', options?: ElMessageBoxOptions) =>
  ElMessageBox.alert(message, title, withDefaults(title, options))

/** Rejects with "cancel" when the user declines, which is no failure. */
export const $confirm = (message: Message, title = '', options?: ElMessageBoxOptions) =>
  ElMessageBox.confirm(message, title, withDefaults(title, options))

/** Resolves with {`value`}; rejects as `$confirm` does. */
export const $prompt = (message: Message, title = '', options?: ElMessageBoxOptions) =>
  ElMessageBox.prompt(message, title, withDefaults(title, options))
