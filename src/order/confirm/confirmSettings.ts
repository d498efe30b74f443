import { $settingsStore } from '../../core/settings'

/** Which steps the user wants to confirm: placing orders, and cancelling them. */
export interface ConfirmSettings {
  submitOrderConfirm: boolean
  cancelOrderConfirm: boolean
}

const SETTING = 'settings_trade'

export const readConfirmSettings = (): ConfirmSettings => ({
  submitOrderConfirm: true,
  cancelOrderConfirm: true,
  ...$settingsStore.get(SETTING),
})

export function putConfirmSettings(part: Partial<ConfirmSettings>) {
  $settingsStore.put(SETTING, { ...readConfirmSettings(), ...part })
}
