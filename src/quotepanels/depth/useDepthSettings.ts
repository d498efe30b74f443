import { reactive, watch } from 'vue'
import { $settingsStore } from '../../core/settings/settings'

const DEFAULTS = {
  /** Each price has a shade of its own. */
  colorPrice: true,
  /** Bars for the sizes. */
  numDist: true,
  /** Entries at one price are added up. */
  priceMarge: false,
  /** The chart above the table. */
  bkDist: true,
}
export type DepthSettings = typeof DEFAULTS

const settings = reactive({ ...DEFAULTS })
watch(settings, (changed) => $settingsStore.put('arcaSettingMap', changed))

/** How the user wants the depth book drawn, the same in all panels. Another window may have changed it since. */
export function useDepthSettings() {
  // At once, for whoever follows them must not see the defaults in between.
  Object.assign(settings, { ...DEFAULTS, ...$settingsStore.get('arcaSettingMap') })
  return settings
}
