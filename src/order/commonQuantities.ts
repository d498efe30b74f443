import { $settingsStore } from '../core/settings'

/** The quantities that the user trades most, up to four for each market; null: an empty place. */
export type CommonQuantities = Record<'hk' | 'us' | 'hs' | 'uso', (number | null)[]>

const SETTING = 'common-quantity'
const KEYS: Record<string, keyof CommonQuantities | undefined> = {
  hk: 'hk',
  us: 'us',
  sh: 'hs',
  sz: 'hs',
  usoption: 'uso',
}

export const readAllCommonQuantities = (): Partial<CommonQuantities> => $settingsStore.get(SETTING)

/** Those of a market of the quote service. */
export function readCommonQuantities(market = ''): (number | null)[] {
  const key = KEYS[market]
  return (key && readAllCommonQuantities()[key]) || []
}

export const putCommonQuantities = (quantities: CommonQuantities) => $settingsStore.put(SETTING, quantities)
