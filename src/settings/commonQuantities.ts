import { ref } from 'vue'
import { onChangeElsewhere } from '../core/platform'
import { $settingsStore } from '../core/settings'

const SETTING = 'common-quantity'
const PLACES = 4

/** Up to four quantities for each market; null: an empty place. */
export const quantities = ref($settingsStore.get(SETTING))
const read = () => void (quantities.value = $settingsStore.get(SETTING))
onChangeElsewhere([SETTING], read) // the order ticket writes them too

/** Only this one place changes, whatever was stored meanwhile. */
export function saveQuantity(market: string, place: number, quantity: number | null | undefined) {
  const stored = $settingsStore.get(SETTING)
  const own = Array.from(
    { length: PLACES },
    (_, at) => (at === place ? quantity : stored[market]?.[at]) ?? null,
  )
  while (own.at(-1) === null) own.pop()
  $settingsStore.put(SETTING, { hk: [], us: [], hs: [], uso: [], ...stored, [market]: own })
  read()
}

export function forgetQuantities() {
  $settingsStore.remove(SETTING)
  read()
}
