import { $settingsStore } from '../../core/settings'

/** Steps that the user confirms until he wants to do without. */
export type ConfirmedStep = 'submitOrderConfirm' | 'cancelOrderConfirm'

const ALL = { submitOrderConfirm: true, cancelOrderConfirm: true }

export const isConfirmed = (step: ConfirmedStep) => $settingsStore.get('settings_trade')[step] ?? true

export const confirmStep = (step: ConfirmedStep, isWanted: boolean) =>
  $settingsStore.put('settings_trade', { ...ALL, ...$settingsStore.get('settings_trade'), [step]: isWanted })
