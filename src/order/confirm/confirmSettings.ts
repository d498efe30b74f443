import { $settingsStore } from '../../core/settings'

/** Which steps the user wants to confirm: placing orders, and cancelling them. */
export interface ConfirmSettings {
  submitOrderConfirm: boolean
  cancelOrderConfirm: boolean
}

const SETTING = 'settings_trade'

export function readConfirmSettings(): ConfirmSettings {
  const stored = $settingsStore.get<string>(SETTING)
  try {
    return { submitOrderConfirm: true, cancelOrderConfirm: true, ...JSON.parse(stored || '{}') }
  } catch {
    return { submitOrderConfirm: true, cancelOrderConfirm: true }
  }
}

export function putConfirmSettings(part: Partial<ConfirmSettings>) {
  $settingsStore.put(SETTING, JSON.stringify({ ...readConfirmSettings(), ...part }))
}
