import { ref } from 'vue'
import { $bus } from '../core/session/bus'

const SETTING = 'common-quantity'
const PLACES = 4
/** What a place can hold. */
export const QUANTITY_RANGE = { min: 0, max: 10 ** 12 }

/** The quantities that the user trades most: up to four for each of hk, us, hs and uso; null: an empty place. */
export const quantities = ref($bus.getStorage(SETTING))
const read = () => void (quantities.value = $bus.getStorage(SETTING))
$bus.followStorage(SETTING, read)

/** Only this one place changes, whatever was stored meanwhile. */
export function saveQuantity(market: string, place: number, quantity: number | null | undefined) {
  const stored = $bus.getStorage(SETTING)
  const own = Array.from(
    { length: PLACES },
    (_, at) => (at === place ? quantity : stored[market]?.[at]) ?? null,
  )
  while (own.at(-1) === null) own.pop()
  $bus.putStorage(SETTING, { hk: [], us: [], hs: [], uso: [], ...stored, [market]: own })
  read()
}

export function forgetQuantities() {
  $bus.removeStorage(SETTING)
  read()
}

/** Shanghai and Shenzhen have the same ones. */
const KEYS: Record<string, string | undefined> = { sh: 'hs', sz: 'hs', usoption: 'uso' }

/** Those for a market of the quote service. */
export const commonQuantities = (market = ''): readonly (number | null)[] =>
  quantities.value[KEYS[market] ?? market] ?? []
