import { $bus } from '../../core/session/bus'

/** Steps that the user confirms until he wants to do without. */
export type ConfirmedStep = 'submitOrderConfirm' | 'cancelOrderConfirm'

const ALL = { submitOrderConfirm: true, cancelOrderConfirm: true }

export const isConfirmed = (step: ConfirmedStep) => $bus.getStorage('settings_trade')[step] ?? true

export const confirmStep = (step: ConfirmedStep, isWanted: boolean) =>
  $bus.putStorage('settings_trade', { ...ALL, ...$bus.getStorage('settings_trade'), [step]: isWanted })
