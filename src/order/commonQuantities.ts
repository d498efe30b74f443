import { $settingsStore } from '../core/settings'

/** The quantities that the user trades most are kept by market, with Shanghai and Shenzhen together. */
const KEYS: Record<string, string | undefined> = { sh: 'hs', sz: 'hs', usoption: 'uso' }

/** Up to four for a market of the quote service; null: an empty place. */
export const commonQuantities = (market = ''): readonly (number | null)[] =>
  $settingsStore.get('common-quantity')[KEYS[market] ?? market] ?? []
